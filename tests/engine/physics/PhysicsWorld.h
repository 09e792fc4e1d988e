/*
 * Sets up a world with physics for tests, with short ways to fill and step it. The Add methods
 * build on each other: an object, then a collider on it, then a Body on the same object. The
 * references they return are to things that the world owns, so they end with it or when a test
 * destroys them. TouchRecorder is the listening half: it takes the calls for contacts and triggers
 * and keeps counts and the latest data.
 */
#pragma once

#include "engine/data/Files.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"

/// An empty world with physics, and the files in tests/data: `PhysicsWorld world;`
struct PhysicsWorld {
    explicit PhysicsWorld(engine::PhysicsSettings settings = {})
        : physics(world.AddSystem<engine::Physics>(settings)) {}

    engine::Object& Add(engine::Vec3 position, engine::Object* parent = nullptr) {
        // The parent is given before the position is set, so the position is one in the world for
        // children too.
        engine::Object& object = world.GetScenes().Permanent().Create("thing", parent);
        object.Pose().SetPosition(position);
        return object;
    }
    /// Stands still until it gets a body.
    engine::BoxCollider& AddBox(engine::Vec3 position, engine::Vec3 size = engine::Vec3::One()) {
        auto& box = Add(position).Add<engine::BoxCollider>();
        box.SetSize(size);
        return box;
    }
    engine::SphereCollider& AddBall(engine::Vec3 position, float radius = 0.5f) {
        auto& ball = Add(position).Add<engine::SphereCollider>();
        ball.SetRadius(radius);
        return ball;
    }
    engine::Body& AddLooseBox(engine::Vec3 position, engine::Vec3 size = engine::Vec3::One()) {
        return AddBox(position, size).Owner().Add<engine::Body>();
    }
    engine::Body& AddLooseBall(engine::Vec3 position, float radius = 0.5f) {
        return AddBall(position, radius).Owner().Add<engine::Body>();
    }

    engine::Object& Copy(const char* name, engine::Vec3 position, engine::Quat rotation = {}) {
        return world.GetTemplates().Get(name).Copy(world.GetScenes().Permanent(), position, rotation);
    }

    engine::Asset<engine::PhysicsMaterial> Material(const char* name) {
        return world.GetAssets().Get<engine::PhysicsMaterial>(name);
    }

    // A frame lasts exactly one physics step, so Step(5) gives a trigger five stays.
    void Step(int steps = 1) {
        while (steps-- > 0) world.RunFrame(engine::Time::Step);
    }
    // Rounds, as the division may come out just below a whole number and cutting it off would lose
    // a step.
    void Run(float seconds) { Step(engine::RoundToInt(seconds / engine::Time::Step)); }

    // Members are initialised in this order: world needs files, and physics refers to a system
    // inside world.
    engine::Files files{TEST_DATA};
    engine::World world{files};
    engine::Physics& physics;
    engine::Queries& queries = physics;
};

/// Writes down what its object touches.
class TouchRecorder final : public engine::Component, public engine::ContactReceiver, public engine::TriggerReceiver {
    COMPONENT()
public:
    void OnContact(const engine::Collision& collision) override {
        ++contacts;
        velocity = collision.relativeVelocity;
        normal = collision.points[0].normal;
        point = collision.points[0].point;
        impulse = collision.impulse;
        other = &collision.other;
        otherBody = collision.otherBody;
        // Comes last so that the callback finds the fields filled in, and because it may destroy
        // what they refer to.
        if (onTouch) onTouch(*this);
    }
    void OnTriggerEnter(engine::Collider& collider) override {
        ++enters;
        other = &collider;
        if (onTouch) onTouch(*this);
    }
    void OnTriggerStay(engine::Collider&) override { ++stays; }
    void OnTriggerExit(engine::Collider&) override { ++exits; }

    int contacts = 0, enters = 0, stays = 0, exits = 0;
    engine::Vec3 velocity, normal, point, impulse;
    engine::Ref<engine::Collider> other;
    engine::Ref<engine::Body> otherBody;
    engine::Action<void(TouchRecorder&)> onTouch;
};
