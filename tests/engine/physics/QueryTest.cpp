/*
 * Puts colliders at known places and compares rays, sweeps, overlaps and closest points with
 * results worked out by hand. Apart from one step near the very end, the world stands still:
 * poses, layers, parents and switches are changed and asked about right away, so queries have to
 * take in changes by themselves. Later tests turn to a collider's bounds, the ground handed to
 * navigation and the body that a hit belongs to.
 */
#include <doctest/doctest.h>

#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/StaticGeometry.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

namespace {

bool Near(Vec3 a, Vec3 b, float tolerance = 0.002f) { return Distance(a, b) <= tolerance; }

/// A pyramid with its tip up, 2 m wide and 1 m high.
void MakePyramid(MeshCollider& mesh) {
    // Six triangles: four sides, then two for the base. Their corners are ordered so that (b - a)
    // x (c - a) points outward, which tells the two sides of a face apart.
    mesh.SetMesh({{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}, {0, 1, 0}},
                 {0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4, 0, 2, 1, 0, 3, 2});
}

}  // namespace

TEST_CASE("rays and volumes meet every kind of collider where geometry says") {
    PhysicsWorld world;
    Object& object = world.Add({3, 2, 1});
    // Doubles the default sizes: the box's top is 1 m above the centre, and the sphere, now of
    // radius 1, is sqrt(1 - 0.25) high at 0.5 m to the right. The pyramid is 2 m high and falls by
    // 1 m per metre, which gives 1.5.
    object.Pose().SetLocalScale({2, 2, 2});
    const float slope = std::sqrt(0.5f);
    struct Case {
        const char* name;
        Action<Collider&()> add;
        float top;     // height above the object, 0.5 m to the right of its centre
        Vec3 normal;   // there
        float probed;  // height of a ball of 0.25 m that comes to rest above the centre
    };
    Case cases[] = {
        {"box", [&]() -> Collider& { return object.Add<BoxCollider>(); }, 1, {0, 1, 0}, 1.25f},
        {"sphere",
         [&]() -> Collider& { return object.Add<SphereCollider>(); },
         std::sqrt(0.75f),
         {0.5f, std::sqrt(0.75f), 0},
         1.25f},
        {"capsule",
         [&]() -> Collider& { return object.Add<CapsuleCollider>(); },
         1 + std::sqrt(0.75f),
         {0.5f, std::sqrt(0.75f), 0},
         2.25f},
        {"mesh",
         [&]() -> Collider& {
             auto& mesh = object.Add<MeshCollider>();
             MakePyramid(mesh);
             return mesh;
         },
         1.5f,
         {slope, slope, 0},
         0},
        {"convex mesh",
         [&]() -> Collider& {
             auto& mesh = object.Add<MeshCollider>();
             MakePyramid(mesh);
             mesh.SetConvex(true);
             return mesh;
         },
         1.5f,
         {slope, slope, 0},
         0},
    };
    for (Case& each : cases) {
        CAPTURE(each.name);
        Collider& collider = each.add();
        const auto hit = world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 20);
        REQUIRE(hit);
        CHECK(hit->collider == &collider);
        CHECK(Near(hit->point, {3.5f, 2 + each.top, 1}));
        CHECK(Near(hit->normal, each.normal));
        // From y = 10 down to 2 + top it is 8 - top, so 7 for the box. The next ray, of 7.9 - top,
        // ends 10 cm short of the surface.
        CHECK(hit->distance == doctest::Approx(8 - each.top));
        CHECK(!world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 7.9f - each.top));
        CHECK(!world.queries.Raycast({{3.1f, 2.2f, 1}, {0, 1, 0}}, 20));  // from inside
        CHECK(!world.queries.Raycast({{3, 2.2f, 9}, {0, 0, 1}}, 20));     // away from it

        // 0 leaves the ball out: above its centre the pyramid has a tip and no smooth top to rest
        // on.
        if (each.probed > 0) {
            const auto cast = world.queries.Cast(Sphere{{3, 10, 1}, 0.25f}, {0, -1, 0}, 20);
            REQUIRE(cast);
            CHECK(cast->distance == doctest::Approx(8 - each.probed).epsilon(0.001));
            CHECK(Near(cast->normal, {0, 1, 0}, 0.01f));
        }
        CHECK(world.queries.TouchesAny(Box{{3.5f, 2 + each.top, 1}, {0.1f, 0.1f, 0.1f}, Quat::Euler(0, 30, 0)}));
        CHECK(!world.queries.TouchesAny(Box{{3.5f, 2.4f + each.top, 1}, {0.1f, 0.1f, 0.1f}, Quat::Euler(0, 30, 0)}));
        // The next case puts its collider on the same object, where this one would still be hit.
        collider.Destroy();
        CHECK(!world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 20));
    }
}

TEST_CASE("queries meet the layers and triggers that they ask for") {
    PhysicsWorld world;
    BoxCollider &trigger = world.AddBox({0, 0, 3}), &person = world.AddBox({0, 0, 6}),
                &hidden = world.AddBox({0, 0, 9}), &wall = world.AddBox({0, 0, 12});
    trigger.SetTrigger(true);
    person.Owner().SetLayer(15);
    hidden.Owner().SetLayer(LayerMask::Invisible);
    const Ray ray{{}, {0, 0, 5}};  // any length will do
    const auto first = [&](Queries::Filter filter) { return world.queries.Raycast(ray, 100, filter)->collider; };
    CHECK(first({}) == &trigger);
    CHECK(first(Triggers::Ignored) == &person);
    CHECK(first(LayerMask{15}) == &person);
    // A mask that is given counts as it stands, Invisible included. The default filter leaves that
    // layer out: with the trigger and the person excepted, it finds the wall at 12 and not the
    // hidden box at 9.
    CHECK(first({~LayerMask{15}, Triggers::Ignored}) == &hidden);
    Collider* const nearest[] = {&trigger, &person};
    CHECK(first(Queries::Filter().Except(nearest)) == &wall);
    CHECK(first(Queries::Filter().Except(trigger.Owner())) == &person);
    person.Owner().SetLayer(4);  // counts at once: explosions hide colliders in this way
    CHECK(first({LayerMask{0, 15}, Triggers::Ignored}) == &wall);
    CHECK(world.queries.Overlap(Sphere{{0, 0, 7.5f}, 100}, Triggers::Ignored) ==
          std::vector<Collider*>{&person, &wall});
}

TEST_CASE("many hits come in a stable order, and no more than asked for") {
    PhysicsWorld world;
    std::vector<Collider*> boxes;
    for (const float z : {9.0f, 3.0f, 7.0f, 5.0f}) boxes.push_back(&world.AddBox({0, 0, z}));
    const auto colliders = [](const std::vector<Queries::Hit>& hits) {
        std::vector<Collider*> result;
        for (const Queries::Hit& each : hits) result.push_back(each.collider);
        return result;
    };
    // Rays and sweeps sort by distance, while Overlap below gives the boxes in the order in which
    // they were made: 9, 3, 7, 5. A limit keeps the first of that order.
    const std::vector<Collider*> nearestFirst{boxes[1], boxes[3], boxes[2], boxes[0]};
    CHECK(colliders(world.queries.RaycastAll({{}, {0, 0, 1}}, 20)) == nearestFirst);
    CHECK(colliders(world.queries.CastAll(Box{{}, {0.1f, 0.1f, 0.1f}}, {0, 0, 1}, 20)) == nearestFirst);
    CHECK(colliders(world.queries.RaycastAll({{}, {0, 0, 1}}, 20, {}, 2)) ==
          std::vector<Collider*>{boxes[1], boxes[3]});
    const Ray apart[] = {{{0, 0, 4}, {0, 0, 1}}, {{0, 3, 0}, {0, 0, 1}}, {{}, {0, 0, 1}}};
    // Answers stand at the indices of their rays. The first starts at z = 4 and meets a face at
    // 4.5, the second passes above the boxes, and the third reaches the face at 2.5 within its 2.9
    // m.
    const auto each = world.queries.RaycastEach(apart, 2.9f);
    CHECK((each[0] && each[0]->collider == boxes[3] && !each[1] && each[2] && each[2]->collider == boxes[1]));
    CHECK(world.queries.Overlap(Sphere{{0, 0, 5}, 10}) == boxes);
    CHECK(world.queries.Overlap(Sphere{{0, 0, 5}, 10}, {}, 3) == std::vector<Collider*>{boxes[0], boxes[1], boxes[2]});
}

TEST_CASE("a sweep reports what it touches at its start, with the point of contact") {
    PhysicsWorld world;
    BoxCollider &near = world.AddBox({0, 1, 0.6f}), &far = world.AddBox({0, 1, 3});
    const auto hits = world.queries.CastAll(Capsule{{0, 0.2f, 0}, {0, 1.6f, 0}, 0.2f}, {0, 0, 1}, 10);
    REQUIRE(hits.size() == 2);
    CHECK(hits[0].collider == &near);
    // The capsule reaches z = 0.2 and the near box begins at 0.1, so they overlap before the
    // sweep: the distance is 0, yet there is a point and a normal. The far box begins at 2.5,
    // which leaves 2.5 - 0.2 = 2.3 to go.
    CHECK(hits[0].distance == 0);
    CHECK(hits[0].point.z == doctest::Approx(0.1f).epsilon(0.01));
    CHECK(Near(hits[0].normal, {0, 0, -1}));
    CHECK(hits[1].collider == &far);
    CHECK(hits[1].distance == doctest::Approx(2.3f).epsilon(0.001));
    CHECK(hits[1].point.z == doctest::Approx(2.5f).epsilon(0.001));
}

TEST_CASE("colliders know their bounds and closest points, wherever they are") {
    PhysicsWorld world;
    Object& parent = world.Add({10, 0, 0});
    BoxCollider& box = world.Add({10, 0, 2}, &parent).Add<BoxCollider>();
    box.SetSize({2, 2, 4});
    parent.Pose().SetRotation(Quat::Euler(0, 90, 0));  // now 2 m to the right, and lying across
    CHECK(Near(box.WorldBounds().center, {12, 0, 0}));
    CHECK(Near(box.WorldBounds().half, {2, 1, 1}));
    CHECK(Near(box.ClosestPoint({12, 5, 0}), {12, 1, 0}));
    CHECK(Near(box.ClosestPoint({12.5f, 0, 0}), {12.5f, 0, 0}));
    // x = 13.9 is inside the box only since the turn; before, it reached from 9 to 11.
    CHECK(world.queries.Raycast({{13.9f, 5, 0}, {0, -1, 0}}, 10)->collider == &box);
    parent.SetActive(false);
    // An inactive collider still answers for its bounds, but queries no longer meet it.
    CHECK(Near(box.WorldBounds().center, {12, 0, 0}));
    CHECK(!world.queries.TouchesAny(Sphere{{12, 0, 0}, 5}));
}

TEST_CASE("what stands still makes the ground for walkers") {
    PhysicsWorld world;
    world.AddBox({1, 2, 3}, {2, 4, 6}).Pose().SetRotation(Quat::Euler(0, 90, 0));
    world.AddBox({0, 0, 0}).SetTrigger(true);
    world.AddBox({0, 0, 0}).Owner().Add<NavObstacle>();
    world.AddLooseBox({0, 0, 0});
    MakePyramid(world.Add({0, 0, 5}).Add<MeshCollider>());
    const NavGeometry geometry = StaticGeometry(world.world.GetScenes().Permanent());
    // One of four boxes remains: the trigger, the one with a NavObstacle and the one with a Body
    // don't count as ground.
    REQUIRE(geometry.boxes.size() == 1);
    CHECK(Near(geometry.boxes[0].place.Point({0, 0, 3}), {4, 2, 3}));
    CHECK(Near(geometry.boxes[0].half, {1, 2, 3}));
    // Triangles come as corner points, three for each: 6 * 3 = 18. The third point is the
    // pyramid's tip, moved by 5 in z.
    REQUIRE(geometry.triangles.size() == 18);
    CHECK(Near(geometry.triangles[2], {0, 1, 5}));
}

TEST_CASE("what only queries meet is found wherever its joints have it, on the body that it hangs on") {
    constexpr int Zones = 7;
    PhysicsSettings settings;
    settings.apart.push_back({LayerMask{Zones}, LayerMask::All()});
    PhysicsWorld world(settings);
    Body &first = world.AddLooseBox({0, 5, 0}), &second = world.AddLooseBox({50, 5, 0});
    first.SetKinematic(true);
    second.SetKinematic(true);
    Object& shoulder = world.Add({0, 6, 0}, &first.Owner());
    Object& hand = world.Add({0, 8, 0}, &shoulder);
    hand.SetLayer(Zones);
    hand.Add<SphereCollider>();
    // A null result means either no hit or a hit without a body, which is why TouchesAny is asked
    // while the body is disabled.
    const auto bodyAt = [&](Vec3 place) -> const Body* {
        const auto hit = world.queries.Raycast({place - Vec3(0, 0, 1), Vec3::Forward()}, 2, {LayerMask{Zones}});
        return hit ? hit->body : nullptr;
    };
    CHECK(bodyAt({0, 8, 0}) == &first);
    shoulder.Pose().SetRotation(Quat::FromTo(Vec3::Up(), Vec3::Right()));
    // The hand is 2 m from the shoulder, so turning up into right takes it from {0, 8, 0} to {2,
    // 6, 0}, with no step in between.
    CHECK(bodyAt({2, 6, 0}) == &first);
    CHECK(bodyAt({0, 8, 0}) == nullptr);
    first.Pose().SetPosition({20, 5, 0});
    CHECK(bodyAt({22, 6, 0}) == &first);
    // With its local pose kept, the shoulder is 1 m above its new parent, at {50, 6, 0}, and the
    // hand 2 m to the right of that.
    shoulder.SetParent(&second.Owner(), Keep::LocalPose);
    CHECK(bodyAt({52, 6, 0}) == &second);
    second.SetEnabled(false);
    CHECK(world.queries.TouchesAny(Sphere{{52, 6, 0}, 0.1f}, {LayerMask{Zones}}));
    second.SetEnabled(true);
    CHECK(bodyAt({52, 6, 0}) == &second);
    world.Step();
    CHECK(bodyAt({52, 6, 0}) == &second);
}
