#include <cstdio>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::Hud {

/// The time that a quest leaves him or has taken him, and the stars that he can still get for it.
class QuestTimerDisplay final : public Component, public virtual IBean {
    COMPONENT()

    Inject<IQuestManager> questManager;

    Ref<Object> PART(timerPanel);
    Ref<Text> PART(timerLabel);
    Ref<Object> PART(timerStars);

    int shownSeconds = -1;

    void OnFrame() override {
        const std::optional<QuestTimer> timer = questManager->GetQuestTimer();
        timerPanel->SetActive(timer.has_value());
        if (!timer) return;
        ShowSeconds(static_cast<int>(Max(timer->TimeLeft, 0)));
        timerStars->SetActive(timer->StarsCount >= 0);
        for (Object* const star : timerStars->Children()) {
            const float share = Clamp01(timer->StarsCount - static_cast<float>(star->SiblingIndex()));
            FindComponent<Image>(*star->Children()[0])->SetFillAmount(share);
        }
    }
    void ShowSeconds(int seconds) {
        if (std::exchange(shownSeconds, seconds) == seconds) return;
        char text[32];
        std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
        timerLabel->SetText(text);
    }
};

}  // namespace Vontra::Zan::Mission::Hud
