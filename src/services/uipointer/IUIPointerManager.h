#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace engine {
class Transform;
}

namespace Vontra::Zan::Global::UIPointer {

ENUM(UIPointerType, TripleArrow)

/// Leads the eye from one point of a screen to another, once for each call; a new pointer takes the place of the old.
class IUIPointerManager : public virtual IBean {
public:
    /// The points are in the world, on the canvas that is given by the last one.
    virtual void ShowPointer(UIPointerType pointerType, const Transform& parentCanvasTransform, Vec3 startPoint,
                             Vec3 endPoint) = 0;
    virtual void StopShow() = 0;
};

}  // namespace Vontra::Zan::Global::UIPointer

namespace Vontra {
using namespace Zan::Global::UIPointer;
}
