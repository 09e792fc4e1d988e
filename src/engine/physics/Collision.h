#pragma once

#include <vector>

#include "engine/math/Vec3.h"

namespace engine {

class Body;
class Collider;

struct CollisionPoint {
    Vec3 point;
    Vec3 normal;  ///< towards the receiver, of length 1
};

/// Two colliders begin to touch, as one of them sees it.
struct Collision {
    Collider& own;
    Collider& other;
    Body* otherBody = nullptr;           ///< that the other collider belongs to, or null
    std::vector<CollisionPoint> points;  ///< at least one
    Vec3
        relativeVelocity;  ///< m/s, the other's less one's own, before the impact: along the normals when they approach
    /// N·s, what the other body gives to the receiver's in this step, wherever the two touch: a car that hits a wall with
    /// two colliders is told twice, each time of the whole crash.
    Vec3 impulse;
};

/// Component that wants to know what its object bumps into. It is told after the physics step, if it stands on the
/// object with the body or on that of the touched collider. Objects that are destroyed meanwhile, or go back to their
/// pool, are there until the last one has been told (see World::Remove).
class ContactReceiver {
public:
    virtual ~ContactReceiver() = default;
    virtual void OnContact(const Collision& collision) = 0;
};

/// Component that wants to know what is inside a trigger of its object, or what trigger its object is in. The same
/// objects are told as for contacts. Something that is switched off leaves without a word.
class TriggerReceiver {
public:
    virtual ~TriggerReceiver() = default;
    virtual void OnTriggerEnter(Collider& other) { (void)other; }
    virtual void OnTriggerStay(Collider& other) { (void)other; }  ///< each step, the first one too
    virtual void OnTriggerExit(Collider& other) { (void)other; }
};

}  // namespace engine
