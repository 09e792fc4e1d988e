/*
 * Serves both air views with one component that adds nothing of its own to NoVehicleControls.
 */
#include "standins/hud/NoVehicleControls.h"
#include "ui/hud/IAirView.h"
#include "ui/hud/IAircraftView.h"

namespace Vontra::StandIns {

class AirControls final : public NoVehicleControls, public virtual IAirView, public virtual IAircraftView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
