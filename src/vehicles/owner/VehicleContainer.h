#pragma once

#include <memory>
#include <vector>

#include "npc/SitNPC.h"
#include "services/vfx/VFXParameters.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A vehicle and what its owner shows of it. Who has to know more of each derives his own kind.
struct VehicleContainer {
    virtual ~VehicleContainer() = default;

    std::unique_ptr<VehicleStatus> Status;  ///< null once it was given away
    Ref<IVehiclePresenter> Presenter;       ///< from a pool
    std::vector<NPC::SitNPC> NPCSits;       ///< by seat, as long as the list of who sits in it
    ParentedVFXParameters DamageVFXParameters{VisualEffectType::None, nullptr};

    /// False from the moment that it was given away or destroyed: whoever has kept it in a list passes it over.
    bool IsHeld() const { return Status && Presenter; }
    /// Null while a script moves it.
    Body* GetBody() const;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
