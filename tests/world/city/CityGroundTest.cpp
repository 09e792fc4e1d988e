#include <doctest/doctest.h>

#include "engine/math/Scalar.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Stage.h"
#include "npc/camp/CampHelper.h"
#include "tests/world/city/SolidCity.h"
#include "world/city/CityLayout.h"
#include "world/city/CityRoads.h"
#include "world/jumper/SimpleJumper.h"
#include "world/metro/MetroStation.h"
#include "world/pdo/PseudoDynamicObject.h"
#include "world/pickups/PickupSpawner.h"
#include "world/secretplaces/SecretPlaceObject.h"
#include "world/water/WaterHelper.h"

using namespace Vontra;
using namespace Vontra::Zan::Mission::Camp;
using namespace Vontra::Zan::Mission::Metro;
using namespace Vontra::Zan::Mission::SecretPlaces;

TEST_CASE("nobody falls through the city, and cars and walkers have room on their ways") {
    SolidCity city;
    int holes = 0;
    constexpr float Step = 1.3f;  // m
    for (float x = -498; x < 498; x += Step) {
        for (float z = -498; z < 498; z += Step) {
            if (city.physics.Raycast({{x, 200, z}, -Vec3::Up()}, 250, city.ground)) continue;
            if (++holes < 20) MESSAGE("a hole at ", x, " ", z);
        }
    }
    for (const StreetPiece& piece : city.plan->Layout().pieces) {  // nor is there a crack along the Drain's walls
        if (piece.street->record.kind != StreetType::drain || !piece.IsLevel()) continue;
        for (float at = piece.from + 5; at < piece.to - 5; at += 5) {
            const Vec3 middle = piece.street->At(at), ahead = (piece.street->At(at + 1) - middle).Normalized();
            const Vec3 aside = Cross(Vec3::Up(), ahead);
            for (float away = -0.05f; away < 0.1f; away += 0.005f) {
                for (const float side : {-1.0f, 1.0f}) {
                    const Vec3 edge = middle + aside * (side * (piece.street->kind.width / 2 + away));
                    if (city.physics.Raycast({edge + Vec3::Up(), -Vec3::Up()}, 1.2f, city.ground)) continue;
                    if (++holes < 20) MESSAGE("a crack at ", edge.x, " ", edge.z);
                }
            }
        }
    }
    for (const Vec3 out : {Vec3::Forward(), -Vec3::Forward(), Vec3::Right(), -Vec3::Right()}) {  // nor a gap at its end
        const auto heightAt = [&](Vec3 at) {
            const auto hit = city.physics.Raycast({{at.x, 200, at.z}, -Vec3::Up()}, 250, city.ground);
            return hit ? hit->point.y : -100;
        };
        for (float at = -495; at < 495; at += 3) {
            const Ray ahead{Cross(Vec3::Up(), out) * at + Vec3::Up() * 100, out};
            const auto end = city.physics.Raycast(ahead, 600, LayerMask{LayerMask::Invisible});
            REQUIRE(end);
            const float there = heightAt(end->point - out * 0.3f), before = heightAt(end->point - out * 3);
            constexpr float OnRock = 20;  // m, where he can go round whatever stands on it
            if (there > before - 1 || there > OnRock) continue;
            if (++holes < 20) MESSAGE("a gap at ", end->point.x, " ", end->point.z);
        }
    }
    CHECK(holes == 0);

    int blocked = 0;
    const std::vector<RoadPoint> roads = CarRoads(*city.plan);
    const auto check = [&](Vec3 place, Quat rotation) {
        const Box car{place + Vec3(0, 1.1f, 0), {0.85f, 0.5f, 1.9f}, rotation};
        for (const Collider* each : city.physics.Overlap(car, {city.obstacles, Triggers::Ignored}, 1)) {
            if (++blocked < 40) MESSAGE(each->Owner().Path(), " stands at ", place.x, " ", place.z);
        }
    };
    for (const RoadPoint& point : roads) {
        check(point.Point, point.Rotation);
        for (const int next : point.LinkedPointIndexes) {
            const Vec3 way = roads[next].Point - point.Point;
            const bool isLane = !point.Parking && !roads[next].Parking &&
                                Dot(point.Rotation * Vec3::Forward(), way.Normalized()) > 0.97f;
            for (float at = 3; isLane && at < way.Length(); at += 3)
                check(point.Point + way.Normalized() * at, point.Rotation);
        }
    }
    CHECK(blocked == 0);

    int narrow = 0;
    const std::vector<RoadPoint> pavements = WalkerRoads(*city.plan);
    for (const RoadPoint& from : pavements) {
        for (const int next : from.LinkedPointIndexes) {
            constexpr float Radius = 0.35f, Low = 0.8f, High = 1.4f;  // m; he steps over what is lower
            const Vec3 way = pavements[next].Point - from.Point;
            const Capsule person{from.Point + Vec3::Up() * Low, from.Point + Vec3::Up() * High, Radius};
            const auto hit =
                city.physics.Cast(person, way.Normalized(), way.Length(), {city.obstacles, Triggers::Ignored});
            if (hit && ++narrow < 40) {
                MESSAGE(hit->collider->Owner().Path(), " stands in the way of walkers at ", hit->point.x, " ",
                        hit->point.z);
            }
        }
    }
    CHECK(narrow == 0);
}

TEST_CASE("ramps run smoothly into the bed of the Drain") {
    SolidCity city;
    int feet = 0;
    for (const StreetPiece& piece : city.plan->Layout().pieces) {
        if (!piece.street->IsOnFoot() || piece.IsLevel() || piece.start > -1) continue;
        ++feet;
        constexpr float Step = 0.1f, Around = 4;  // m
        const auto heightAt = [&](float at) {
            const auto hit = city.physics.Raycast({piece.street->At(at) + Vec3::Up(), -Vec3::Up()}, 3, city.ground);
            return hit ? hit->point.y : 100;
        };
        for (float at = piece.from - Around; at < piece.from + Around; at += Step) {
            CAPTURE(at);
            CHECK(std::fabs(heightAt(at + Step) - heightAt(at)) < 0.05f);
        }
    }
    CHECK(feet > 0);
}

TEST_CASE("whoever races into rock is stopped by it") {
    SolidCity city;
    const CityLayout& layout = city.plan->Layout();
    std::vector<const Object*> racers;
    const auto race = [&](Vec2 from, Vec2 way) {
        const Vec3 ahead = OnGround(way);
        const auto ground = city.physics.Raycast({OnGround(from, 20), -Vec3::Up()}, 30, city.ground);
        if (!ground || layout.rock.Contains(from)) return;
        const Vec3 start = ground->point + Vec3::Up();
        const bool isBelowRock = city.physics.Raycast({start + Vec3(0, 3, 0), ahead}, 8, city.ground).has_value();
        const Box room{start, {1.2f, 0.6f, 1.2f}};
        const bool isFree = city.physics.Overlap(room, {city.obstacles, Triggers::Ignored}, 1).empty();
        if (start.y < 0 || !isBelowRock || !isFree) return;
        Object& racer = city.world.GetScenes().Active().Create("Racer");
        racer.Pose().SetPosition(start);
        racer.Pose().SetRotation(Quat::Look(ahead));
        racer.Add<BoxCollider>().SetSize({0.6f, 1, 2});
        racer.Add<Body>().SetVelocity(ahead * 45);  // m/s
        racers.push_back(&racer);
    };
    for (const Outline& outline : layout.rock.Outlines()) {
        for (size_t i = 0; i < outline.size(); ++i) {
            const Vec2 corner = outline[i], side = outline[(i + 1) % outline.size()] - corner,
                       along = side.Normalized();
            for (const float aside : {-0.8f, 0.8f}) {
                const Vec2 way = (Vec2(-along.y, along.x) + along * aside).Normalized();
                for (float at = 1; at < side.Length(); at += 2) race(corner + along * at - way * 6, way);
            }
        }
    }
    for (int i = 0; i < 30; ++i) city.world.RunFrame(Time::Step);
    CHECK(racers.size() > 500);
    const Polygons inside = layout.rock.Wider(-0.5f);
    for (const Object* racer : racers) {
        const Vec3 end = racer->Pose().Position();
        CAPTURE(end.x);
        CAPTURE(end.z);
        CHECK_FALSE(inside.Contains(FromAbove(end)));
    }
}

TEST_CASE("nobody's way leads over a jump pad") {
    SolidCity city;
    const std::vector<RoadPoint> points = WalkerRoads(*city.plan);
    int pads = 0;
    for (const Object* root : city.world.GetScenes().Active().Roots()) {
        ForEachComponent<SimpleJumper>(*root, Inactive::Included, [&](const SimpleJumper& jumper) {
            const Vec3 pad = jumper.Owner().Pose().Position();
            CAPTURE(pad.x);
            CAPTURE(pad.z);
            float nearest = 1000;
            for (const RoadPoint& from : points) {
                for (const int to : from.LinkedPointIndexes) {
                    const Vec3 way = points[to].Point - from.Point;
                    const float share = Clamp01(Dot(pad - from.Point, way) / way.SquaredLength());
                    nearest = std::min(nearest, Distance(pad, from.Point + way * share));
                }
            }
            CHECK(nearest > 2);
            ++pads;
        });
    }
    CHECK(pads > 5);
}

TEST_CASE("quests, camps, bosses and the places where he wakes up can be walked to, and no metro ends below ground") {
    SolidCity city;
    for (int i = 0; i < 3000; ++i) city.world.RunFrame(Time::Step);  // until the ways of all scenes are there
    const NavMesh& ways = *city.world.Get<Navigation>().Mesh();
    const auto onGround = [&](Vec2 at) {
        const auto hit = city.physics.Raycast({{at.x, 14, at.y}, -Vec3::Up()}, 30, city.ground);
        return hit ? hit->point : OnGround(at);
    };
    const Vec3 home = onGround(city.plan->places.Find("Home")->at);
    const auto check = [&](const std::string& name, Vec2 at, float near) {
        const std::vector<Vec3> way = ways.FindPath(home, onGround(at));
        CAPTURE(name);
        CAPTURE(at.x);
        CAPTURE(at.y);
        CHECK((!way.empty() && Distance(FromAbove(way.back()), at) < near));
    };
    for (const auto& [name, starts] : city.plan->quests) {
        for (const Vec2 each : starts) check(name, each, 2);
    }
    for (const auto& [name, camp] : city.plan->camps) check(name, camp.at, 5);
    for (const auto& [name, arena] : city.plan->arenas) check(name, arena.at, 5);
    for (const auto& [name, place] : city.plan->places) check(name, place.at, 2);
    for (const auto& [name, station] : city.plan->metro) {
        CAPTURE(name);
        CHECK(std::fabs(onGround(station.at + FromAbove(DirectionOf(station.heading)) * 6).y - station.height) < 0.3f);
    }
}

TEST_CASE("what he can take, open or enter, and who waits for him, stands on the ground and in nothing else") {
    SolidCity city;
    const auto check = [&](const std::string& what, Vec3 at, const Object* own = nullptr) {
        Queries::Filter footing(city.obstacles, Triggers::Ignored), solid(city.standing, Triggers::Ignored);
        if (own) footing = footing.Except(*own), solid = solid.Except(*own);
        const float highest = own ? 0.1f : 0.35f;  // m: pickups lie a little above the ground
        const Capsule person{at + Vec3(0, 0.8f, 0), at + Vec3(0, 1.4f, 0), 0.3f};
        const auto hits = city.physics.Overlap(person, solid, 1);
        INFO(what << " at " << at.x << " " << at.y << " " << at.z);
        INFO((hits.empty() ? "" : hits.front()->Owner().Path()));
        CHECK(city.physics.Raycast({at + Vec3(0, 0.5f, 0), -Vec3::Up()}, 0.5f + highest, footing));
        CHECK(hits.empty());
    };
    const std::vector<PickupSpawner*> pickups = city.All<PickupSpawner>();
    CHECK(pickups.size() > 90);
    for (const PickupSpawner* each : pickups) check(each->PickupName, each->Owner().Pose().Position());
    for (const PseudoDynamicObject* each : city.All<PseudoDynamicObject>()) {
        if (each->GetPDOType() == PDOType::Lootable) check("chest", each->Owner().Pose().Position(), &each->Owner());
    }
    for (const MetroStation* each : city.All<MetroStation>()) {
        check("way into the metro", each->EnterPoint().Position());
        check("way out of the metro", each->ExitPoint().Position());
    }
    for (const RoadPoint& each : WalkerRoads(*city.plan)) {
        const Capsule person{each.Point + Vec3(0, 0.8f, 0), each.Point + Vec3(0, 1.4f, 0), 0.1f};
        const auto hits = city.physics.Overlap(person, {city.obstacles, Triggers::Ignored}, 1);
        INFO("somebody at " << each.Point.x << " " << each.Point.z);
        INFO((hits.empty() ? "" : hits.front()->Owner().Path()));
        CHECK(hits.empty());
    }
    for (const CampHelper* helper : city.All<CampHelper>()) {
        for (const CampObject& camp : helper->Camps()) {
            for (const Ref<Object>& place : camp.NPCPlaces) check(camp.CampName, place->Pose().Position());
        }
    }
}

TEST_CASE("nothing large stands in anything else") {
    SolidCity city;
    for (const SecretPlaceObject* each : city.All<SecretPlaceObject>()) {
        const Transform& pose = each->Owner().Pose();
        city.world.GetTemplates()
            .Get("Secret/" + each->GetSecretPlaceName())
            .Copy(each->Owner().GetScene(), pose.Position(), pose.Rotation());
    }
    int count = 0;
    for (const BoxCollider* each : city.All<BoxCollider>()) {
        constexpr float Inside = 1;  // m: walls may touch
        const Object& owner = each->Owner();
        const Vec3 half = each->Size() / 2 - Vec3(Inside, 0.2f, Inside);
        if (each->IsTrigger() || !city.standing.Has(owner.Layer()) || half.x < 0.1f || half.y < 0.1f || half.z < 0.1f)
            continue;
        ++count;
        const Box inside{owner.Pose().ToWorld().Point(each->Center()), half, owner.Pose().Rotation()};
        const Queries::Filter others(city.standing, Triggers::Ignored);
        for (const Collider* other : city.physics.Overlap(inside, others.Except(owner), Queries::ManyHits)) {
            if (other->Owner().Name() == "neonArch") continue;  // reaches from house to house
            const Vec3 at = owner.Pose().Position();
            INFO(owner.Path() << " at " << at.x << " " << at.y << " " << at.z);
            FAIL_CHECK(other->Owner().Path());
        }
    }
    CHECK(count > 500);
}

TEST_CASE("what is slim and no taller than a sunshade gives way to cars, unless it has roots or is bolted down") {
    SolidCity city;
    const std::set<std::string> holding{"busStop", "orangeTree", "CashMachine(Clone)", "Treadmill(Clone)",
                                        "WalkerLights(Clone)"};
    std::set<std::string> stubborn;
    for (const BoxCollider* each : city.All<BoxCollider>()) {
        constexpr float Tallest = 2.5f, Widest = 2.8f;  // m
        const Vec3 size = each->Size();
        if (each->Owner().Layer() != 3 || size.y > Tallest || Max(size.x, size.z) > Widest) continue;
        if (holding.contains(each->Owner().Name())) continue;
        if (!FindComponentAbove<PseudoDynamicObject>(each->Owner())) stubborn.insert(each->Owner().Path());
    }
    for (const std::string& path : stubborn) FAIL_CHECK(path);
}

TEST_CASE("whatever is drawn larger than a man is solid, but for leaves") {
    SolidCity city;
    city.world.RunFrame(Time::Step);
    const Queries::Filter solid(city.obstacles | LayerMask{5}, Triggers::Ignored);  // and of Shallows
    for (const ModelInstance* each : city.world.Get<Graphics>().GetStage().ModelsIn(nullptr)) {
        const Model& model = each->GetModel();
        for (const Part& part : model.parts) {
            constexpr float Narrow = 0.5f, Headroom = 1, Edge = 498, Sea = -0.5f;  // m
            const bool isLeaf = model.paints[part.paint].letter == 'V';
            if (isLeaf || Min(part.half.x, Min(part.half.y, part.half.z)) < Narrow) continue;
            const Vec2 shift = part.shape == Part::Shape::Wall ? Vec2() : part.shift * 0.75f;
            const Vec3 inside = (each->Place() * part.place).Point({shift.x, part.half.y / 2, shift.y});
            if (std::fabs(inside.x) > Edge || std::fabs(inside.z) > Edge) continue;
            const float below = part.half.y * 1.5f + Headroom;
            const bool isAfloat = inside.y > Sea && inside.y - below < Sea;
            const bool isHigh = !isAfloat && !city.physics.Raycast({inside, -Vec3::Up()}, below, solid);
            INFO(model.name << " at " << inside.x << " " << inside.y << " " << inside.z);
            CHECK((isHigh || !city.physics.Overlap(Sphere{inside, 0.1f}, solid, 1).empty()));
        }
    }
}

namespace {

/// How far a part, drawn so much wider, reaches above a place; nothing where it doesn't lie below it or round it.
std::optional<float> HeightAbove(Vec3 at, const Part& part, const Matrix& place, float wider) {
    const bool isWall = part.shape == Part::Shape::Wall;
    const Vec2 top = isWall ? Vec2(1, 1) : part.top, shift = isWall ? Vec2() : part.shift;
    const Matrix toLocal = place.Inverse();
    const Vec3 from = toLocal.Point(at), up = toLocal.Direction(Vec3::Up());
    float low = -1000, high = 1000;  // m from there, of what lies within all of its sides
    const auto cut = [&](Vec3 outwards, float reach) {
        const float climb = Dot(outwards, up), room = reach - Dot(outwards, from);
        if (std::fabs(climb) > 1e-5f) {
            climb > 0 ? high = Min(high, room / climb) : low = Max(low, room / climb);
        } else if (room < 0) {
            high = -1000;
        }
    };
    cut({0, 1, 0}, part.half.y);
    cut({0, -1, 0}, part.half.y);
    const int sides = part.shape == Part::Shape::Cylinder || part.shape == Part::Shape::Ball ? 16 : 4;
    for (int i = 0; i < sides; ++i) {
        const float turn = 2 * Pi * static_cast<float>(i) / static_cast<float>(sides);
        const Vec2 out(std::cos(turn), std::sin(turn)), side(out.x / part.half.x, out.y / part.half.z);
        const float leans = ((top.x - 1) * out.x * out.x + (top.y - 1) * out.y * out.y + Dot(side, shift)) / 2;
        cut({side.x, part.half.y > 0 ? -leans / part.half.y : 0, side.y}, 1 + leans + wider * side.Length());
    }
    constexpr float Foot = 0.05f;  // m
    if (high < low || low > Foot) return {};
    return high;
}

}  // namespace

TEST_CASE("on roofs and ledges he stands on what he sees, neither in it nor in the air, and gets down again") {
    SolidCity city;
    city.world.RunFrame(Time::Step);
    constexpr float Edge = 498, Step = 2.1f;                 // m
    constexpr float Shoe = 0.08f, Knee = 0.5f, Lip = 0.25f;  // m
    constexpr float WideFloor = 3, WideRoof = 4, Hill = 11, Sky = 200;  // m
    constexpr int Count = static_cast<int>(2 * Edge / Step);
    struct Place {
        std::optional<Queries::Hit> solid;
        float inside = 0, inAir = 1000;  ///< m, below and above what is drawn there
        std::string what;
    };
    std::vector<Place> places(Count * Count);
    const auto at = [&](int i) { return (static_cast<float>(i) + 0.5f) * Step - Edge; };
    const auto index = [&](float place) { return Clamp(static_cast<int>((place + Edge) / Step), 0, Count - 1); };
    for (int i = 0; i < Count * Count; ++i) {
        const Ray down{{at(i % Count), Sky, at(i / Count)}, -Vec3::Up()};
        const auto hit = city.physics.Raycast(down, 250, {city.ground | LayerMask{5}, Triggers::Ignored});
        if (hit && hit->normal.y > 0.99f) places[i].solid = hit;
    }
    for (const ModelInstance* each : city.world.Get<Graphics>().GetStage().ModelsIn(nullptr)) {
        const Model& model = each->GetModel();
        for (const Part& part : model.parts) {
            if (model.paints[part.paint].letter == 'V') continue;
            const Matrix place = each->JointPlace(part.joint) * part.place;
            const Bounds bounds = Bounds{{}, part.Reach() + Vec3(Lip, 0, Lip)}.Moved(place);
            const bool isWide = Min(bounds.half.x, bounds.half.z) > WideFloor / 2;
            for (int z = index(bounds.Low().z); z <= index(bounds.High().z); ++z) {
                for (int x = index(bounds.Low().x); x <= index(bounds.High().x); ++x) {
                    Place& here = places[z * Count + x];
                    if (!here.solid) continue;
                    const Vec3 foot = here.solid->point;
                    if (part.shape == Part::Shape::Water) {
                        if (place.origin.y > foot.y) here.solid = {};  // he wades
                        continue;
                    }
                    if (const auto top = HeightAbove(foot, part, place, Lip)) here.inAir = Min(here.inAir, -*top);
                    const auto top = HeightAbove(foot, part, place, -Lip - part.rounding);
                    if (!isWide || !top || *top > Knee || *top < here.inside) continue;
                    here.inside = *top;
                    here.what = model.name;
                }
            }
        }
    }
    for (const Place& each : places) {
        if (!each.solid) continue;
        const Object& owner = each.solid->collider->Owner();
        const Vec3 size = each.solid->collider->WorldBounds().half * 2, foot = each.solid->point;
        const bool isRim = owner.Layer() != 0 && foot.y > Hill;  // which is plainer than it looks
        const bool isRoof = !isRim && (Min(size.x, size.z) > WideRoof || owner.Name() == "house");
        INFO(owner.Path() << " " << each.what << " at " << foot.x << " " << foot.y << " " << foot.z);
        CHECK(each.inside < Shoe);
        CHECK((!isRoof || each.inAir < Shoe));
    }

    constexpr float Jump = 1.2f;  // m
    const auto heightOf = [&](int i) { return places[i].solid ? places[i].solid->point.y : -100; };
    std::vector<int> ways;  // back from the ground
    std::vector<bool> leadsDown(places.size());
    const auto reach = [&](int i) {
        if (leadsDown[i]) return;
        leadsDown[i] = true;
        ways.push_back(i);
    };
    for (int i = 0; i < Count * Count; ++i) {
        const Object* const owner = places[i].solid ? &places[i].solid->collider->Owner() : nullptr;
        if (!owner || owner->Layer() != 0 || owner->Name() == "house") reach(i);  // between houses there are alleys
    }
    while (!ways.empty()) {
        const int to = ways.back();
        ways.pop_back();
        for (const int step : {-1, 1, -Count, Count}) {
            const int from = Clamp(to + step, 0, Count * Count - 1);
            if (heightOf(to) - heightOf(from) < Jump) reach(from);
        }
    }
    for (int i = 0; i < Count * Count; ++i) {
        INFO("a pit at " << at(i % Count) << " " << heightOf(i) << " " << at(i / Count));
        CHECK(leadsDown[i]);
    }
}

TEST_CASE("the lamps of tunnels hang from a ceiling") {
    SolidCity city;
    city.world.RunFrame(Time::Step);
    int lamps = 0;
    for (const ModelInstance* each : city.world.Get<Graphics>().GetStage().ModelsIn(nullptr)) {
        if (each->GetModel().name != "tunnelLamp") continue;
        const Vec3 lamp = each->Place().Point({0, each->GetModel().bounds.Low().y, 0});
        INFO(lamp.x << " " << lamp.y << " " << lamp.z);
        CHECK(city.physics.Raycast({lamp, Vec3::Up()}, each->GetModel().bounds.half.y * 2 + 0.5f, city.ground));
        ++lamps;
    }
    CHECK(lamps > 5);
}

TEST_CASE("what hangs across a street is held by a house at both ends") {
    SolidCity city;
    city.world.RunFrame(Time::Step);
    int count = 0;
    for (const ModelInstance* each : city.world.Get<Graphics>().GetStage().ModelsIn(nullptr)) {
        const Model& model = each->GetModel();
        if (model.name != "clothesline" && model.name != "lanterns") continue;
        ++count;
        const Part& wire = model.parts[0];
        for (const float side : {-1.0f, 1.0f}) {
            const Vec3 end = (each->Place() * wire.place).Point({wire.half.x * side, 0, 0});
            INFO(model.name << " at " << end.x << " " << end.y << " " << end.z);
            CHECK_FALSE(city.physics.Overlap(Sphere{end, 0.1f}, {LayerMask{0}, Triggers::Ignored}, 1).empty());
        }
    }
    CHECK(count > 0);
}

TEST_CASE("whoever keeps to the right on a pavement has ground below him, and no rock before him") {
    SolidCity city;
    const std::vector<RoadPoint> points = WalkerRoads(*city.plan);
    const Queries::Filter ground(LayerMask{1}, Triggers::Ignored);
    for (const RoadPoint& from : points) {
        for (const int next : from.LinkedPointIndexes) {
            constexpr float Lane = 0.9f, Step = 0.5f, Reach = 2;  // m
            const Vec3 way = (points[next].Point - from.Point).Flat(), ahead = way.Normalized();
            Vec3 place = from.Point + Cross(Vec3::Up(), ahead) * Lane;
            for (float at = 0; at < way.Length(); at += Step, place += ahead * Step) {
                const Sphere foot{place + Vec3::Up(), 0.1f};
                const auto footing = city.physics.Cast(foot, -Vec3::Up(), Reach, ground);
                const Sphere chest{place + Vec3::Up() * 1.2f, 0.2f};
                INFO(place.x << " " << place.y << " " << place.z);
                CHECK(footing);
                CHECK(city.physics.Overlap(chest, ground, 1).empty());
                if (footing) place.y = footing->point.y;
            }
        }
    }
}

TEST_CASE("in the pool of a villa he stands up to his chest, and wades out on each side") {
    SolidCity city;
    int count = 0;
    for (const Object* root : city.world.GetScenes().Find("EliteSubScene")->Roots()) {
        ForEachComponent<WaterHelper>(*root, Inactive::Included, [&](const WaterHelper& pool) {
            ++count;
            constexpr float BelowWater = 0.17f, Deepest = 1.2f, Step = 0.2f, Steepest = 1;  // m; m up for each m
            const Transform& pose = pool.Owner().Pose();
            const auto depthAt = [&](Vec3 place) {
                const auto floor = city.physics.Raycast({place + Vec3(0, 2, 0), -Vec3::Up()}, 5, city.ground);
                return floor ? pose.Position().y + BelowWater - floor->point.y : 100;
            };
            const Vec3 middle = pose.Position();
            INFO(middle.x << " " << middle.y << " " << middle.z);
            CHECK(depthAt(middle) == doctest::Approx(Deepest).epsilon(0.02));
            CHECK(pool.GetBoxes().front().Contains(middle - Vec3(0, Deepest - BelowWater - 0.01f, 0)));
            for (const Vec3 side : {pose.Right(), -pose.Right(), pose.Forward(), -pose.Forward()}) {
                float depth = Deepest;
                for (Vec3 place = middle; depth > 0.1f && Distance(place, middle) < 9; place += side * Step) {
                    const float next = depthAt(place);
                    CHECK(std::fabs(depth - next) < Step * Steepest);
                    depth = next;
                }
                CHECK(depth < 0.1f);
            }
        });
    }
    CHECK(count > 0);
}
