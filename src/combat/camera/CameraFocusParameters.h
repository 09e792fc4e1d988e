#pragma once

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Camera {

/// A look that the game takes for the player.
struct CameraFocusParameters {
    Ref<Object> Target;
    Vec3 TargetDirection;    ///< when there is no target
    float TransferTime = 0;  ///< s, to turn there; 0: the picture cuts
    float FocusTime = 0;     ///< s, to stay there
    bool ReturnDirectionAfterFocus = false;
    bool IsOffer = false;  ///< it ends as soon as the player looks round himself
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
