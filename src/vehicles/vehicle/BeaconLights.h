#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/math/Gradient.h"
#include "engine/objects/Component.h"

namespace engine {
class Visual;
}

namespace Vontra::Zan::Mission::Vehicle {

/// Something that happens over and over in 2 s.
class PeriodicEntity {
public:
    float baseDelay = 0;  ///< where in that it begins, 0 to 1
    float LocalTime = 0;

    void Advance(float deltaTime);
    void Reset() { LocalTime = baseDelay; }
};

/// The flashing lights on a roof. Inactive until someone switches its object on.
class BeaconLights final : public Component {
    DECLARE_COMPONENT()
public:
    struct BeaconRenderer : PeriodicEntity {
        Ref<Visual> renderer;
        Ref<Object> haloContainer;  ///< may be none
        void ProcessUpdate(float deltaTime, const Gradient& beaconColors);
    };
    struct RotationGear : PeriodicEntity {
        Ref<Object> rotationBone;
        void ProcessUpdate(float deltaTime);
    };

    Gradient FIELD(beaconColors);  ///< over one period
    std::vector<BeaconRenderer> renderers;
    std::vector<RotationGear> rotors;

    void ProcessFixedUpdate(float deltaTime);
    void Reset();
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
