#pragma once

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// How much the police want the player.
class QuestPoliceHelper : public Helper {
public:
    virtual void ChangeFreezeCriminalPoints(bool status);  ///< it stays as it is
    virtual void ResetCriminal();
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
