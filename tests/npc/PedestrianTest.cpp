#include <doctest/doctest.h>

#include <map>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "npc/NPCInfo.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "npc/pedestrians/PedestrianController.h"
#include "player/manager/IPlayerManager.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/player/Mission.h"
#include "world/roads/IRoadManager.h"

using namespace Vontra;

namespace {

struct Pavement : Mission {
    IPedestrianManager& pedestrians = Bean<IPedestrianManager>();
    INPCManager& people = Bean<INPCManager>();

    std::map<int, Vec3> Places() {
        std::vector<NPCTarget> all;
        pedestrians.FillNPCTargetsList(all);
        std::map<int, Vec3> places;
        for (const NPCTarget& each : all) places[each.ID] = each.Transform->Pose().Position();
        return places;
    }
};

/// Someone goes for a walk over level ground.
struct Stroll : PhysicsWorld {
    struct Path : IRoadManager {
        std::vector<RoadPoint> points{2};
        const RoadPoint& GetRoadPoint(int index, RoadMapType) const override { return points[index]; }
        int GetCountRoadPoints(RoadMapType) const override { return 2; }
    } path;
    BoxCollider& ground = AddBox({0, -0.5f, 0}, {100, 1, 100});
    Object& body = Add({});
    const NPCInfo info;
    PedestrianController walker{
        {path, queries, world.GetTime(), world.GetRandom(), LayerMask{1, 3}, LayerMask{3}, {}, LayerMask{3}},
        body,
        body.Add<Animator>(),
        info,
        {}};

    Stroll() {
        ground.Owner().SetLayer(1);
        walker.MoveSpeed = 2;
    }
    template <class Look>
    void Walk(float seconds, Look look) {
        for (int i = 0; i < RoundToInt(seconds / Time::Step); ++i) {
            Step();
            walker.UpdateProcess();
            look();
        }
    }
};

}  // namespace

TEST_CASE_FIXTURE(Stroll, "a walker goes from point to point, and walks round what stands in his way") {
    path.points[0].Point = {0, 0, 20};
    path.points[0].LinkedPointIndexes = {1};
    path.points[1].Point = {10, 0, 20};
    AddBox({0, 0.45f, 1}, {0.1f, 0.9f, 3}).Owner().SetLayer(3);  // a railing, against which others have pushed him
    walker.SetNextRoadPoint(&path.points[0]);
    float nearest = 100, highest = 0;  // m, to what stands at z 12, and over the ground
    const auto look = [&] {
        nearest = Min(nearest, Distance(body.Pose().Position(), {0, 0, 12}));
        highest = Max(highest, body.Pose().Position().y);
    };
    Walk(3, look);
    CHECK(body.Pose().Position().z > 3);
    float width = 1;
    SUBCASE("a crate") {}
    SUBCASE("a wall") { width = 5; }
    AddBox({0, 1, 12}, {width, 2, 1}).Owner().SetLayer(3);
    Walk(40, look);
    CHECK(nearest > 0.6f);
    CHECK(highest < 0.1f);
    CHECK(Distance(body.Pose().Position(), path.points[1].Point) < 1.5f);
}

TEST_CASE_FIXTURE(Stroll, "whom others have pushed aside before a bridge crosses it on its boards, not beside them") {
    constexpr float From = 5, To = 21, Half = 1.2f;  // m
    ground.SetEnabled(false);
    AddBox({0, -0.5f, From - 10}, {20, 1, 20}).Owner().SetLayer(1);
    AddBox({0, -0.5f, (From + To) / 2}, {Half * 2, 1, To - From}).Owner().SetLayer(1);
    AddBox({0, -0.5f, To + 10}, {20, 1, 20}).Owner().SetLayer(1);
    path.points[0].Point = {0, 0, 1};
    path.points[0].LinkedPointIndexes = {1};
    path.points[1].Point = {0, 0, 23};
    walker.SetNextRoadPoint(&path.points[0]);
    Walk(2, [] {});
    body.Pose().SetPosition({4, 0, 4});
    float farthest = 0;  // m, from any ground
    Walk(30, [&] {
        const Vec3 place = body.Pose().Position();
        farthest = Max(farthest, Min(std::abs(place.x) - Half, Min(place.z - From, To - place.z)));
    });
    CHECK(farthest < 0.3f);
    CHECK(body.Pose().Position().z > To);
}

TEST_CASE_FIXTURE(Stroll,
                  "who has come to the end of a way, as before a stall, looks at what is there and then goes back") {
    path.points[0].Point = {0, 0, 4};
    path.points[1].Point = {0, 0, 10};
    path.points[0].LinkedPointIndexes = {1};
    path.points[1].LinkedPointIndexes = {0};
    walker.SetNextRoadPoint(&path.points[0]);
    float atEnd = 0;  // s
    bool looksAhead = true, hasReturned = false;
    Walk(30, [&] {
        const float z = body.Pose().Position().z;
        const bool isAtEnd = z > 8.9f && !hasReturned;
        if (isAtEnd) atEnd += Time::Step;
        if (isAtEnd && atEnd < 3) looksAhead &= body.Pose().Forward().z > 0.7f;
        hasReturned |= atEnd > 0 && z < 6;
    });
    CHECK(atEnd > 3);
    CHECK(looksAhead);
    CHECK(hasReturned);
}

TEST_CASE_FIXTURE(Pavement, "who is touched thinks from then on") {
    const int id = pedestrians.SpawnGuardNPCOnPoint("NPC/Home/Lvl-1", {2, 0, -30}, {});
    Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
        id, Bean<IPlayerManager>().GetPlayerID(), 1, DamageType::Bullet, {}, Vec3::Forward(), BodyPartType::Body);
    CHECK_FALSE(Places().contains(id));
    float health = 0;
    CHECK(people.GetNPCHealth(id, health) > 0);
    CHECK(people.IsNPCAllRight(id));
}

TEST_CASE_FIXTURE(Pavement, "a guard stays at his post, and who is taken back stands where he was") {
    const int guard = pedestrians.SpawnGuardNPCOnPoint("NPC/Home/Lvl-1", {2, 0, -30}, {});
    Run(5);
    CHECK(Distance(Places().at(guard), {2, 0, -30}) < 0.2f);
    const INPCManager::Person person = pedestrians.RemovePedestrianControl(guard);
    REQUIRE(person.model);
    CHECK_FALSE(Places().contains(guard));
    pedestrians.AddPedestrianControl(person.status, *person.model);
    CHECK(Distance(Places().at(guard), {2, 0, -30}) < 0.2f);
}
