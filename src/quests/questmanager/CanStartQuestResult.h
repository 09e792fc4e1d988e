#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::QuestManager {

ENUM(CanStartQuestResult, StartAvaialble, NeedExitFromVehicle, NeedLeaveFromCops, Other)

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
