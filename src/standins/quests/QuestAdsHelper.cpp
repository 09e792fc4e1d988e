#include "quests/helpers/QuestAdsHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestAdsHelper::ShowInterstitial(bool) {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
