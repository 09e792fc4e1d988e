#pragma once

#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btConvexPolyhedron.h>

#include <memory>

namespace engine::bullet {

/// A solid without dents. Its faces take far longer to find than all else about it, so the ground, which comes by the
/// hundred, finds them where the first ray comes near.
class HullShape final : public btConvexHullShape {
public:
    const btConvexPolyhedron& Faces() const {
        if (const btConvexPolyhedron* const own = getConvexPolyhedron()) return *own;
        if (!forRays) {
            forRays = std::make_unique<btConvexHullShape>(getUnscaledPoints()->m_floats, getNumPoints());
            forRays->initializePolyhedralFeatures();
        }
        return *forRays->getConvexPolyhedron();
    }
    BT_DECLARE_ALIGNED_ALLOCATOR();

private:
    mutable std::unique_ptr<btConvexHullShape>
        forRays;  // with faces of its own, contacts would be found in another way
};

}  // namespace engine::bullet
