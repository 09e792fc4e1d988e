#pragma once

#include "services/content/IInfo.h"
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::Market::Garages {

KEYS(GarageName, "GarageSlots", Car = "GarageSlot/Car", Airplane = "GarageSlot/Airplane",
     QuestVehicle = "GarageSlot/QuestVehicle")

/// Where vehicles of one kind stand.
struct GarageInfo final : IInfo {
    RECORD()
    int FIELD(startSlotsCount, 1, nullptr, {0, 100});  ///< before any building gives more
    std::string FIELD(icon, "", "Drawing");
    std::string GetIcon() const override { return icon; }
};

}  // namespace Vontra::Zan::Global::Market::Garages

namespace Vontra {
using namespace Zan::Global::Market::Garages;
}
