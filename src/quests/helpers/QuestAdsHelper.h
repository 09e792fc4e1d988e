#pragma once

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

class QuestAdsHelper : public Helper {
public:
    /// One that fills the screen, at most once in a quest unless it is forced.
    virtual void ShowInterstitial(bool force);
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
