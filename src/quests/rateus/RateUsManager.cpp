#include "core/Manager.h"
#include "quests/rateus/IRateUsManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::RateUs {

class RateUsManager final : public Component, public virtual IRateUsManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* NeedShow = "NeedShowRateUs";

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::optional<double> lastShowTime;
    bool hasFirstOpenRateUsView = false;
    int completedQuestCount = 0;

    void PostResolved() override { loadSceneManager->AddListener<LoadSceneEvent>(On<&RateUsManager::SceneLoad>(this)); }
    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        if (scene && scene->sceneType == SceneType::Mission && !lastShowTime) lastShowTime = GetTime().UnscaledNow();
    }

    bool NeedShowRateUs() const override { return preferenceManager->LoadValue(NeedShow, true); }
    void SetAnswered() override {
        preferenceManager->SaveValue(NeedShow, false);
        preferenceManager->EmergencySave();
    }
    double LastShowTime() const override { return lastShowTime.value_or(GetTime().UnscaledNow()); }
    void SetLastShowTime(double time) override { lastShowTime = time; }
    bool HasFirstOpenRateUs() const override { return hasFirstOpenRateUsView; }
    void SetFirstOpenRateUs() override { hasFirstOpenRateUsView = true; }
    int GetCompletedQuests() const override { return completedQuestCount; }
    void SetCompletedQuests(int quests) override { completedQuestCount = quests; }
};

}  // namespace Vontra::Zan::Global::RateUs
