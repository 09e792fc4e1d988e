#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Menu {

/// Where the entries of the menu lead to.
ENUM(MenuButtonType, Achievements, Collections, DailyTasks, DailyRewards, Map, Shop, Settings, Info, Cheats)

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
