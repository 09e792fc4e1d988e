/*
 * Answers ray, sweep and overlap queries in two stages, and passes the steps of the simulation on
 * to it. Each query refreshes the simulation first, then lets Candidates walk the broadphase trees
 * of the wanted layers and filter what it meets by bounds. Meet or FindOverlap then tests each
 * remaining fixture exactly. The trees yield fixtures in no useful order, so results are compared
 * or sorted by distance and id before anything is cut off or returned.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/physics/bullet/Convert.h"
#include "engine/physics/bullet/ShapeQueries.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

namespace {

// Caps the length in Shoot and Sweep, so a caller may pass an infinite length.
constexpr float Farthest = 1e5f;  // m; Bullet's search trees don't like endless rays

/// Calls `visit(Fixture&, const btTransform& place)` for the colliders whose bounds are met.
template <class Visit>
class Candidates final : public btBroadphaseRayCallback {
public:
    // The filter is copied, but its list and its object tree are only referred to, so both have to
    // outlast the walk.
    Candidates(Simulation& simulation, Queries::Filter filter, Visit visit)
        : simulation(simulation), filter(filter), visit(visit) {}

    // Fills in what Bullet's ray test reads from its callback: the inverse of the unit direction,
    // its signs and the length. A way of (3, 0, 4) has length 5 and gives the inverses 5/3,
    // BT_LARGE_FLOAT and 5/4; the large number stands in for a division by zero. `half` grows the
    // bounds in the tree, so that a moving box can be tested as a ray from its centre.
    void Along(const btVector3& from, const btVector3& way, const btVector3& half = {0, 0, 0}) {
        m_lambda_max = way.length();
        for (int axis = 0; axis < 3; ++axis) {
            m_rayDirectionInverse[axis] = way[axis] == 0 ? BT_LARGE_FLOAT : m_lambda_max / way[axis];
            m_signs[axis] = m_rayDirectionInverse[axis] < 0;
        }
        simulation.World().ForEachTree(
            filter.layers, [&](btDbvtBroadphase& tree) { tree.rayTest(from, from + way, *this, -half, half); });
    }
    void In(const btVector3& low, const btVector3& high) {
        simulation.World().ForEachTree(filter.layers, [&](btDbvtBroadphase& tree) { tree.aabbTest(low, high, *this); });
    }

private:
    // A proxy stands for a whole actor, and its bounds enclose all fixtures. One that is visited
    // may therefore be far from the ray or volume, and `visit` has to test it exactly.
    bool process(const btBroadphaseProxy* proxy) override {
        const Actor& actor = Actor::Of(*static_cast<const btCollisionObject*>(proxy->m_clientObject));
        if (actor.trigger && filter.triggers == Triggers::Ignored) return true;
        for (size_t i = 0; i < actor.fixtures.size(); ++i) {
            if (Concerns(*actor.fixtures[i])) visit(*actor.fixtures[i], simulation.PlaceOf(actor, i));
        }
        return true;
    }
    // Asked per fixture, since the tree only leads to the actor and its fixtures can differ in
    // layer and collider.
    bool Concerns(const Fixture& fixture) const {
        if (!filter.layers.Has(fixture.Layer())) return false;
        if (filter.leftOutTree && fixture.collider->Owner().IsUnder(*filter.leftOutTree)) return false;
        return std::find(filter.leftOut.begin(), filter.leftOut.end(), fixture.collider) == filter.leftOut.end();
    }

    Simulation& simulation;
    const Queries::Filter filter;
    Visit visit;
};

/// A volume as Bullet knows it.
class Solid {
public:
    // Bullet's capsule stands along y, and its height counts only the stretch between the centres
    // of its ends. One from (0, 0, 0) to (0, 2, 0) with radius 0.3 gets height 2 and its middle at
    // (0, 1, 0), and is 2.6 m long in all. The bounds are taken last, as they depend on both shape
    // and place.
    explicit Solid(const Volume& volume) {
        if (const auto* sphere = std::get_if<Sphere>(&volume)) {
            shape.emplace<btSphereShape>(sphere->radius);
            place = ToBullet(sphere->center, {});
        } else if (const auto* capsule = std::get_if<Capsule>(&volume)) {
            const Vec3 axis = capsule->to - capsule->from;
            shape.emplace<btCapsuleShape>(capsule->radius, axis.Length());
            place = ToBullet(capsule->from + axis / 2, Quat::FromTo(Vec3::Up(), axis));
        } else if (const auto* box = std::get_if<Box>(&volume)) {
            shape.emplace<btBoxShape>(ToBullet(box->half));
            place = ToBullet(box->center, box->rotation);
        }
        Shape().getAabb(place, low, high);
    }
    const btConvexShape& Shape() const {
        return std::visit([](const auto& each) -> const btConvexShape& { return each; }, shape);
    }

    btTransform place;
    btVector3 low, high;

private:
    // Bullet's sphere has no default constructor, so the variant needs a first value; the
    // constructor replaces it.
    std::variant<btSphereShape, btCapsuleShape, btBoxShape> shape{std::in_place_type<btSphereShape>, 0.0f};
};

struct Found {
    Queries::Hit hit;
    int id;

    // The id settles ties, such as several colliders touched at the start with distance 0. Without
    // it the winner would depend on the order in which the trees are walked.
    bool operator<(const Found& other) const {
        return hit.distance != other.hit.distance ? hit.distance < other.hit.distance : id < other.id;
    }
};

Found MakeFound(const Fixture& fixture, Vec3 point, Vec3 normal, float distance) {
    return {{point, normal, distance, fixture.collider, fixture.actor->body}, fixture.id};
}

struct SweepResult final : btCollisionWorld::ConvexResultCallback {
    // Bullet reports only hits that are no farther than the closest so far, so the last one stored
    // is the nearest. In a convex sweep it gives point and normal in world space, despite their
    // names.
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool) override {
        normal = result.m_hitNormalLocal;
        point = result.m_hitPointLocal;
        return m_closestHitFraction = result.m_hitFraction;
    }
    btVector3 normal, point;
};

// The overlap test has to come first: it yields a hit at distance 0, which the sweep would miss.
// The sweep itself gives a fraction of the way, so a hit at 0.25 of 8 m is 2 m off.
std::optional<Found> Meet(BulletWorld& world, const Solid& solid, const btVector3& way, const Fixture& fixture,
                          const btTransform& place) {
    // Bullet's sweeps don't see what they start in.
    if (const auto overlap = world.GetDispatcher().FindOverlap(solid.Shape(), solid.place, *fixture.shape, place)) {
        return MakeFound(fixture, FromBullet(overlap->point), FromBullet(overlap->normal), 0);
    }
    // Only the origin moves; the volume keeps its rotation along the way.
    btTransform end = solid.place;
    end.getOrigin() += way;
    const btCollisionObjectWrapper other(nullptr, fixture.shape.get(), fixture.actor->object.get(), place, -1, -1);
    SweepResult result;
    btCollisionWorld::objectQuerySingleInternal(&solid.Shape(), solid.place, end, &other, result, 0);
    if (!result.hasHit()) return {};
    return MakeFound(fixture, FromBullet(result.point), FromBullet(result.normal),
                     result.m_closestHitFraction * way.length());
}

std::optional<Found> Meet(const Ray& ray, float length, const Fixture& fixture, const btTransform& place) {
    const auto entry = Enter(ray, length, *fixture.shape, place);
    if (!entry) return {};
    return MakeFound(fixture, ray.At(entry->distance), entry->normal, entry->distance);
}

/// `visit(const Found&)` for each collider that a ray enters.
template <class Visit>
void Shoot(Simulation& simulation, const Ray& ray, float length, Queries::Filter filter, Visit visit) {
    simulation.Refresh();
    const Ray straight{ray.origin, ray.direction.Normalized()};
    const float way = Min(length, Farthest);
    // A ray without length or direction meets nothing.
    if (way <= 0 || straight.direction.SquaredLength() == 0) return;
    Candidates candidates(simulation, filter, [&](Fixture& fixture, const btTransform& place) {
        if (const auto found = Meet(straight, way, fixture, place)) visit(*found);
    });
    candidates.Along(ToBullet(ray.origin), ToBullet(straight.direction * way));
}

/// The same for a moving volume.
template <class Visit>
void Sweep(Simulation& simulation, const Volume& volume, Vec3 direction, float length, Queries::Filter filter,
           Visit visit) {
    simulation.Refresh();
    const Solid solid(volume);
    // Unlike in Shoot, a length of 0 or less does not end the query: it becomes 0, and what the
    // volume touches where it stands is still found.
    const btVector3 way = ToBullet(direction.Normalized() * Clamp(length, 0.0f, Farthest));
    Candidates candidates(simulation, filter, [&](Fixture& fixture, const btTransform& place) {
        if (const auto found = Meet(simulation.World(), solid, way, fixture, place)) visit(*found);
    });
    // The bounds travel as a ray from their centre, with half their size added to whatever they
    // might meet.
    candidates.Along((solid.low + solid.high) / 2, way, (solid.high - solid.low) / 2);
}

/// `visit(const Fixture&)` for each collider that a volume touches, until it returns false.
template <class Visit>
void Search(Simulation& simulation, const Volume& volume, Queries::Filter filter, Visit visit) {
    simulation.Refresh();
    const Solid solid(volume);
    // The walk through the tree is not broken off. Once `visit` has returned false, the remaining
    // candidates just skip the costly overlap test.
    bool goesOn = true;
    Candidates candidates(simulation, filter, [&](Fixture& fixture, const btTransform& place) {
        if (goesOn &&
            simulation.World().GetDispatcher().FindOverlap(solid.Shape(), solid.place, *fixture.shape, place)) {
            goesOn = visit(fixture);
        }
    });
    candidates.In(solid.low, solid.high);
}

void KeepNearest(std::optional<Found>& nearest, const Found& found) {
    if (!nearest || found < *nearest) nearest = found;
}
std::optional<Queries::Hit> HitOf(const std::optional<Found>& found) {
    return found ? std::optional(found->hit) : std::nullopt;
}

/// `search` gets what is to be called with everything that it finds.
template <class Search>
std::optional<Queries::Hit> Nearest(Search search) {
    std::optional<Found> nearest;
    search([&](const Found& found) { KeepNearest(nearest, found); });
    return HitOf(nearest);
}

// Everything is collected and sorted before the cut, because a nearer hit may turn up after
// `atMost` others. A negative `atMost` becomes a huge size_t and so sets no limit.
template <class Search>
std::vector<Queries::Hit> All(int atMost, Search search) {
    std::vector<Found> all;
    search([&](const Found& found) { all.push_back(found); });
    std::sort(all.begin(), all.end());
    std::vector<Queries::Hit> hits;
    for (size_t i = 0; i < all.size() && hits.size() < static_cast<size_t>(atMost); ++i) hits.push_back(all[i].hit);
    return hits;
}

}  // namespace

Physics::Physics(const PhysicsSettings& settings) : simulation(std::make_unique<Simulation>(settings)) {}
// Defined here, where Simulation is a complete type, as unique_ptr needs that to delete it.
Physics::~Physics() = default;

std::optional<Queries::Hit> Physics::Raycast(const Ray& ray, float length, Filter filter) const {
    return Nearest([&](auto visit) { Shoot(*simulation, ray, length, filter, visit); });
}

// Walks the trees once, with one box around all rays, and tests each candidate against each ray.
// Two rays 5 m along z from x = 0 and x = 0.2 share a box 0.2 m wide; rays far apart would share a
// large one and test many colliders in vain. Result i belongs to ray i, and is empty if that ray
// hit nothing.
std::vector<std::optional<Queries::Hit>> Physics::RaycastEach(std::span<const Ray> rays, float length,
                                                              Filter filter) const {
    if (rays.empty()) return {};
    // This does not go through Shoot, so it has to refresh by itself.
    simulation->Refresh();
    Bounds around{rays[0].origin, {}};
    for (const Ray& ray : rays) around = around.Including({ray.origin, {}}).Including({ray.At(length), {}});
    std::vector<std::optional<Found>> nearest(rays.size());
    Candidates candidates(*simulation, filter, [&](Fixture& fixture, const btTransform& place) {
        for (size_t i = 0; i < rays.size(); ++i) {
            if (const auto found = Meet(rays[i], length, fixture, place)) KeepNearest(nearest[i], *found);
        }
    });
    candidates.In(ToBullet(around.Low()), ToBullet(around.High()));
    std::vector<std::optional<Hit>> hits;
    for (const auto& each : nearest) hits.push_back(HitOf(each));
    return hits;
}

std::vector<Queries::Hit> Physics::RaycastAll(const Ray& ray, float length, Filter filter, int atMost) const {
    return All(atMost, [&](auto visit) { Shoot(*simulation, ray, length, filter, visit); });
}

std::optional<Queries::Hit> Physics::Cast(const Volume& volume, Vec3 direction, float length, Filter filter) const {
    return Nearest([&](auto visit) { Sweep(*simulation, volume, direction, length, filter, visit); });
}

std::vector<Queries::Hit> Physics::CastAll(const Volume& volume, Vec3 direction, float length, Filter filter,
                                           int atMost) const {
    return All(atMost, [&](auto visit) { Sweep(*simulation, volume, direction, length, filter, visit); });
}

std::vector<Collider*> Physics::Overlap(const Volume& volume, Filter filter, int atMost) const {
    std::vector<const Fixture*> found;
    Search(*simulation, volume, filter, [&](const Fixture& each) {
        found.push_back(&each);
        return true;
    });
    // Sorted by id before the cut, so that the same colliders remain whatever order the trees gave
    // them in.
    std::sort(found.begin(), found.end(), [](auto* a, auto* b) { return a->id < b->id; });
    std::vector<Collider*> colliders;
    for (size_t i = 0; i < found.size() && colliders.size() < static_cast<size_t>(atMost); ++i) {
        colliders.push_back(found[i]->collider);
    }
    return colliders;
}

bool Physics::TouchesAny(const Volume& volume, Filter filter) const {
    bool touches = false;
    // The assignment yields true and its negation false, which ends the search at the first touch.
    Search(*simulation, volume, filter, [&](const Fixture&) { return !(touches = true); });
    return touches;
}

Vec3 Physics::Gravity() const { return simulation->Gravity(); }

void Physics::Solve() { simulation->Step(); }
void Physics::Deliver() { simulation->Deliver(); }
void Physics::WorldEmptied() { simulation->Restart(); }
uint64_t Physics::Hash(uint64_t hash) const { return simulation->Hash(hash); }

}  // namespace engine
