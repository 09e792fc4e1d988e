#pragma once

#include <string>

#include "core/Names.h"
#include "engine/base/DateTime.h"

namespace Vontra::Zan::Mission::QuestManager {

/// A quest in which he tries a weapon that he doesn't have.
struct TryWeaponQuestInfo {
    std::string QuestId, WeaponId, AreaId;
    DateTime LastActivateTime;  ///< local time
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
