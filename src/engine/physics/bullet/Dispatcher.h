#pragma once

#include <BulletCollision/CollisionDispatch/btCollisionDispatcher.h>
#include <BulletCollision/CollisionDispatch/btCollisionObject.h>

#include <optional>
#include <vector>

namespace engine {
class CollisionMatrix;
}

namespace engine::bullet {

struct Fixture;

/// Decides which collision objects meet, and looks into triggers itself: Bullet's contacts cost more and tell less.
class Dispatcher final : public btCollisionDispatcher {
public:
    Dispatcher(btCollisionConfiguration* configuration, const CollisionMatrix& matrix);

    /// Where two shapes are deepest in each other.
    struct Overlap {
        btVector3 point;   ///< on the surface of the second
        btVector3 normal;  ///< from the second to the first
    };
    std::optional<Overlap> FindOverlap(const btCollisionShape& first, const btTransform& firstPlace,
                                       const btCollisionShape& second, const btTransform& secondPlace);

    /// Pairs that overlapped in the last step; at least one of the two is a trigger.
    std::vector<std::pair<Fixture*, Fixture*>> insideTriggers;

private:
    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override;
    bool needsResponse(const btCollisionObject* a, const btCollisionObject* b) override;
    static void OnNear(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info);

    const CollisionMatrix& matrix;
    btCollisionObject firstProbe, secondProbe;  // algorithms want objects, not shapes
};

}  // namespace engine::bullet
