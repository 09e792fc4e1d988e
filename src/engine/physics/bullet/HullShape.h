#pragma once

#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btConvexPolyhedron.h>

namespace engine::bullet {

/// A solid without dents. Its faces take far longer to find than all else about it, so the ground, which comes by the
/// hundred, finds them where the first ray or body comes near.
class HullShape final : public btConvexHullShape {
public:
    const btConvexPolyhedron& Faces() const {
        if (!getConvexPolyhedron()) const_cast<HullShape*>(this)->initializePolyhedralFeatures();
        return *getConvexPolyhedron();
    }
    BT_DECLARE_ALIGNED_ALLOCATOR();
};

}  // namespace engine::bullet
