#pragma once

#include <vector>

#include "engine/objects/ObjectReader.h"
#include "vehicles/physics/UIVehicleControlType.h"

namespace Vontra::Zan::Mission::Hud {

/// The controls for one way to steer.
struct SteeredPanel {
    UIVehicleControlType FIELD(controllType);
    Ref<Object> FIELD(panel);
};

inline void ShowPanelsFor(UIVehicleControlType type, const std::vector<SteeredPanel>& panels) {
    for (const SteeredPanel& each : panels) each.panel->SetActive(each.controllType == type);
}

}  // namespace Vontra::Zan::Mission::Hud
