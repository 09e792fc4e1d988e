#pragma once

#include "core/container/Inject.h"
#include "monetization/ads/IAdsManager.h"
#include "quests/helpers/Helper.h"
#include "services/gamemode/IGameModeManager.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

class QuestAdsHelper final : public Helper {
public:
    /// One that fills the screen, at most once in a quest unless it is forced.
    void ShowInterstitial(bool force);
    void Forbid() { adsWasShowed = true; }  ///< until the quest ends

    void ResetHelper() override { adsWasShowed = false; }

private:
    Inject<IAdsManager> adsManager;
    Inject<IGameModeManager> gameModeManager;
    bool adsWasShowed = false;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
