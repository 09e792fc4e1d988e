#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/physics/Collision.h"

namespace engine::bullet {

class BulletWorld;
struct Fixture;

/// Remembers who touches whom, and tells the game what has changed.
class CollisionReports {
public:
    /// Right after a step.
    void Collect(BulletWorld& world);
    /// Whoever is told may destroy, move and add whatever it likes.
    void Deliver();

private:
    using PairId = uint64_t;  // of the two fixtures

    struct Side {
        Ref<Collider> collider;
        Ref<Body> body;
    };
    struct Contact {
        PairId pair;
        Side first, second;
        std::vector<CollisionPoint> points;  // normals towards the first
        Vec3 relativeVelocity;               // of the second less that of the first
        Vec3 impulse;                        // on the first
    };
    struct Inside {
        PairId pair;
        Ref<Fixture> first, second;
        bool entered = false;
    };
    enum class TriggerEvent { Enter, Stay, Exit };

    void CollectContacts(BulletWorld& world);
    void CollectTriggers(BulletWorld& world);
    static void Tell(const Contact& contact, const Side& own, const Side& other, float sign);
    static void Tell(const Ref<Fixture>& own, const Ref<Fixture>& other, TriggerEvent event);

    std::vector<PairId> touching;  // sorted
    std::vector<Contact> contacts;
    std::vector<Inside> inside;  // by pair
    std::vector<Inside> left;
};

}  // namespace engine::bullet
