/*
 * Changes a physics world at random, step after step, and checks that two worlds with the same
 * seed end in the same state. A step makes a few random changes and then advances physics, during
 * which touch callbacks may make more. All choices come from one generator per world, so a single
 * difference in the order of touches or draws spreads to everything after it.
 */
#include <doctest/doctest.h>

#include "engine/objects/Search.h"
#include "engine/physics/HingeJoint.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

namespace {

/// Things that come, go, change and get other parents at random, also while they are told of their touches.
struct Upheaval : PhysicsWorld {
    explicit Upheaval(int seed) : random(seed) { AddBox({0, -0.5f, 0}, {60, 1, 60}); }

    void Advance() {
        // The upper bound is excluded, as the indexing in Any() needs, so this makes none to five
        // changes.
        for (int i = random.Range(0, 6); i > 0; --i) Act();
        Step();
    }

private:
    Vec3 Place() { return {random.Range(-6.0f, 6.0f), random.Range(0.0f, 6.0f), random.Range(-6.0f, 6.0f)}; }
    bool Perhaps() { return random.Range(0, 2) == 0; }
    Object* Any() {
        // References to destroyed objects become empty; they must go before an index is drawn, so
        // that the result is null only when no object is left.
        std::erase_if(objects, [](const Ref<Object>& each) { return !each; });
        return objects.empty() ? nullptr : objects[random.Range(0, static_cast<int>(objects.size()))].Get();
    }

    void Act() {
        // One number from 0 to 13 picks the change. The tests on it below exclude each other, so
        // nothing uses the object after its Destroy() in the same call.
        const int what = random.Range(0, 14);
        Object* const object = Any();
        if (!object || what == 0) return Create();
        Body* const body = FindComponent<Body>(*object);
        Collider* const collider = FindComponent<Collider>(*object);
        HingeJoint* const joint = FindComponent<HingeJoint>(*object);
        const auto& components = object->Components();
        if (what == 1 && Perhaps()) object->Destroy();
        if (what == 2) object->SetActive(Perhaps());
        // Any() may return the object itself or one of its descendants, so impossible parents are
        // tried too.
        if (what == 3) object->SetParent(Perhaps() ? nullptr : Any());
        if (what == 4) object->Pose().SetPose(Place(), Quat::Euler(0, random.Range(0.0f, 360.0f), 0));
        if (what == 5) object->Pose().SetLocalScale(Vec3::One() * random.Range(0.5f, 1.5f));
        if (what == 6 && !components.empty())
            components[random.Range(0, static_cast<int>(components.size()))]->Destroy();
        if (what == 7 && !components.empty()) components[0]->SetEnabled(Perhaps());
        if (what == 8 && body) body->SetKinematic(Perhaps());
        if (what == 9 && body) body->AddForceAt({0, 5, 1}, object->Pose().Position(), ForceMode::VelocityChange);
        if (what == 10 && body) body->MoveTo(Place(), {});
        if (what == 11 && collider) collider->SetTrigger(Perhaps());
        // Any() can't be null here, since at least `object` is listed, but what it returns may
        // have no body to connect.
        if (what == 12 && joint) joint->Connect(FindComponent<Body>(*Any()));
        if (what == 13) queries.CastAll(Sphere{Place(), 0.5f}, {1, 0, 0}, 5);
    }

    void Create() {
        Object& object = Add(Place(), Perhaps() ? nullptr : Any());
        if (Perhaps()) object.Add<BoxCollider>();
        if (Perhaps()) object.Add<SphereCollider>();
        if (Perhaps()) object.Add<Body>();
        if (Perhaps()) object.Add<HingeJoint>();
        // Runs while touches are being reported, and one time in ten destroys, moves or creates
        // something right there.
        object.Add<TouchRecorder>().onTouch = [this](TouchRecorder&) {
            if (random.Range(0, 10) == 0) Act();
        };
        objects.push_back(&object);
    }

    Random random;
    std::vector<Ref<Object>> objects;
};

}  // namespace

TEST_CASE("whatever happens to objects at any time, physics goes on, and does so again in the same way") {
    for (int seed = 1; seed <= 4; ++seed) {
        CAPTURE(seed);
        Upheaval first(seed), second(seed);
        for (int step = 0; step < 500; ++step) {
            first.Advance();
            second.Advance();
        }
        // The seed captured above is printed with a failure, and the other seeds still run.
        CHECK(first.world.Hash() == second.world.Hash());
    }
}
