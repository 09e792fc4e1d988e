#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "combat/battlefield/IBattlefieldManager.h"
#include "engine/animation/Animator.h"
#include "engine/data/Files.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "npc/IFightTargets.h"
#include "npc/INPCManager.h"
#include "npc/camp/CampHelper.h"
#include "quests/actors/IQuestActorPosture.h"
#include "quests/actors/QuestActorSpawn.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/questmanager/QuestDrafts.h"
#include "tests/player/Playground.h"
#include "tests/world/city/SolidCity.h"
#include "world/city/Spot.h"

using namespace Vontra;
using namespace Vontra::Zan::Mission::QuestManager;

namespace {

struct QuestPlace {
    std::string quest, what;
    Vec3 place;
};

float Number(const Value::List& list, size_t index) {
    return list.size() > index ? static_cast<float>(list[index].Number()) : 0;
}

/// Where somebody or something comes.
void AddSpawns(const std::string& quest, const Value& value, std::vector<QuestPlace>& places) {
    if (const Value::List* const items = value.AsList()) {
        for (const Value& each : *items) AddSpawns(quest, each, places);
    } else if (const Value::Map* const members = value.AsMap()) {
        const auto add = [&](const Value& spot, const char* what) {
            const Value::List& at = *spot.AsList();
            places.push_back({quest, what, {Number(at, 0), Number(at, 3), Number(at, 1)}});
        };
        const Value* const spot = value.Find("NPCName") ? value.Find("SpawnPosition") : nullptr;
        if (spot) add(*spot, "somebody");
        const Value* const props = value.Find("prop") ? value.Find("places") : nullptr;
        if (props) {
            for (const Value& each : *props->AsList()) add(each, "a prop");
        }
        for (const Value::Member& each : *members) AddSpawns(quest, each.value, places);
    }
}

std::vector<QuestDraft> AllQuests() {
    const Files files(GAME_DATA);
    const Value rewards = files.Read("quests/rewards/Jobs.json5");
    std::vector<QuestDraft> quests;
    for (const std::string& line : files.List("quests/lines"))
        std::ranges::move(ReadQuestDrafts(files.Read("quests/lines/" + line + ".json5"), rewards),
                          std::back_inserter(quests));
    return quests;
}

template <class Do>
void ForTasksOfAllQuests(Do act) {
    for (const auto& [id, fields] : AllQuests()) {
        if (!fields.Find("tasks")) continue;
        for (const Value& task : *fields.Find("tasks")->Find("children")->AsList()) act(id, task);
    }
}

/// Those of all quests where a person stands or has to go; not those in the air.
std::vector<QuestPlace> PlacesOfAllQuests() {
    constexpr float Sky = 25;  // m
    std::vector<QuestPlace> places;
    ForTasksOfAllQuests([&](const std::string& id, const Value& task) {
        AddSpawns(id, task, places);
        for (const char* const kind : {"QuestStartPointMark", "MoveToTask", "GetOutToPointTask", "DriveToPointTask"}) {
            const Value* const position = task.Find(kind) ? task.Find("position") : nullptr;
            if (!position) continue;
            const Value::List& at = *position->AsList();
            if (Number(at, 1) < Sky) places.push_back({id, kind, {Number(at, 0), Number(at, 1), Number(at, 2)}});
        }
    });
    return places;
}

/// What quests put up for as long as they run.
class QuestScenery {
public:
    explicit QuestScenery(World& world) : world(world) {
        ForTasksOfAllQuests([&](const std::string& id, const Value& task) {
            if (const Value* const spawn = task.Find("SpawnCustomPrefabTask")) spawns.emplace_back(id, *spawn);
        });
    }
    void ShowOnly(const std::string& quest) {
        for (Object* const each : shown) each->SetActive(false);
        shown.clear();
        for (const auto& [id, spawn] : spawns) {
            if (id != quest) continue;
            Template thing;
            Spot spot;
            ObjectReader reader(id, world.GetTemplates());
            engine::TypeIo<Template>::Read(*spawn.Find("spawnedPrefab"), thing, reader);
            engine::TypeIo<Spot>::Read(*spawn.Find("spawnPosition"), spot, reader);
            shown.push_back(&thing.Copy(world.GetScenes().Active(), spot.position, spot.rotation));
        }
    }
    /// What of it one bumps into.
    std::vector<const Collider*> Solids() const {
        std::vector<const Collider*> solids;
        for (const Object* const each : shown)
            std::ranges::copy(ComponentsBelow<Collider>(*each), std::back_inserter(solids));
        std::erase_if(solids, [](const Collider* each) { return each->IsTrigger(); });
        return solids;
    }

private:
    World& world;
    std::vector<std::pair<std::string, Value>> spawns;
    std::vector<Object*> shown;
};

/// Whether one quest is over for good before the other can begin.
bool IsOverBefore(const std::string& quest, const std::string& later, const std::vector<QuestDraft>& all) {
    const auto fieldOf = [&](const std::string& id, const char* name) -> const Value* {
        const auto found = std::ranges::find(all, id, &QuestDraft::id);
        return found == all.end() ? nullptr : found->fields.Find(name);
    };
    if (fieldOf(quest, "isRepeatable")) return false;
    const Value* const needed = fieldOf(later, "questDependency");
    return needed && std::ranges::any_of(*needed->AsList(), [&](const Value& each) {
               return *each.AsText() == quest || IsOverBefore(quest, *each.AsText(), all);
           });
}

}  // namespace

TEST_CASE("whoever offers a quest waits where it begins, also when shots fall there") {
    PlayedGame city("GlobalGame");
    constexpr int Olga = 1;  // in the list of data/quests/actors
    const auto& quests = city.Bean<IQuestManager>();
    const Vec3 place = quests.GetQuestActorPosition(Olga);
    city.Put(place + Vec3(0, 0.1f, -10));
    CHECK(city.RunUntil(3, [&] { return quests.IsQuestActorAllRight(Olga); }));
    SUBCASE("before it begins") {}
    SUBCASE("while it runs") { city.Bean<IQuestStarter>().StartQuestNow("HomeLine/Begin2"); }
    for (int shot = 0; shot < 8; ++shot) {
        city.Bean<IBattlefieldManager>().RegisterSource(city.Player().GetPlayerID(), BfSourceType::PlayerShoot,
                                                        place + Vec3(3, 0, 0), 20);
        city.Run(1);
        CHECK(Distance(quests.GetQuestActorPosition(Olga), place) < 0.5f);
    }
    CHECK(quests.IsQuestActorAllRight(Olga));
    const auto& fighters = dynamic_cast<const IFightTargets&>(city.Bean<INPCManager>());
    CHECK(std::ranges::none_of(fighters.GetPresentersForFight(), [&](const IFightTargets::Target& each) {
        return Distance(each.transform->Pose().Position(), place) < 0.5f;  // she is none of those who fight there
    }));
}

TEST_CASE("who begins a quest right beside the one who gives it needs no phone") {
    PlayedGame city("GlobalGame");
    constexpr int Olga = 1;
    const auto& quests = city.Bean<IQuestManager>();
    city.Put(quests.GetQuestActorPosition(Olga) + Vec3(0, 0.1f, -2));
    city.Run(2);
    CHECK_FALSE(quests.IsQuestActorAllRight(Olga));  // she doesn't appear before his nose
    city.Bean<IQuestStarter>().StartQuestNow("HomeLine/Begin2");
    city.Run(0.1f);
    CHECK(quests.IsQuestActorAllRight(Olga));
}

TEST_CASE("the camera of a talk finds the face of who cowers") {
    PlayedGame city("GlobalGame");
    constexpr int Olga = 1;
    const auto& quests = city.Bean<IQuestManager>();
    const auto& posture = city.Bean<IQuestActorPosture>();
    const Vec3 place = quests.GetQuestActorPosition(Olga);
    city.Put(place + Vec3(0, 0.1f, -10));
    REQUIRE(city.RunUntil(3, [&] { return quests.IsQuestActorAllRight(Olga); }));
    CHECK(posture.GetQuestActorStoop(Olga) == Vec3());
    for (const Object* root : AllRoots(city.world)) {
        ForEachComponent<Animator>(*root, Inactive::Skipped, [&](Animator& each) {
            if (Distance(each.Pose().Position(), place) < 0.5f)
                each.SetController(AnimatorController(city.world.GetAssets(), "Cowering"));
        });
    }
    city.Run(0.5f);
    CHECK(posture.GetQuestActorStoop(Olga).y < -0.4f);
}

TEST_CASE("who is wanted in several places stands in the nearest one only") {
    PlayedGame city("GlobalGame");
    const auto list = city.world.GetAssets().Get<QuestActorList>("City");
    const auto& quests = city.Bean<IQuestManager>();
    const auto placesOfOlga = [&] {
        std::vector<float> places;  // z, m
        for (int i = 0; i < static_cast<int>(list->actors.size()); ++i) {
            const bool isThere = list->actors[i].NPCName == "NPC/Mascot/Armory" && quests.IsQuestActorAllRight(i);
            if (isThere) places.push_back(std::round(quests.GetQuestActorPosition(i).z));
        }
        return places;
    };
    city.Put({-225, 0.2f, 350});
    city.Run(2);
    CHECK(placesOfOlga() == std::vector{321.0f});
    city.Put({-215, 0.2f, 365});
    city.Run(2);
    CHECK(placesOfOlga() == std::vector{393.0f});
}

TEST_CASE("nobody changes from one place to another before his eyes") {
    constexpr float InSight = 45;  // m
    const std::vector<QuestDraft> quests = AllQuests();
    const Files files(GAME_DATA);
    engine::Assets assets(files);
    const auto list = assets.Get<QuestActorList>("City");
    for (const QuestActorSpawn& one : list->actors) {
        for (const QuestActorSpawn& other : list->actors) {
            const float apart = Distance(one.at.position, other.at.position);
            if (&one == &other || one.NPCName != other.NPCName || apart > InSight) continue;
            for (const ActorQuestDependency& first : one.QuestDependencies) {
                for (const ActorQuestDependency& second : other.QuestDependencies) {
                    INFO(one.NPCName << " for " << first.QuestName << " and " << second.QuestName);
                    CHECK((IsOverBefore(first.QuestName, second.QuestName, quests) ||
                           IsOverBefore(second.QuestName, first.QuestName, quests)));
                }
            }
        }
    }
}

TEST_CASE("where a quest puts him he sees where it sends him first") {
    constexpr float InView = 65, AtHisFeet = 5;  // degrees to either side, m
    Vec3 place, view, car;
    std::string sent;  // the last quest that has told him where to go
    const auto put = [&](float x, float z, float heading) {
        place = {x, 0, z};
        view = Quat::Euler(0, heading, 0) * Vec3::Forward();
        sent.clear();
    };
    ForTasksOfAllQuests([&](const std::string& id, const Value& task) {
        const Value* const position = task.Find("position");
        const Value* const vehicle = task.Find("SpawnQwestCarTask");
        const Value* const props = task.Find("ManagePDOTask");
        if (task.Find("QuestStartPointMark")) {
            const Value::List& at = *position->AsList();
            return put(Number(at, 0), Number(at, 2), Number(*task.Find("rotation")->AsList(), 1));
        }
        const Value* const teleport = task.Find("TeleportPlayerToPositionTask");
        if (teleport || vehicle) {
            const Value* const spot = teleport ? teleport->Find("teleportPosition") : vehicle->Find("spawnPosition");
            const Value::List& at = *spot->AsList();
            if (teleport || vehicle->Find("putPlayerInCar")) return put(Number(at, 0), Number(at, 1), Number(at, 2));
            car = {Number(at, 0), 0, Number(at, 1)};
        }
        if (sent == id || (props && props->Find("pdos"))) return;
        if (props) sent = id;  // to those that stand about already
        std::vector<QuestPlace> goals;
        AddSpawns(id, task, goals);
        if (task.Find("MoveToTask") || task.Find("DriveToPointTask")) {
            const Value::List& at = *position->AsList();
            goals.push_back({id, "a mark", {Number(at, 0), 0, Number(at, 2)}});
        }
        if (task.Find("GetIntoSpawnedCarTask")) goals.push_back({id, "a car", car});
        if (goals.empty()) return;
        sent = id;
        const Vec3 way = goals.front().place.Flat() - place;
        INFO(id << ": " << goals.front().what);
        CHECK((way.Length() < AtHisFeet || Angle(view, way) < InView));
    });
}

TEST_CASE("no way leads him to a part of a quest before its clock runs") {
    bool hasWalked = false;
    ForTasksOfAllQuests([&](const std::string& id, const Value& task) {
        if (task.Find("QuestStartPointMark")) hasWalked = false;
        if (task.Find("MoveToTask")) hasWalked = true;
        INFO(id);
        if (task.Find("StartStopwatchTask")) CHECK_FALSE(hasWalked);
    });
}

TEST_CASE("no quest sends him into a gang's camp") {
    PlayedGame city("GlobalGame");
    const auto* const camps = FindComponentAnywhere<Zan::Mission::Camp::CampHelper>(city.world);
    REQUIRE(camps);
    for (const auto& [quest, what, place] : PlacesOfAllQuests()) {
        const bool hasToGo = what != "a prop" && what != "somebody";
        for (const auto& camp : camps->Camps()) {
            INFO(quest << ": " << what << " at " << place.x << " " << place.z << ", " << camp.CampName);
            if (hasToGo) CHECK(Distance(camp.Place->Pose().Position(), place) > camp.DangerRadius);
        }
    }
}

TEST_CASE("no place of a quest is in a wall, in the sea or outside the city") {
    PlayedGame city("GlobalGame");
    const Navigation& navigation = city.world.Get<Navigation>();
    const std::vector<QuestPlace> places = PlacesOfAllQuests();
    CHECK(places.size() > 500);
    for (const auto& [quest, what, place] : places) {
        const bool drives = what == "DriveToPointTask" || what == "GetOutToPointTask";
        const auto nearest = navigation.Mesh(drives ? "Car" : Navigation::People)->Nearest(place, 2.5f);
        const bool isBuried = what == "a prop" && nearest && nearest->y > place.y + 0.3f;
        const bool stands = nearest && Distance(nearest->Flat(), place.Flat()) < 0.7f && !isBuried;
        const bool isInSea = city.Bean<IWaterManager>().IsInWater(place);
        INFO(quest << ": " << what << " at " << place.x << " " << place.y << " " << place.z);
        if (what == "MoveToTask" && isInSea) continue;  // there he swims
        CHECK(stands);
        CHECK(!isInSea);
    }
}

TEST_CASE("whoever and whatever a quest brings stands on something, and nobody in anything else") {
    SolidCity city;
    QuestScenery scenery(city.world);
    std::string shown;
    for (const auto& [quest, what, place] : PlacesOfAllQuests()) {
        if (what != "somebody" && what != "a prop") continue;
        if (shown != quest) scenery.ShowOnly(shown = quest);
        const float highest = what == "a prop" ? 0.05f : 0.4f, pavement = 0.2f;  // m
        const auto ground = city.physics.Raycast({place + Vec3(0, pavement, 0), -Vec3::Up()}, pavement + highest,
                                                 {city.obstacles, Triggers::Ignored});
        const Capsule person{place + Vec3(0, 0.8f, 0), place + Vec3(0, 1.4f, 0), 0.3f};
        const auto hits = city.physics.Overlap(person, {city.standing, Triggers::Ignored}, 1);
        INFO(quest << ": " << what << " at " << place.x << " " << place.y << " " << place.z);
        INFO((hits.empty() ? "" : hits.front()->Owner().Path()));
        CHECK(ground.has_value());
        CHECK(hits.empty());
    }
}

TEST_CASE("giants go round what their quests have put up") {
    PlayedGame city("GlobalGame");
    const NavMesh& ways = *city.world.Get<Navigation>().Mesh("Car");
    QuestScenery scenery(city.world);
    std::set<std::string> furnished, cleared;  // cleared: before their giants come
    ForTasksOfAllQuests([&](const std::string& quest, const Value& task) {
        if (task.Find("RemoveCustomPrefabTask")) cleared.insert(quest);
        if (!task.Find("SpawnBossTask") || cleared.contains(quest)) return;
        scenery.ShowOnly(quest);
        for (const Collider* const each : scenery.Solids()) {
            const Vec3 place = each->Pose().Position();
            city.Put(place + Vec3(0, 0.5f, -20));
            city.Run(4);  // the ground comes with the district
            INFO(quest << ": " << each->Owner().Path() << " at " << place.x << " " << place.z);
            CHECK_FALSE(ways.Nearest(place, 1));
            furnished.insert(quest);
        }
    });
    CHECK(furnished.size() >= 2);
}
