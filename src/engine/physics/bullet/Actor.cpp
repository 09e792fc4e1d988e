#include "engine/physics/bullet/Actor.h"

#include <BulletCollision/CollisionShapes/btEmptyShape.h>

namespace engine::bullet {

RigidActor::RigidActor(Simulation& simulation, Body& owner)
    : simulation(simulation), combined(std::make_unique<btEmptyShape>()) {
    body = &owner;
    const btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, combined.get(), inertia);
    object = std::make_unique<btRigidBody>(info);
    object->setUserPointer(static_cast<Actor*>(this));
    Rigid().setSleepingThresholds(0.3f, 0.5f);  // m/s, radians/s; less, and limp figures hardly ever sleep
    Rigid().setFlags(Rigid().getFlags() | BT_DISABLE_WORLD_GRAVITY);  // each body has its own
}

}  // namespace engine::bullet
