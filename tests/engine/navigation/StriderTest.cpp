/*
 * Sends a walking person from the street round the corner of a house to a place on its pavement
 * and watches every frame of the way. The ground is made of colliders, and the mesh is then read
 * from those same objects, so feet and planned way refer to the same boxes. Afterwards the length
 * of the way and the time taken are compared with a route worked out by hand.
 */
#include <doctest/doctest.h>

#include "engine/animation/Animators.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/StaticGeometry.h"
#include "engine/render/Graphics.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/stage/Strider.h"

using namespace engine;

TEST_CASE("a man goes round a house and up its kerb, by his own steps, with no foot in the ground") {
    const Files files(GAME_DATA);
    World world(files);
    world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
    world.AddSystem<Physics>();
    world.AddSystem<Animators>();
    Scene& scene = world.GetScenes().Permanent();
    const auto add = [&](Vec3 center, Vec3 size) {
        Object& box = scene.Create("Box");
        box.Pose().SetPosition(center);
        box.Add<BoxCollider>().SetSize(size);
    };
    add({0, -0.5f, 0}, {40, 1, 40});
    add({0, -0.35f, 0}, {14, 1, 14});  // the pavement, 0.15 m high
    add({0, 5, 0}, {10, 10, 10});      // the house
    // The geometry is read before the man is created, so nothing of him can become part of it.
    world.AddSystem<Navigation>().Join(Navigation::People, {},
                                       std::make_shared<const NavGeometry>(StaticGeometry(scene)));

    Object& man = world.GetTemplates().Get("Person/Walker").Copy(scene, {-11, 0, -2});
    // The agent doesn't move the man, so the distance measured below is what his steps cover.
    man.Add<NavAgent>().moves = false;
    Strider& strider = man.Add<Strider>();
    Animator& animator = *FindComponent<Animator>(man);
    const Vec3 goal(3, 0.15f, 6);
    strider.GoTo(goal);
    float way = 0, seconds = 0;
    for (Vec3 last = man.Pose().Position(); !strider.IsThere() && seconds < 30; seconds += Time::Step) {
        world.RunFrame(Time::Step);
        const Vec3 now = man.Pose().Position();
        way += Distance(last, now);
        last = now;
        CHECK(Max(std::fabs(now.x), std::fabs(now.z)) > 5.15f);  // he keeps off the walls
        for (const HumanBone foot : {HumanBone::LeftFoot, HumanBone::RightFoot}) {
            for (const float end : {-0.1f, 0.18f}) {
                // Two points of the sole, 0.08 m below the foot's bone: one 0.1 m behind it, one
                // 0.18 m ahead. Within 7 m of the middle the ground is the pavement at 0.15,
                // beyond it the street at 0, and 5 mm of sinking in is allowed.
                const Vec3 sole = animator.Bone(foot)->Pose().ToWorld().Point({0, -0.08f, end});
                CHECK(sole.y > (Max(std::fabs(sole.x), std::fabs(sole.z)) < 7 ? 0.15f : 0) - 0.005f);
            }
        }
    }
    CHECK(Distance(man.Pose().Position(), goal) < 0.3f);
    // To the corner at (-5.5, 5.5) it is hypot(5.5, 7.5), about 9.3 m, and then 8.5 m along the
    // house: 17.8 m, or some 11 s at 1.6 m/s.
    CHECK(way == doctest::Approx(Distance({-11, 0, -2}, {-5.5f, 0, 5.5f}) + 8.5f).epsilon(0.08));
    CHECK(seconds == doctest::Approx(way / 1.6f).epsilon(0.15));
}
