#pragma once

#include <BulletCollision/BroadphaseCollision/btBroadphaseInterface.h>
#include <BulletCollision/NarrowPhaseCollision/btPersistentManifold.h>

namespace engine::bullet {

/// Makes the edges between boxes that lie side by side vanish: without this, whatever slides over a pavement of slabs
/// stumbles over each of them.
class InnerEdges {
public:
    explicit InnerEdges(btBroadphaseInterface& broadphase) : broadphase(broadphase) {}

    void Smooth(btPersistentManifold& manifold) const;

private:
    /// Without the parts that point out of covered faces; zero when nothing is left.
    btVector3 SmoothNormal(const btCollisionObject& box, const btVector3& point, const btVector3& normal) const;
    bool IsSolid(const btVector3& point, const btCollisionObject& except) const;

    btBroadphaseInterface& broadphase;
};

}  // namespace engine::bullet
