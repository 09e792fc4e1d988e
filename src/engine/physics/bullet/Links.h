#pragma once

#include <memory>
#include <vector>

#include "engine/physics/BodyJoint.h"
#include "engine/physics/bullet/BulletWorld.h"

namespace engine::bullet {

/// A joint while it is switched on.
struct Link {
    Simulation& simulation;
    const BodyJoint& joint;
    std::unique_ptr<btTypedConstraint> constraint;  // while both bodies are there
    bool queued = false;
};

/// Keeps Bullet's constraints as the joints of the game say.
class Links {
public:
    explicit Links(BulletWorld& world) : world(&world) {}

    void Join(Link& link);
    void OnChanged(Link& link);
    void Leave(Link& link);
    /// The body comes, goes or has got another centre of mass.
    void OnChanged(const RigidActor& actor);
    void Refresh();
    void MoveTo(BulletWorld& other);

private:
    void Update(Link& link);
    void Release(Link& link);

    BulletWorld* world;
    std::vector<Link*> links, changed;
};

}  // namespace engine::bullet
