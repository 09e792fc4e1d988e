#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/physics/CollisionMatrix.h"
#include "engine/physics/bullet/Actor.h"
#include "engine/physics/bullet/Dispatcher.h"
#include "engine/physics/bullet/InnerEdges.h"

namespace engine::bullet {

/// What Bullet's world is built of; it has to be there first.
struct BulletParts {
    explicit BulletParts(const CollisionMatrix& matrix);

    struct PairFilter final : btOverlapFilterCallback {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
    };

    btDefaultCollisionConfiguration configuration;
    Dispatcher dispatcher;
    btDbvtBroadphase broadphase;
    btDbvtBroadphase onlyForQueries;  // what moves there looks for no neighbours
    btSequentialImpulseConstraintSolver solver;
    PairFilter filter;
    InnerEdges innerEdges{broadphase};
};

/// Bullet's world with this engine's damping, materials and reports.
class BulletWorld final : private BulletParts, public btDiscreteDynamicsWorld {
public:
    explicit BulletWorld(const CollisionMatrix& matrix);
    BT_DECLARE_ALIGNED_ALLOCATOR();

    void Step(float seconds);

    /// A collider without a body. Only the search tree knows it: Bullet goes through all other objects several times a
    /// step, and a city has thousands of these.
    void AddAlone(btCollisionObject& object);
    void RemoveAlone(btCollisionObject& object);
    void MoveForQueries(btCollisionObject& object);  ///< one that nothing bumps into
    /// Those too.
    std::vector<btCollisionObject*> AllObjects();

    /// `search(btDbvtBroadphase&)` for each search tree that has something on these layers.
    template <class Search>
    void ForEachTree(LayerMask layers, Search search) {
        search(broadphase);
        if ((layers & matrix.OnlyForQueries()) != LayerMask()) search(onlyForQueries);
    }

    /// Two colliders that touched in the last step, or were about to.
    struct Touch {
        Fixture* first;
        Fixture* second;
        btVector3 velocity;  ///< of the second less that of the first, before the solver changed them
        const btPersistentManifold* manifold;
    };
    const std::vector<Touch>& Touches() const { return touches; }
    Dispatcher& GetDispatcher() { return dispatcher; }

private:
    void predictUnconstraintMotion(btScalar step) override;
    void updateAabbs() override;
    void solveConstraints(btContactSolverInfo& info) override;
    void Prepare(btPersistentManifold& manifold, const btContactSolverInfo& info);
    btDbvtBroadphase& TreeOf(const btCollisionObject& object);
    static void SetFeel(btPersistentManifold& manifold, const Fixture& a, const Fixture& b,
                        const btContactSolverInfo& info);

    const CollisionMatrix& matrix;
    std::vector<Touch> touches;
};

}  // namespace engine::bullet
