#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;
using doctest::Approx;

TEST_CASE("a body walks as fast as its clip, falls off edges, and is held up by walls") {
    PhysicsWorld world;
    world.world.AddSystem<Animators>();
    world.AddBox({0, -0.5f, 0}, {4, 1, 10});  // its edge is 5 m ahead
    Object& walker = world.Add({0, 0, 0});
    CapsuleCollider& capsule = walker.Add<CapsuleCollider>();
    capsule.SetCenter({0, 0.9f, 0});
    capsule.SetRadius(0.3f);
    capsule.SetHeight(1.8f);
    capsule.SetMaterial(world.Material("Ice"));
    Body& body = walker.Add<Body>();
    body.SetFrozenAxes(Body::TurnX | Body::TurnZ);
    Animator& animator = walker.Add<Animator>();
    animator.SetController(AnimatorController(world.world.GetAssets(), "Walker"));

    animator.SetFloat("Forward", 0.5f);
    world.Run(1);
    CHECK(body.Velocity().z == Approx(2));
    CHECK(walker.Pose().Position().z == Approx(2).epsilon(0.05));
    CHECK(walker.Pose().Position().y == Approx(0).epsilon(0.05));
    animator.SetFloat("Forward", 0);
    world.Run(0.1f);
    CHECK(body.Velocity().z == Approx(0));

    BoxCollider& wall = world.AddBox({0, 1, 4}, {4, 2, 0.2f});
    animator.SetFloat("Forward", 1);
    world.Run(2);
    CHECK(walker.Pose().Position().z == Approx(3.6f).epsilon(0.05));
    wall.Owner().Destroy();
    world.Run(1);
    CHECK(walker.Pose().Position().y < -1);
    CHECK(body.Velocity().y < -4);
    CHECK(body.Velocity().z == Approx(6).epsilon(0.02));
}
