#include "quests/helpers/QuestAdsHelper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestAdsHelper::ShowInterstitial(bool force) {
    const bool isTutorial = gameModeManager->CurrentGameMode() == GameModeType::Tutorial;
    if (isTutorial || !adsManager->IsInterstitialReady() || (adsWasShowed && !force)) return;
    adsManager->ShowInterstitial();
    adsWasShowed = true;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
