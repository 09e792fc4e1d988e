#include <doctest/doctest.h>

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "tests/engine/physics/PhysicsWorld.h"

using namespace engine;

namespace {

bool Near(Vec3 a, Vec3 b, float tolerance = 0.002f) { return Distance(a, b) <= tolerance; }

std::vector<int> Ids(const std::vector<Collider*>& colliders) {
    std::vector<int> ids;
    for (const Collider* each : colliders) ids.push_back(each->Owner().Id());
    return ids;
}

/// A pyramid with its tip up, 2 m wide and 1 m high.
void MakePyramid(MeshCollider& mesh) {
    mesh.SetMesh({{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}, {0, 1, 0}},
                 {0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4, 0, 2, 1, 0, 3, 2});
}

}  // namespace

TEST_CASE("rays and volumes meet every kind of collider where geometry says") {
    PhysicsWorld world;
    Object& object = world.Add({3, 2, 1});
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
        {"sphere", [&]() -> Collider& { return object.Add<SphereCollider>(); }, std::sqrt(0.75f), {0.5f, std::sqrt(0.75f), 0}, 1.25f},
        {"capsule", [&]() -> Collider& { return object.Add<CapsuleCollider>(); }, 1 + std::sqrt(0.75f), {0.5f, std::sqrt(0.75f), 0}, 2.25f},
        {"mesh", [&]() -> Collider& { auto& mesh = object.Add<MeshCollider>(); MakePyramid(mesh); return mesh; }, 1.5f, {slope, slope, 0}, 0},
        {"convex mesh", [&]() -> Collider& { auto& mesh = object.Add<MeshCollider>(); MakePyramid(mesh); mesh.SetConvex(true); return mesh; }, 1.5f, {slope, slope, 0}, 0},
    };
    for (Case& each : cases) {
        CAPTURE(each.name);
        Collider& collider = each.add();
        const auto hit = world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 20);
        REQUIRE(hit);
        CHECK(hit->collider == &collider);
        CHECK(Near(hit->point, {3.5f, 2 + each.top, 1}));
        CHECK(Near(hit->normal, each.normal));
        CHECK(hit->distance == doctest::Approx(8 - each.top));
        CHECK(!world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 7.9f - each.top));
        CHECK(!world.queries.Raycast({{3.1f, 2.2f, 1}, {0, 1, 0}}, 20));  // from inside
        CHECK(!world.queries.Raycast({{3, 2.2f, 9}, {0, 0, 1}}, 20));     // away from it

        if (each.probed > 0) {
            const auto cast = world.queries.Cast(Sphere{{3, 10, 1}, 0.25f}, {0, -1, 0}, 20);
            REQUIRE(cast);
            CHECK(cast->distance == doctest::Approx(8 - each.probed).epsilon(0.001));
            CHECK(Near(cast->normal, {0, 1, 0}, 0.01f));
        }
        CHECK(world.queries.TouchesAny(Box{{3.5f, 2 + each.top, 1}, {0.1f, 0.1f, 0.1f}, Quat::Euler(0, 30, 0)}));
        CHECK(!world.queries.TouchesAny(Box{{3.5f, 2.4f + each.top, 1}, {0.1f, 0.1f, 0.1f}, Quat::Euler(0, 30, 0)}));
        collider.Destroy();
        CHECK(!world.queries.Raycast({{3.5f, 10, 1}, {0, -1, 0}}, 20));
    }
}
