#pragma once

#include <memory>
#include <vector>

#include "engine/physics/CollisionMatrix.h"
#include "engine/physics/bullet/CollisionReports.h"
#include "engine/physics/bullet/Links.h"

namespace engine::bullet {

/// Keeps Bullet's world and the game's objects alike. Bodies and colliders only say that something about them has
/// changed; what that means is worked out by Refresh, once for many changes, before the next step or query.
class Simulation {
public:
    explicit Simulation(const PhysicsSettings& settings);
    ~Simulation();

    std::unique_ptr<Fixture> Join(Collider& collider);
    void OnMoved(Fixture& fixture);
    void OnChanged(Fixture& fixture);  ///< in another way
    void Leave(std::unique_ptr<Fixture> fixture);

    void Join(RigidActor& actor);
    void OnMoved(RigidActor& actor);
    void OnChanged(RigidActor& actor);   ///< in a way that concerns its shape or its kind
    void OnAdjusted(RigidActor& actor);  ///< in another way
    void Leave(RigidActor& actor);

    std::unique_ptr<Link> Join(const BodyJoint& joint);
    void OnChanged(Link& link) { links.OnChanged(link); }
    void Leave(Link& link) { links.Leave(link); }

    void Refresh();
    /// Where one of its colliders stands. Zones are looked for only now.
    btTransform PlaceOf(const Actor& actor, size_t fixture);
    void Step();
    void Deliver() { reports.Deliver(); }
    /// Bullet's world keeps traces of what was in it. A new one makes runs repeat.
    void Restart();
    uint64_t Hash(uint64_t hash) const;

    BulletWorld& World() { return *world; }
    Vec3 Gravity() const { return gravity; }

private:
    void Queue(RigidActor& actor);
    void ReassignColliders(const RigidActor& actor);

    void Update(Fixture& fixture);
    void Reshape(Fixture& fixture, Vec3 scale);
    void Detach(Fixture& fixture);
    void AttachAlone(Fixture& fixture, Body* body);
    void AttachZone(Fixture& fixture, Body& body);
    void PlaceAlone(Fixture& fixture);
    void PlaceInBody(Fixture& fixture);

    void Update(RigidActor& actor);
    void Combine(RigidActor& actor);
    void Place(RigidActor& actor);
    void OnZonesChanged(RigidActor& actor);
    void PlaceZones(RigidActor& actor);
    void ApplySettings(RigidActor& actor);
    static btTransform PlaceOf(const RigidActor& actor);

    /// What lay on something that has gone begins to fall.
    void UpdateBounds(btCollisionObject& object);
    void WakeAround(const btCollisionObject& object);
    void WakeNeighbours();

    void TellObjects();
    void TellObject(RigidActor& actor);

    const Vec3 gravity;
    const CollisionMatrix matrix;
    std::unique_ptr<BulletWorld> world;
    Links links{*world};
    CollisionReports reports;

    std::vector<Fixture*> changedFixtures;
    std::vector<RigidActor*> changedActors;
    // What bodies may still be made of, until they have been updated:
    std::vector<std::unique_ptr<Fixture>> left;
    std::vector<std::unique_ptr<btCollisionShape>> oldShapes;
    struct Space {
        btVector3 low, high;
    };
    std::vector<Space> freed;                // where something stood in the last step
    std::vector<btCollisionObject*> movers;  // colliders without a body that have moved since the last step
    std::vector<RigidActor*> toTell;         // bodies whose objects don't know yet where they are
    RigidActor* telling = nullptr;
    int lastId = 0;
};

}  // namespace engine::bullet
