#pragma once

#include "core/Names.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Common::Topologies {

/// A box that moves, turns and grows with its object.
class SpatialBounds : public Component {
    COMPONENT()
public:
    Vec3 FIELD(center);
    Vec3 FIELD(size, Vec3::One());  // whole edges

    Bounds Value() const { return {center, size / 2}; }  ///< in the object's own space
    virtual Matrix LocalToWorldMatrix() const { return Pose().ToWorld(); }
    /// Points on its faces are in it.
    bool ContainsWorldPoint(Vec3 point) const { return Value().Contains(Pose().PointToLocal(point)); }
};

}  // namespace Vontra::Zan::Common::Topologies

namespace Vontra {
using namespace Zan::Common::Topologies;
}
