#pragma once

#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine::bullet {

class Simulation;
struct Fixture;

/// A collision object of Bullet: a body with its colliders, or a collider that stands alone.
struct Actor {
    std::unique_ptr<btCollisionObject> object;
    Body* body = nullptr;  // that it is, or that it goes with
    bool trigger = false;
    bool onlyForQueries = false;     // nothing ever bumps into it
    std::vector<Fixture*> fixtures;  // in the order of the shape's children

    static Actor& Of(const btCollisionObject& object) { return *static_cast<Actor*>(object.getUserPointer()); }

    btTransform PlaceOf(int fixture) const {
        const btCollisionShape* shape = object->getCollisionShape();
        if (!shape->isCompound()) return object->getWorldTransform();
        return object->getWorldTransform() * static_cast<const btCompoundShape*>(shape)->getChildTransform(fixture);
    }
};

/// The colliders of a body that only queries meet, such as the parts of a person that a shot can tell apart. They move
/// with his figure all the time and are hardly ever asked for: so the body takes along only a sphere that they never
/// leave, and a query that meets it looks where they are.
struct Zones : Actor {
    Zones() { onlyForQueries = true; }

    btSphereShape around{0};
    bool changed = false;  // others have come, or the body has another centre
};

/// A body as Bullet knows it. Bullet wants it to turn about its origin, so that is the centre of mass.
struct RigidActor : Actor {
    RigidActor(Simulation& simulation, Body& body);

    btRigidBody& Rigid() const { return static_cast<btRigidBody&>(*object); }
    bool IsInWorld() const { return object->getBroadphaseHandle(); }

    Simulation& simulation;
    std::unique_ptr<btCollisionShape> combined;       // of its colliders, unless it has just one
    btTransform center = btTransform::getIdentity();  // of mass, with the main axes of inertia, seen from the object
    btVector3 inertia{1, 1, 1};                       // m², about these axes
    std::optional<btVector3> chosenCenter;
    std::optional<btTransform> target;              // of MoveTo
    btTransform told = btTransform::getIdentity();  // where the object was last told to be
    bool queued = false, changed = false;
    Zones zones;
};

/// A collider while it is switched on.
struct Fixture : Tracked {
    explicit Fixture(Simulation& simulation) : simulation(simulation) {}

    Simulation& simulation;
    Collider* collider = nullptr;  // null from the moment it is switched off
    int id = 0;                    // another one whenever it joins or leaves a body: then touches are new ones
    std::unique_ptr<btCollisionShape> shape;
    Vec3 scale;                                       // that the shape was made for
    btTransform inBody = btTransform::getIdentity();  // where the shape stands, seen from the body's object
    Actor alone;                                      // has no object while this is a part of its body
    Actor* actor = nullptr;                           // that it is part of: its own, its body's or the zones of that
    bool queued = false, reshaped = true;

    int Layer() const { return collider->Owner().Layer(); }
    bool IsAlone() const { return actor == &alone; }
    bool IsZone() const { return actor && actor->onlyForQueries && !IsAlone(); }
};

}  // namespace engine::bullet
