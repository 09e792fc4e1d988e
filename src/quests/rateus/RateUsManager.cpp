#include "core/Manager.h"
#include "quests/rateus/IRateUsManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::RateUs {

class RateUsManager final : public Component, public virtual IRateUsManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char *NeedShow = "NeedShowRateUs", *LastTime = "TimerRateUs";

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;

    bool hasFirstStart = false;  // of a mission, since the program's start: what was saved before counts no more
    bool hasFirstOpenRateUsView = false;
    int completedQuestCount = 0;

    void PostResolved() override { loadSceneManager->AddListener<LoadSceneEvent>(On<&RateUsManager::SceneLoad>(this)); }
    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        const bool isMission = scene && scene->sceneType == SceneType::Mission;
        if (isMission && !std::exchange(hasFirstStart, true)) SetLastShowTime(GetTime().UnscaledNow());
    }

    bool NeedShowRateUs() const override { return preferenceManager->LoadValue(NeedShow, true); }
    void SetAnswered() override {
        preferenceManager->SaveValue(NeedShow, false);
        preferenceManager->EmergencySave();
    }
    double LastShowTime() const override {
        const double now = GetTime().UnscaledNow();
        return hasFirstStart ? preferenceManager->LoadValue(LastTime, static_cast<float>(now)) : now;
    }
    void SetLastShowTime(double time) override { preferenceManager->SaveValue(LastTime, static_cast<float>(time)); }
    bool HasFirstOpenRateUs() const override { return hasFirstOpenRateUsView; }
    void SetFirstOpenRateUs() override { hasFirstOpenRateUsView = true; }
    int GetCompletedQuests() const override { return completedQuestCount; }
    void SetCompletedQuests(int quests) override { completedQuestCount = quests; }
};

}  // namespace Vontra::Zan::Global::RateUs
