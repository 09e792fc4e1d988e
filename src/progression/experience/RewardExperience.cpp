#include "core/Manager.h"
#include "player/exp/IExpManager.h"
#include "progression/experience/IRewardExperience.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::Experience {

class RewardExperience final : public Component, public virtual IRewardExperience, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* SavedKey = "AchievementExperience";

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    InjectMission<IExpManager> expManager;

    int waiting = 0;

    void PostResolved() override {
        waiting = preferenceManager->LoadValue(SavedKey, 0);
        loadSceneManager->AddListener<LoadSceneEvent>(On<&RewardExperience::HandOver>(this));
    }
    void Add(int experience) override {
        waiting += experience;
        preferenceManager->SaveValue(SavedKey, waiting);
        HandOver();
    }
    void HandOver() {
        if (waiting == 0 || !expManager) return;
        const int experience = std::exchange(waiting, 0);
        preferenceManager->SaveValue(SavedKey, 0);
        expManager->AddExperience(static_cast<float>(experience));
    }
};

}  // namespace Vontra::Zan::Global::Experience
