#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Aerostat {

/// How high balloons lift things above the point where they hold on, in metres.
struct AerostatHeights {
    static constexpr float CarHeight = 10;
    static constexpr float PDOHeight = 7;
    static constexpr float NPCHeight = 7;
};

/// Where something hangs on a balloon.
struct AerostatAttachPoint {
    engine::Object* attachedTransform = nullptr;  ///< none: it is not there
    Vec3 localPoint;
};

/// An owner of things that can hang on balloons. It makes an AerostatController for each and steps it.
class IAerostatMover {
public:
    virtual ~IAerostatMover() = default;
    virtual void MoveAerostatToPoint(int attachedObjectId, Vec3 point) = 0;
    virtual AerostatAttachPoint GetAttachPoint(int attachedObjectId) const = 0;
    virtual void BlowBallon(int attachedObjectId) = 0;
    virtual void StopFollow(int attachedObjectId) = 0;
    virtual float GetBallonHeight() const = 0;
};

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
