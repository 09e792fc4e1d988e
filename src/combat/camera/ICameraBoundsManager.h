#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Camera {

/// Knows where the world keeps cameras out.
class ICameraBoundsManager : public virtual IBean {
public:
    /// The nearest place where a camera may be instead; none when it may stay where it is.
    virtual std::optional<Vec3> BorderPosition(Vec3 sourcePosition) const = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
