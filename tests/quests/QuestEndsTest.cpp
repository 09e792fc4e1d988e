#include <doctest/doctest.h>

#include <functional>
#include <map>
#include <set>

#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/objects/Bundles.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Device.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "quests/dialog/IDialogUIController.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/questmanager/IQuestVehicles.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/questmanager/QuestRewards.h"
#include "quests/rewardui/IGameRewardView.h"
#include "quests/stars/IGameStarsView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/ContentNames.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "tests/Heard.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"
#include "world/area/IAreaManager.h"
#include "world/roads/RoadPoint.h"
#include "world/targetmark/ITargetMarkManager.h"

using namespace Vontra;
using Zan::Global::Storage::IStorageManager;

namespace {

class Yard;

struct Ending {
    std::string how;
    bool isWon;
    std::function<void(Yard&)> act;
};

/// A few tasks in a row, and all that can come of them.
struct Errand {
    std::string tasks;
    std::vector<Ending> endings;
};

/// The playground with small quests of its own.
class Yard : public Game {
public:
    static constexpr Vec3 Start{-200, 0, 200};

    explicit Yard(const std::vector<Errand>& errands, const engine::KnownNames* names = nullptr) {
        world.GetAssets().names = names;
        std::string quests;
        for (size_t i = 0; i < errands.size(); ++i) {
            quests += "'" + Name(i) +
                      "': {manualActivation: true, isRepeatable: true, isNeedTeleportToStartPoint: true," +
                      "tasks: [{at: [-200, 200], QuestStartPointMark: {}}," + errands[i].tasks + "]},";
        }
        Write("quests/lines/Yard.json5", "{questLineStartPoint: 'Quest/StartPoint', quests: {" + quests + "}}");
        std::ifstream file(GAME_DATA "/templates/Mission/Quests.json5");
        std::string managers(std::istreambuf_iterator<char>(file), {});
        const std::string list = "missions: [";
        managers.insert(managers.find(list) + list.size(),
                        "{mission: 'Playground', questActorSpawns: 'Tutorial', questLines: ['Yard']},");
        Write("templates/Mission/Quests.json5", managers);
        AddGames();
        world.Get<engine::Bundles>().OpenForGood(data.path);
        Get<IPreferenceManager>().SaveValue("NeedShowRateUs", false);  // the game would wait for his answer
        Get<IGameModeManager>().RunGameMode("Playground");
        Run(1);
        Get<ICanvasManager>().OpenSceneView();
    }

    /// One that the game knows. In the yard it is another quest.
    static std::string Name(size_t index) {
        const std::vector<std::string> lines = {"BeachLine/", "EliteLine/"};
        const std::vector<std::string> jobs = {"Moto", "Pistol", "SMG", "Shotgun", "Rifle", "Car", "Offroad"};
        const std::vector<std::string> levels = {"Easy", "Medium", "Hard"};
        const size_t job = index / levels.size();
        return lines.at(job / jobs.size()) + jobs[job % jobs.size()] + "Quest/" + levels[index % levels.size()];
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    IPlayerManager& Player() { return Bean<IPlayerManager>(); }
    IQuestAction& Quest() { return Bean<IQuestManager>().GetActionReceiver(); }

    void Put(Vec3 place) { Player().TeleportPlayer(place, Quat(), true); }
    /// Whoever and whatever is near where the quest begins.
    std::set<int> Strangers() {
        std::set<int> ids;
        for (const Collider* const each :
             world.Get<Physics>().Overlap(Sphere{Start, 45}, {}, engine::Queries::ManyHits)) {
            const int id = EntityIdOf(*each);
            if (id != -1 && id != Player().GetPlayerID() && !Player().IsCarIDPlayer(id, false)) ids.insert(id);
        }
        return ids;
    }
    void DestroyAll() {
        for (const int id : Strangers()) Destroy(id);
        Run(0.1f);
    }
    void ClearUp() {
        GetOut();
        for (const int id : Strangers())
            Bean<IUniversalDialer>().Dial<IDynamicObjectHolder>(id).ClearAreaFromObject(id, Start, 50, true);
        Run(1);
    }
    void Destroy(int id) {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(id, Player().GetPlayerID(), 1e6f, DamageType::Bullet,
                                                                   Start, Vec3::Forward(), BodyPartType::Body);
    }
    int Newest() { return *Strangers().rbegin(); }
    void GetIn() {
        Bean<IDefaultPlayerActor>().ForceSitInCar(Newest());
        Run(0.1f);
    }
    void GetOut() {
        auto* const seat = Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle();
        if (seat) seat->GetOutFromVehicle(true);
        Run(0.1f);
    }

    /// As into a wall.
    void Crash() {
        const int id = Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetVehicleID();
        Collider& any = world.GetScenes().Permanent().Create("Wall").Add<engine::BoxCollider>();
        Collision crash{any, any};
        crash.points = {{{}, Vec3::Up()}};
        crash.impulse = {0, 0, 5000};  // N·s
        Bean<IUniversalDialer>().Dial<ICollisionEnterManager>(id).CollisionEnter(id, -1, crash);
        Run(0.1f);
    }

    /// What a quest may leave behind.
    std::string Traces() {
        std::string traces;
        for (const auto& mark : Bean<ITargetMarkManager>().GetShownMarks()) {
            if (mark.Type != "EnemyHealthBar") traces += "a mark " + mark.Type + ", ";
        }
        for (const char* const thing : {"QuestRoute/Line", "Arrival(Clone)", "GreenArrow(Clone)", "RedArrow(Clone)",
                                        "Lying:medal(Clone)", "QuestPad"}) {
            if (engine::FindShown(world, thing)) traces += std::string(thing) + ", ";
        }
        const auto& quests = Bean<IQuestManager>();
        if (quests.GetQuestTimer()) traces += "a clock, ";
        if (quests.IsVehicleDeliveryBlocked()) traces += "no deliveries, ";
        if (!quests.IsCanInteractWithVehicle(12345)) traces += "a blocked door, ";
        if (Bean<IInventoryManager>().HaveQuestWeapon()) traces += "a lent weapon, ";
        if (Player().IsHpFrozen()) traces += "frozen health, ";
        if (Bean<IPoliceManager>().IsCriminalPointsFreezed()) traces += "blind police, ";
        if (Get<ITimeScaleManager>().IsPause()) traces += "a pause, ";
        if (Bean<IDialogView>().IsActive()) traces += "a talk, ";
        if (Bean<ICutsceneView>().IsActive()) traces += "a film, ";
        if (Get<ITutorialManager>().IsTutorialActive()) traces += "a hint, ";
        return traces;
    }

private:
    /// The playground has nothing to play on.
    void AddGames() {
        Write("city/Yard.json5", "{treadmills: [[-215, 190, 0]], cashMachines: [[-185, 190, 0]]}");
        std::ifstream file(GAME_DATA "/scenes/PlaygroundLocation.json5");
        std::string scene(std::istreambuf_iterator<char>(file), {});
        scene.insert(scene.find("{objects: [") + 11,
                     "{name: 'Treadmills', TreadmillContainer: {plan: 'Yard', treadmill: 'Place/Treadmill'}},"
                     "{name: 'CashMachines', ATMContainer: {plan: 'Yard', cashMachine: 'Place/CashMachine'}},");
        Write("scenes/PlaygroundLocation.json5", scene);
    }
    void Write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(data / name).parent_path());
        data.Write(name, text);
    }

    TestFolder data;
};

const std::string people = R"({SpawnQuestNPCTask: {spawnsNPC: [{NPCName: "NPC/Home/Lvl-1", BehaviourType: "QuestActor1",
    ForceUseWeapon: "NPCWeapon/Fist", places: [[-200, 210], [-198, 210]]}]}},)";
const std::string car = R"(vehicleName: "Vehicle/CarMedium/1", spawnPosition: [-200, 206, 90],)";
const std::string chased = car + R"(npcNames: ["NPC/Home/Lvl-1"], carBehaviourType: "QuestCar",)";

auto waits(float seconds) {
    return [=](Yard& yard) { yard.Run(seconds); };
}
auto goes(Vec3 place, float seconds = 0.2f) {
    return [=](Yard& yard) {
        yard.Put(place);
        yard.Run(seconds);
    };
}
void destroys(Yard& yard) { yard.DestroyAll(); }
void destroysInTurn(Yard& yard) {
    const auto task = [&] { return yard.Bean<IQuestStarter>().GetCurrentTaskName(); };
    CHECK(task() == "ManagePDOTask");
    yard.Destroy(yard.Newest());
    yard.Run(0.1f);
    CHECK(task() == "EmptyWaitTask");
    yard.Run(0.3f);
    CHECK(task() == "ManagePDOTask");
    yard.DestroyAll();
}
void takesMedal(Yard& yard) {
    yard.DestroyAll();
    yard.Run(0.2f);
    for (const auto& mark : yard.Bean<ITargetMarkManager>().GetShownMarks()) {
        if (mark.Type == "QuestItemTarget") yard.Put(mark.Position.Flat());
    }
    yard.Run(0.5f);
}
void leavesMedals(Yard& yard) {
    yard.DestroyAll();
    yard.Run(2);
}
void tiesPeople(Yard& yard) {
    for (const int id : yard.Strangers()) yard.Quest().NPCWasAttachAerostat(id);
    yard.Run(0.1f);
}
void towsCar(Yard& yard) {
    yard.Quest().VehicleWasAttachAerostat(yard.Newest());
    yard.Run(0.1f);
    yard.Quest().AerostatBind(yard.Newest());
    yard.Run(0.1f);
}
void drivesABit(Yard& yard) {
    yard.GetIn();
    yard.GetOut();
}
void fallsOff(Yard& yard) {
    yard.GetIn();
    yard.Crash();
    CHECK(yard.Bean<IQuestStarter>().GetCurrentTaskName() == "GetIntoSpawnedCarTask");
    CHECK(yard.Bean<IQuestVehicles>().IsHisVehicleNear(yard.Player().GetPlayerPosition(), 10));
    yard.Run(5);  // he gets up
}
/// Thrown off his own one, he comes in somebody else's. Then he goes back.
void bringsAnother(Yard& yard) {
    const std::set<int> vehicles = yard.Strangers();
    const int own = *vehicles.rbegin(), other = *std::next(vehicles.rbegin());
    const auto comesIn = [&](int vehicle, float x) {
        yard.Bean<IDefaultPlayerActor>().ForceSitInCar(vehicle);
        yard.Run(0.1f);
        yard.Put({x, 0, 235});
        yard.Run(0.1f);
        const std::string task = yard.Bean<IQuestStarter>().GetCurrentTaskName();
        yard.GetOut();
        return task;
    };
    yard.GetIn();
    yard.Crash();
    yard.Run(5);
    CHECK(comesIn(other, -203) == "DriveToPointTask");
    CHECK(comesIn(own, -197) == "GetOutToPointTask");
}
void scratchesIt(Yard& yard) {
    yard.GetIn();
    const int car = yard.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetVehicleID();
    yard.Quest().VehicleChangeHPAction(car, -1, 40, 100);
}
void reloads(Yard& yard) {
    yard.Get<IStorageManager>().SetItemCount("Weapon/Pistol/Pistol1", 50);
    auto& inventory = yard.Bean<IInventoryManager>();
    while (inventory.GetLoadedAmmo() > 0) inventory.DecreaseAmmo();
    inventory.StartReloading();
}
void listens(Yard& yard) {
    CHECK(yard.Traces() == "a pause, a talk, ");
    yard.Bean<IDialogUIController>().OnExitClick();
    yard.Run(0.1f);
}
void skipsFilm(Yard& yard) {
    CHECK(yard.Traces() == "a pause, a film, ");
    ScreenProbe(yard.world).Click("Cutscene/SkipButton");
    yard.Run(0.1f);
}
void opensMap(Yard& yard) {
    yard.Get<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    yard.Run(0.5f);
    yard.Get<ICanvasManager>().OpenSceneView();
}
void buildsAndTakesOver(Yard& yard) {
    yard.Bean<IBuildingManager>().SetBuildingLevel("Mechanic/GhettoGarage", 2);
    yard.Bean<IAreaManager>().SetAreaState("Beach", AreaState::Green);
    yard.Run(0.1f);
    yard.Bean<IAreaManager>().SetAreaState("Beach", AreaState::Red);
}
/// What the quest wants him to have, while it asks for it.
auto takes(const char* item, float seconds) {
    return [=](Yard& yard) {
        yard.Run(seconds / 2);
        yard.Get<IStorageManager>().SetItemCount(item, 1);
        yard.Get<ISlotsManager>().EquipItem(item);
        yard.Get<ITutorialManager>().StopCurrentScenario();
        yard.Run(seconds / 2);
        yard.Get<ISlotsManager>().UnequipItem(item);
        yard.Get<IStorageManager>().SetItemCount(item, 0);
    };
}
void closesGuide(Yard& yard) {
    yard.Get<ITutorialManager>().StopCurrentScenario();
    yard.Run(0.1f);
}
void leavesGame(Yard& yard) {
    yard.Run(0.5f);
    for (const float value : {1, 0}) yard.Get<IInputManager>().RaiseInputEvent(InputType::MiniGameEnd, value);
    yard.Run(0.1f);
}
auto plays(Vec3 place, std::function<void(Yard&)> how) {
    return [=](Yard& yard) {
        yard.Put(place);
        how(yard);
    };
}
const Ending dies{"he dies", false, [](Yard& yard) { yard.Quest().PlayerWasDie(); }};

std::vector<Errand> AllErrands() {
    return {
        {R"({AddQuestWeaponTask: {weapons: [{WeaponName: "Weapon/Pistol/Pistol1", IsInfiniteAmmo: true}]}},
            {SetPlayerFreezeHPTask: {isFreeze: true}}, {ChangeFreezeCriminalPoints: {isFreeze: true}},
            {BlockVehicleDeliveryTask: {isBlocked: true}}, {BlockVehicleInteractionsTask: {isBlocked: true}},
            {StartStopwatchTask: {scoreSettings: [{MinTime: 100, Score: 1}], showOnUI: true}},
            {at: [-200, 200], SetQuestZoneTask: {zoneRadius: 20, failRadius: 20}}, {at: [-200, 200], ClearZoneTask: {zoneRadius: 5}},
            {ManageJumpersTask: {action: "Spawn"}, children: [
                {name: "QuestPad", template: "Prop/JumpPad", active: false, position: [-210, 0, 200]}]},
            {SpawnCustomPrefabTask: {spawnedPrefab: "Quest/Mushrooms", spawnPosition: [-205, 205]}},
            {TeleportPlayerToPositionTask: {teleportPosition: [-200, 202]}}, {SwitchWeaponTask: {}},
            {at: [-200, 212], MoveToTask: {radiusPointDetect: 2}})",
         {{"he goes there", true, goes({-200, 0, 212})},
          {"he leaves the circle", false, goes({-200, 0, 245})},
          {"he is late to return to it", false, goes({-200, 0, 225}, 5.5f)},
          dies}},
        {people + R"({StartQuestTimerTask: {questTimeLimit: 2}},
            {CollectItemFromCustomNPCTask: {pickupName: "Pickup/Quest/Medal"}})",
         {{"he takes a medal", true, takesMedal}, {"he leaves them lying", false, leavesMedals}, dies}},
        {people + R"({CollectItemFromNPCFactionTask: {pickupName: "Pickup/Quest/Medal", npcFraction: "Gangster"}})",
         {dies,
          {"they fall, and he loses", false,
           [](Yard& yard) {
               yard.DestroyAll();
               yard.Quest().PlayerWasDie();
           }}}},
        {people + "{ChangeQuestNPCBehaviourTask: {newBehaviour: 'ChaseAndAttackPlayer'}}, {KillQuestNPCTask: {}}",
         {{"they fall", true, destroys}, dies}},
        {people + "{KillNPCFactionTask: {targetKillCount: 2, npcFraction: 'Gangster'}}, {ReleaseAllSpawnedNPCTask: {}}",
         {{"they fall", true, destroys}, dies}},
        {people + "{WaitAttachAerostatNPC: {}}",
         {{"they rise", true, tiesPeople}, {"they fall", true, destroys}, dies}},
        {"{SpawnQwestCarTask: {" + car + "vehicleGroup: 'Enemy'}}, {WaitAttachAerostatCar: {vehicleGroup: 'Enemy'}}," +
             "{at: [-200, 202], BringAerostatCarTo: {vehicleGroup: 'Enemy', radiusPointDetect: 9}}",
         {{"he brings it", true, towsCar}, {"it breaks down", false, destroys}, dies}},
        {"{AvoidingChaseCarTask: {" + chased + "avoidDistance: 60}}",
         {{"he gets away", true, goes({-200, 0, 120})}, {"it breaks down", false, destroys}, dies}},
        {"{ChaseCarTask: {" + chased + "targetDistance: [1, 50], wayPoints: [[-200, 400]]}}",
         {{"he loses it", false, goes({-200, 0, 120})}, {"it breaks down", false, destroys}, dies}},
        {"{ChaseCarTask: {" + chased + "wayPoints: [[-200, 206]]}}, {EmptyWaitTask: {waitTime: 0.5}}",
         {{"it arrives", true, waits(0.5f)}}},
        {"{DestroyMoveCarTask: {" + chased + "wayPoints: [[-200, 400]]}}", {{"he stops it", true, destroys}, dies}},
        {"{EmptyWaitTask: {waitTime: 0.5}}, {DestroyMoveCarTask: {" + chased + "wayPoints: [[-200, 206]]}}",
         {{"it arrives", false, waits(0.5f)}}},
        {"{SpawnQwestCarTask: {" + car +
             "vehicleGroup: 'Enemy', failQuestIfDestroy: false}}, {DestroyQuestVehicleTask: {}}",
         {{"he destroys it", true, destroys}, dies}},
        {"{SpawnQwestCarTask: {" + car + "}}, {GetIntoSpawnedCarTask: {timeLimit: 2}}," +
             "{at: [-200, 206], DriveToPointTask: {radiusPointDetect: 5}}," +
             "{at: [-200, 260], GetOutToPointTask: {failQuestIfExitNotInPoint: true, percentHPCarFail: 50, " +
             "failQuestIfCarDamaged: true}}",
         {{"he is late", false, waits(2.2f)},
          {"he gets out too early", false, drivesABit},
          {"he scratches it", false, scratchesIt},
          {"it breaks down", false, destroys},
          dies}},
        {"{SpawnQwestCarTask: {" + car + "}}, {GetIntoSpawnedCarTask: {}}, {at: [-200, 260], DriveToPointTask: {}}," +
             "{at: [-200, 206], GetOutToPointTask: {percentHPCarFail: 50, failQuestIfCarDamaged: true}}",
         {{"he scratches it before the last leg", false, scratchesIt}}},
        {"{SpawnQwestCarTask: {vehicleName: 'Vehicle/Moto/Bicycle_1', spawnPosition: [-200, 205, 90]}},"
         "{at: [-200, 245], MoveToTask: {isWayToVehicle: true}},"
         "{GetIntoSpawnedCarTask: {}}, {at: [-200, 260], GetOutToPointTask: {}}",
         {{"he gets on without a detour, falls off, and goes back for it", true,
           [](Yard& yard) {
               fallsOff(yard);
               yard.GetIn();
               yard.Put({-200, 0, 260});
               yard.GetOut();
           }}}},
        {"{SpawnQwestCarTask: {" + car + "vehicleGroup: 'None', failQuestIfDestroy: false}}," +
             "{SpawnQwestCarTask: {vehicleName: 'Vehicle/Moto/Bicycle_1', spawnPosition: [-200, 190, 90]}}," +
             "{GetIntoSpawnedCarTask: {}}, {at: [-200, 235], DriveToPointTask: {radiusPointDetect: 5}}," +
             "{at: [-200, 235], GetOutToPointTask: {radiusPointDetect: 5}}",
         {{"he brings another one, and then his own", true, bringsAnother}}},
        {"{SpawnQwestCarTask: {" + car + "}}, {GetIntoCarTask: {carName: 'Vehicle/CarMedium/1'}}," +
             "{RememberPlayerVehicleTask: {}}, {at: [-200, 206], GetOutToPointTask: {radiusPointDetect: 5}}," +
             "{ReleaseSpawnedCarTask: {}}",
         {{"he leaves it there", true, drivesABit}}},
        {"{SpawnQwestCarTask: {" + car + "failQuestIfDestroy: false}}, {GetIntoSpawnedCarTask: {}}," +
             "{SpawnQwestCarTask: {vehicleName: 'Vehicle/CarMedium/1', spawnPosition: [-200, 190, 90], " +
             "putPlayerInCar: true}}, {EmptyWaitTask: {waitTime: 0.2}}",
         {{"he changes into the next one", true,
           [](Yard& yard) {
               yard.GetIn();
               yard.Run(0.5f);
           }},
          {"none is left to get into", false, destroys}}},
        {R"({ManagePDOTask: {action: "Spawn", pdos: [{prop: "Prop/Bin", places: [[-205, 205], [-225, 205]]}]}},
            {at: [-225, 205], ManagePDOTask: {action: "WaitForDisactive", radius: 5}}, {EmptyWaitTask: {waitTime: 0.2}},
            {ManagePDOTask: {action: "WaitForDisactive"}})",
         {{"he knocks them over in their turn", true, destroysInTurn}, dies}},
        {R"({SpawnBossTask: {spawnBosses: [{BossName: "Boss/Ghetto", SpawnPosition: [-200, 220]}],
                keyPoints: [[-200, 220], [-190, 220], [-210, 220], [-200, 230], [-200, 210], [-200, 215]]}},
            {ToggleBossTask: {hide: true}}, {TeleportBossTask: {point: [-200, 225]}}, {ToggleBossTask: {}},
            {WaitBossHealthTask: {}}, {KillBossTask: {}})",
         {{"he falls", true, destroys}, dies}},
    };
}

/// Those with other parts of the game.
std::vector<Errand> ErrandsElsewhere() {
    const std::string garage = "'Mechanic/GhettoGarage'";
    return {
        {R"({AddQuestWeaponTask: {weapons: [{WeaponName: "Weapon/Pistol/Pistol1", IsInfiniteAmmo: true}]}},
            {StartQuestTimerTask: {questTimeLimit: 0.4}}, {StartStopwatchTask: {scoreSettings: [{MinTime: 9, Score: 1}]}},
            {at: [-200, 200], SetQuestZoneTask: {zoneRadius: 1}}, {ClearCriminalTask: {}},
            {SpawnCustomPrefabTask: {spawnedPrefab: "Quest/Mushrooms", spawnPosition: [-205, 205]}},
            {at: [-200, 205], LoadResourceTask: {resourceName: "GhettoGarage_0"}}, {EmptyWaitTask: {waitTime: 0.2}},
            {RemoveQuestWeaponTask: {}}, {StopQuestTimerTask: {}}, {StopStopwatchAndSetScoreTask: {}},
            {RemoveQuestZoneTask: {}}, {RemoveCustomPrefabTask: {}}, {EmptyWaitTask: {waitTime: 0.5}})",
         {{"all is taken back while it runs", true,
           [](Yard& yard) {
               CHECK(yard.Traces() == "");
               yard.Run(0.5f);
           }}}},
        {people + "{SetFailTasksTask: {failTasks: ['sorry']}}, {KillQuestNPCTask: {}}," +
             "{id: 'sorry', EmptyWaitTask: {waitTime: 0.3}}",
         {{"they fall", true, destroys},
          {"he dies, and is told so", false,
           [](Yard& yard) {
               yard.Quest().PlayerWasDie();
               CHECK(yard.Bean<IQuestManager>().IsQuestActive());
               yard.Run(0.5f);
           }}}},
        {"{AddQuestWeaponTask: {weapons: [{WeaponName: 'Weapon/Pistol/Pistol1'}]}}, {ReloadTask: {}}",
         {{"he loads it", true, reloads}, dies}},
        {"{AddTryWeaponTask: {}}, {EmptyWaitTask: {waitTime: 0.5}}], "
         "weaponOfferContainer: {itemName: 'Weapon/Pistol/Pistol1'}, rewardContainers: [",
         {{"he has tried it", true,
           [](Yard& yard) {
               CHECK(yard.Traces() == "a lent weapon, ");
               yard.Run(0.5f);
           }}}},
        {"{ShowDialogTask: {dialog: 'Tutorial/Stage5 1'}}", {{"he listens", true, listens}, dies}},
        {"{EmptyWaitTask: {waitTime: 1}}, {ShowDialogTask: {dialog: 'Tutorial/Stage5 1'}}",
         {{"he listens once he has landed", true,
           [](Yard& yard) {
               yard.Put(Yard::Start + Vec3(0, 25, 0));
               yard.Run(2);
               CHECK(yard.Traces() == "");
               yard.Run(5);
               listens(yard);
           }},
          {"he swims on and on, and listens all the same", true,
           [](Yard& yard) {
               yard.Put({-50, -1, -8});
               yard.Get<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1);
               yard.Run(3.5f);
               yard.Get<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 0);
               listens(yard);
           }},
          {"he gets off his board and listens", true,
           [](Yard& yard) {
               const auto skates = [&] {
                   auto* const actor = yard.Bean<ICurrentActorProcessor>().GetCurrentActor();
                   return dynamic_cast<ISkateBoardPlayerActor*>(actor) != nullptr;
               };
               for (const float value : {1, 0}) {
                   yard.Get<IInputManager>().RaiseInputEvent(InputType::Interact, value);
                   yard.Run(0.25f);
               }
               CHECK(skates());
               yard.Run(1);
               CHECK_FALSE(skates());
               listens(yard);
           }},
          {"he is out of breath, and listens upright", true,
           [](Yard& yard) {
               Animator& animator = yard.Player().GetCurrentPlayerPresenter().GetAnimator();
               animator.Play("Tired");
               yard.RunUntil(2, [&] {
                   animator.SetFloat("Stamina", 1);
                   return yard.Bean<IDialogView>().IsActive();
               });
               yard.Run(0.1f);
               CHECK(animator.Bone(HumanBone::Head)->Pose().Position().y > 1.4f);
               listens(yard);
           }}}},
        {people +
             R"({EmptyWaitTask: {waitTime: 0.5}}, {CollectItemFromCustomNPCTask: {pickupName: "Pickup/Quest/Medal"}})",
         {{"they fall before he is asked for one, and he takes it where it lies", true,
           [](Yard& yard) {
               yard.DestroyAll();
               yard.Run(1);
               takesMedal(yard);
           }}}},
        {people + "{KillQuestNPCTask: {}}, {ShowDialogTask: {dialog: 'Tutorial/Stage5 1'}}",
         {{"he listens once they lie", true,
           [](Yard& yard) {
               yard.DestroyAll();
               CHECK(yard.Traces() == "");
               yard.Run(1);
               listens(yard);
           }}}},
        {"{SpawnQwestCarTask: {" + car + "}}, {at: [-200, 213], MoveToTask: {radiusPointDetect: 6}}," +
             "{ShowDialogTask: {dialog: 'Tutorial/Stage5 1'}}",
         {{"he comes there as he gets out, and listens once he stands", true,
           [](Yard& yard) {
               yard.GetIn();
               yard.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetOutFromVehicle(false);
               yard.Run(0.9f);
               CHECK(yard.Bean<IQuestStarter>().GetCurrentTaskName() == "ShowDialogTask");
               CHECK_FALSE(yard.Bean<IDialogView>().IsActive());
               yard.Run(1);
               listens(yard);
           }}}},
        {"{SpawnQwestCarTask: {" + car + "}}, {GetIntoSpawnedCarTask: {}}," +
             "{at: [-200, 206], GetOutToPointTask: {radiusPointDetect: 5}}," +
             "{ShowDialogTask: {dialog: 'Tutorial/Stage5 1'}}",
         {{"he listens once he has got out", true,
           [](Yard& yard) {
               drivesABit(yard);
               CHECK_FALSE(yard.Bean<IDialogView>().IsActive());
               yard.Run(0.5f);
               listens(yard);
           }}}},
        {"{TimelineTask: {film: 'Film/SteelDoor', needPause: true, timeForSkip: 0, canSkipDialog: false, "
         "hideBuildingsInCutscene: [" +
             garage + "]}}",
         {{"he skips it", true, skipsFilm}, {"he watches it", true, waits(11)}, dies}},
        {"{CustomScenarioTask: {CustomScenarioType: 'Stage1Tutorial'}}, {TutorialStageStartedTask: {}}," +
             std::string("{TutorialStageStartedTask: {resetTime: true}}, {EmptyWaitTask: {waitTime: 0.5}},") +
             "{TutorialManagerReleaseTask: {}}, {WaitEndTutorialTask: {}}",
         {{"the quest has seen him do it", true, waits(0.5f)}, dies}},
        {"{CustomScenarioTask: {CustomScenarioType: 'PhotoTutorial'}}, {EmptyWaitTask: {waitTime: 0.5}}," +
             std::string("{StopTutorialScenarioTask: {}}, {WaitEndTutorialTask: {}}"),
         {{"the quest goes on without it", true, waits(0.5f)}}},
        {"{EmptyWaitTask: {waitTime: 0.5}}, {CustomScenarioCheckAbilityTask: {AbilityName: 'Ability/Rope'}}",
         {{"he can't do it", false, waits(0.5f)}, {"he can", true, takes("Ability/Rope", 0.3f)}}},
        {"{GuidedShopTask: {itemName: 'Weapon/SMG/SMG1', buyCustomScenarioType: 'Begin3Tutorial', "
         "equipCustomScenarioType: 'Begin3Tutorial'}}",
         {{"he takes it", true, takes("Weapon/SMG/SMG1", 0.2f)}, {"he closes the guide", false, closesGuide}, dies}},
        {"{EmptyWaitTask: {waitTime: 0.5}}, {FinishQuestIfNoConnectionTask: {failQuest: true}}, {ReloadTask: {}}",
         {{"there is no server", false, waits(0.5f)}}},
        {"{SetBuildingLevelQuestTask: {buildingName: " + garage + ", targetLevel: 1, canDegrade: true}}," +
             "{SkipBuildingTimerQuestTask: {buildingName: " + garage + "}}," +
             "{UnlockBuildingQuestTask: {buildingName: " + garage + "}}," +
             "{WaitBuildingLevelTask: {targetBuilding: " + garage + ", targetLevel: 2}}," +
             "{WaitAreaStateTask: {targetArea: 'Beach', targetState: 'Green'}}",
         {{"he builds, and takes an area", true, buildsAndTakesOver}, dies}},
        {"{WaitOpenMapTask: {}}, {SelectAreaMapMarkTask: {targetArea: 'Beach'}}," +
             std::string("{SelectBuildingMapMarkTask: {targetBuilding: ") + garage + "}}",
         {{"he opens the map", true, opensMap}, dies}},
        {R"({at: [-200, 230], LookOnPointTask: {TransferTime: 0.1, FocusTime: 0.1}},
            {FPSMetricQuestTask: {targetMetricState: "Start"}}, {FPSMetricQuestTask: {targetMetricState: "End"}},
            {SkipGameTutorialTask: {}}, {SetTutorialRewardsReceivedTask: {}}, {GameTutorialCompleteTask: {}},
            {EmptyWaitTask: {waitTime: 0.5}})",
         {{"he is told of it", true, waits(0.5f)}}},
        {"{at: [-215, 190], TrainerTreadmillTask: {isOverrideSetting: true, settings: {totalTime: 1}}}",
         {{"he runs", true, plays({-215, 0, 190}, waits(6))},
          {"he gives up", false, plays({-215, 0, 190}, leavesGame)},
          dies}},
        {"{at: [-185, 190], ATMHackingTask: {isOverrideSetting: true, settings: {criticalDistance: 900, " +
             std::string("scheme: {type: 'SimpleATMScheme', elements: [[0, 0]]}}}}"),
         {{"he is there at once", true, plays({-185, 0, 190}, waits(0.3f))}, dies}},
        {"{at: [-185, 190], ATMHackingTask: {isOverrideSetting: true, settings: {" +
             std::string("scheme: {type: 'SimpleATMScheme', elements: [[0, 0], [1, 1]]}}}}"),
         {{"he gives up", false, plays({-185, 0, 190}, leavesGame)}}},
    };
}

void PlayAll(Yard& yard, const std::vector<Errand>& errands) {
    auto ends = Hear<QuestFinishedEvent>(yard.Bean<IQuestManager>());
    for (size_t i = 0; i < errands.size(); ++i) {
        for (const Ending& ending : errands[i].endings) {
            for (const int time : {1, 2}) {
                INFO(errands[i].tasks << "\n" << ending.how << ", time " << time);
                ends.all.clear();
                yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
                yard.Run(0.3f);
                CHECK(ends.all.empty());
                ending.act(yard);
                CHECK(ends.all.size() == 1);
                if (ends.all.empty()) yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
                if (!ends.all.empty()) CHECK(ends.all.front().IsCompleted == ending.isWon);
                yard.ClearUp();
                CHECK(yard.Traces() == "");
            }
        }
    }
}

}  // namespace

TEST_CASE("however a quest ends, it leaves nothing behind, and can begin again") {
    const std::vector<Errand> errands = AllErrands();
    Yard yard(errands);
    REQUIRE(yard.Traces() == "");
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    yard.Run(0.3f);
    CHECK(yard.Traces() ==
          "a mark , QuestRoute/Line, Arrival(Clone), QuestPad, a clock, no deliveries, a blocked door, "
          "a lent weapon, frozen health, blind police, ");
    yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
    yard.Run(1);
    PlayAll(yard, errands);
}

TEST_CASE("nor do quests that need talks, films, hints, houses, the map or games") {
    const std::vector<Errand> errands = ErrandsElsewhere();
    Yard yard(errands);
    REQUIRE(yard.Traces() == "");
    PlayAll(yard, errands);
}

TEST_CASE("who loses a quest is told why, also if it has a last talk for that") {
    const std::string ends = ", {EmptyWaitTask: {waitTime: 9}}, {id: 'talk', EmptyWaitTask: {waitTime: 0.2}}";
    const std::vector<std::pair<Errand, std::string>> cases = {
        {{"{at: [-300, 200], SetQuestZoneTask: {zoneRadius: 5, failRadius: 5}}" + ends, {}}, "You wandered off."},
        {{"{SetFailTasksTask: {failTasks: ['talk']}}, {StartQuestTimerTask: {questTimeLimit: 0.2}}" + ends, {}},
         "Too slow. Time's up."},
        {{"{AvoidingChaseCarTask: {" + chased + "avoidDistance: 60}}",
          {{"", false,
            [](Yard& yard) {
                yard.Run(2);  // he has been told to lose them
                yard.Quest().VehicleWasDestroy(yard.Newest());
            }}}},
         "You were meant to lose them, not wreck them."},
    };
    std::vector<Errand> errands;
    for (const auto& each : cases) errands.push_back(each.first);
    Yard yard(errands);
    for (size_t i = 0; i < cases.size(); ++i) {
        yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
        yard.Run(0.2f);
        for (const Ending& ending : errands[i].endings) ending.act(yard);
        yard.Run(1);
        CHECK(!yard.Bean<IQuestManager>().IsQuestActive());
        CHECK(engine::ScreenProbe(yard.world).Text("Messages/MessageLine(Clone)") == cases[i].second);
        yard.Run(4);
    }
}

TEST_CASE("whom he is sent to stands there before he comes, in peace until he is there or hurts one of them") {
    std::string behaviour = "ChaseAndAttackPlayer";
    bool isHurt = false;
    SUBCASE("he gets there") {}
    SUBCASE("he hurts one") { isHurt = true; }
    SUBCASE("he hurts one who was only to talk") {
        isHurt = true;
        behaviour = "QuestActor1";
    }
    const std::vector<Errand> errands = {
        {"{at: [-200, 240], MoveToTask: {radiusPointDetect: 4}}, {SpawnQuestNPCTask: {spawnsNPC: [{BehaviourType: '" +
             behaviour + "', NPCName: 'NPC/Home/Lvl-1', ForceUseWeapon: 'NPCWeapon/Fist'," +
             "places: [[-200, 165], [-197, 165]]}]}}, {KillQuestNPCTask: {}}",
         {}}};
    Yard yard(errands);
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    yard.Run(4);
    const std::set<int> people = yard.Strangers();
    REQUIRE(people.size() == 2);
    const auto haveMoved = [&] {
        Vec3 head;
        return yard.Bean<INPCManager>().GetNPCPosition(*people.rbegin(), head).z > 168;
    };
    CHECK_FALSE(haveMoved());
    isHurt ? yard.Destroy(*people.begin()) : yard.Put({-200, 0, 240});
    yard.Run(3);
    CHECK(haveMoved());
    CHECK(yard.Strangers().size() <= 2);
    yard.DestroyAll();
    yard.Put({-200, 0, 240});
    yard.Run(0.2f);
    CHECK_FALSE(yard.Bean<IQuestManager>().IsQuestActive());
}

TEST_CASE("whoever comes to attack him before his eyes comes round a corner, if there is one") {
    const Vec3 place(-200, 0, 216);
    const std::vector<Errand> errands = {{R"({EmptyWaitTask: {waitTime: 0.5}}, {SpawnQuestNPCTask: {spawnsNPC: [{
            NPCName: "NPC/Home/Lvl-1", BehaviourType: "ChaseAndAttackPlayer", places: [[-200, 216], [-198, 216]]}]}},
            {KillQuestNPCTask: {}})",
                                          {}}};
    Yard yard(errands);
    bool hasCorner = false;
    SUBCASE("there is none") {}
    SUBCASE("there is a wall") {
        hasCorner = true;
        Object& wall = yard.world.GetScenes().Active().Create("Wall");
        wall.Pose().SetPosition(place + Vec3(-6, 0, 3));
        wall.Add<BoxCollider>().SetSize({6, 8, 0.4f});
        yard.Run(0.1f);
    }
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    CHECK(yard.RunUntil(1, [&] { return yard.Bean<IQuestStarter>().GetCurrentTaskName() == "KillQuestNPCTask"; }));
    const std::set<int> people = yard.Strangers();
    REQUIRE(people.size() == 2);
    for (const int each : people) {
        Vec3 head;
        const Vec3 at = yard.Bean<INPCManager>().GetNPCPosition(each, head);
        CHECK(yard.Bean<IGameCamera>().IsInSight(at, 50) != hasCorner);
        CHECK(Distance(at, place) < (hasCorner ? 13 : 3));
        CHECK(Distance(at, Yard::Start) > 13);
    }
}

TEST_CASE("what a quest has put up stays until he is away, or makes room when it begins anew") {
    const std::vector<Errand> errands = {{R"(
        {SpawnCustomPrefabTask: {spawnedPrefab: "Quest/Mushrooms", spawnPosition: [-200, 210]}},
        {ManagePDOTask: {action: "Spawn", pdos: [{prop: "Prop/Crate", places: [[-204, 210]]}]}},
        {EmptyWaitTask: {waitTime: 0.5}})",
                                          {}}};
    Yard yard(errands);
    const auto isThere = [&] { return engine::FindShown(yard.world, "Mushrooms(Clone)") != nullptr; };
    for (const int time : {1, 2}) {
        INFO("time " << time);
        yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
        yard.Run(2);
        REQUIRE_FALSE(yard.Bean<IQuestManager>().IsQuestActive());
        CHECK(isThere());
        CHECK(yard.Strangers().size() == 1);
    }
    yard.Put({-200, 0, 290});
    yard.Run(1);
    CHECK_FALSE(isThere());
    yard.Put(Yard::Start);
    yard.Run(1);
    CHECK(yard.Strangers().empty());
}

TEST_CASE("nobody strolls or stands between a film's camera and what it shows") {
    const std::vector<Errand> errands = {
        {"{EmptyWaitTask: {waitTime: 0.5}}, {TimelineTask: {film: 'Film/Arrival'}}, {EmptyWaitTask: {waitTime: 99}}",
         {}}};
    Yard yard(errands);
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    yard.Run(0.1f);
    yard.Put({-18, 0, 40});
    auto& people = yard.Bean<Zan::Mission::Pedestrian::IPedestrianHolder>();
    RoadPoint west;
    west.Point = {-40, 0, 8};
    people.SpawnWalker("NPC/Civilian_coward/Man_1", {-18, 0, 10}, west);
    people.SpawnWalker("NPC/Civilian_coward/Woman_1", {-10, 0, 8}, west);
    const int needed = ParkCar(yard.world, "Vehicle/CarSmall/1", {-21, 0, 2}, 0);
    const int strangers = ParkCar(yard.world, "Vehicle/CarSmall/1", {-17, 0, 2}, 0);
    auto& traffic = yard.Bean<ITrafficManager>();
    traffic.SetCarRemovableInactiveSector(strangers, true);
    yard.Run(4.2f);
    REQUIRE(people.All().size() == 1);
    CHECK(people.All().front()->Position().x > -14);
    CHECK_FALSE(traffic.IsContainsID(strangers));
    CHECK(traffic.IsContainsID(needed));
    yard.Run(25);
    REQUIRE(people.All().size() == 1);
    CHECK(people.All().front()->Position().x < -30);  // the film has ended
}

TEST_CASE("whatever he does, a quest and its films take him to where they want him, and he stands there unhurt") {
    const std::string later = "{EmptyWaitTask: {waitTime: 3}}, ", rest = ", {EmptyWaitTask: {waitTime: 99}}";
    const auto film = [&](const std::string& needsPause) {
        return later + "{TimelineTask: {film: 'Film/Arrival', timeForSkip: 0, needPause: " + needsPause +
               ", teleportPlayerToMannequinLastPoint: true}}" + rest;
    };
    const std::vector<Errand> errands = {
        {later + "{TeleportPlayerToPositionTask: {teleportPosition: [-18, 14], forceTeleport: true}}" + rest, {}},
        {film("true"), {}},
        {film("false"), {}}};
    Yard yard(errands);
    for (const char* const ability : {"Ability/Fly", "Ability/WallClimbing"})
        yard.Get<IStorageManager>().GiveReward({ability, 1});
    const auto press = [&](InputType type, float value) {
        yard.Get<IInputManager>().RaiseInputEvent(type, value);
        yard.Run(0.04f);
    };
    const auto tap = [&](InputType type) {
        press(type, 1);
        press(type, 0);
    };
    const std::map<std::string, std::function<void()>> ways = {
        {"jumps",
         [&] {
             yard.Run(2.8f);
             tap(InputType::Jump);
         }},
        {"skates",
         [&] {
             yard.Run(0.4f);
             tap(InputType::Interact);
             yard.Run(0.7f);
             press(InputType::VerticalMove, 1);
             yard.Run(1);
         }},
        {"climbs",
         [&] {
             yard.Put({-20, 0.1f, 82.5f});
             yard.Run(0.5f);
             press(InputType::VerticalMove, 1);
             tap(InputType::Jump);
             yard.Run(0.7f);
         }},
        {"falls",
         [&] {
             yard.Put({-200, 120, 200});
             yard.Run(1.4f);
         }},
        {"glides",
         [&] {
             yard.Put({-200, 45, 200});
             yard.Run(1.4f);
             tap(InputType::Parachute);
         }},
        {"flies",
         [&] {
             yard.Put({-200, 12, 200});
             tap(InputType::Jetpack);
         }},
    };
    const auto standsAt = [&](Vec3 place) {
        return yard.Bean<ICurrentActorProcessor>().GetCurrentActor() == &yard.Bean<IDefaultPlayerActor>() &&
               Distance(yard.Player().GetPlayerPosition(), place) < 1 &&
               yard.Player().GetPlayerHP() == yard.Player().GetPlayerMaxHP();
    };
    for (const auto& [way, begin] : ways) {
        for (size_t i = 0; i < errands.size(); ++i) {
            INFO(way << ", quest " << i);
            begin();
            press(InputType::VerticalMove, 0);
            CHECK(yard.Player().IsCanTeleportPlayer(Yard::Start, {}, false));  // or its offer refuses him
            yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
            yard.Run(0.1f);
            CHECK(standsAt(Yard::Start));
            begin();
            yard.Run(4);
            if (i > 0) {
                CHECK(yard.Player().GetPlayerPosition().y > -0.1f);
                ScreenProbe(yard.world).Click("Cutscene/SkipButton");
            }
            press(InputType::VerticalMove, 0);
            yard.Run(0.5f);
            CHECK(standsAt({-18, 0, 14}));
            CHECK(yard.Bean<IQuestManager>().IsQuestActive());
            yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
        }
    }
}

/// A quest whose film stops time, and one whose film doesn't. `before` are tasks, `settings` those of the film.
static std::vector<Errand> FilmsOfArrival(const std::string& before, const std::string& settings) {
    std::vector<Errand> errands;
    for (const std::string needsPause : {"true", "false"}) {
        errands.push_back({before + "{TimelineTask: {film: 'Film/Arrival', timeForSkip: 0, needPause: " + needsPause +
                               settings + "}}, {EmptyWaitTask: {waitTime: 99}}",
                           {}});
    }
    return errands;
}

TEST_CASE("from the first picture after a film on the view is behind him") {
    const std::vector<Errand> errands = FilmsOfArrival("", ", teleportPlayerToMannequinLastPoint: true");
    Yard yard(errands);
    for (size_t i = 0; i < errands.size(); ++i) {
        INFO("quest " << i);
        yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
        yard.Run(2);
        ScreenProbe(yard.world).Click("Cutscene/SkipButton");
        REQUIRE(yard.RunUntil(1, [&] { return !engine::FindShown(yard.world, "Arrival(Clone)/Camera"); }));
        const Vec3 ahead = yard.Player().GetCurrentPlayerPresenter().GetTransform().Pose().Forward();
        CHECK(Angle(yard.Bean<ICameraManager>().GetGameCameraForward().Flat(), ahead.Flat()) < 5);
        yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
        yard.Run(4);
    }
}

TEST_CASE("whoever falls, gets into a car or sits in it when a film begins goes on with that after it") {
    const std::vector<Errand> errands =
        FilmsOfArrival("{SpawnQwestCarTask: {" + car + "}}, {EmptyWaitTask: {waitTime: 3}},", "");
    Yard yard(errands);
    const auto falls = [&] {
        yard.Bean<ICurrentActorProcessor>().PlayerExplode({0, 100, 0}, DamageType::Simple, 5, ForceMode::Impulse);
    };
    const std::map<std::string, std::function<void()>> ways = {
        {"falls",
         [&] {
             yard.Run(1);
             falls();
             yard.Run(2);
         }},
        {"gets in",
         [&] {
             yard.Run(2.5f);
             yard.Put({-200, 0.1f, 204});
             yard.Run(0.1f);
             yard.Get<IInputManager>().RaiseInputEvent(InputType::Interact, 1);
             yard.Get<IInputManager>().RaiseInputEvent(InputType::Interact, 0);
             yard.Run(0.4f);
         }},
        {"sits",
         [&] {
             yard.GetIn();
             yard.Run(2.9f);
         }},
    };
    for (const auto& [way, begin] : ways) {
        for (size_t i = 0; i < errands.size(); ++i) {
            INFO(way << ", quest " << i);
            yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
            yard.Run(0.1f);
            begin();
            yard.Run(7);
            ScreenProbe(yard.world).Click("Cutscene/SkipButton");
            yard.Run(6);
            CHECK(yard.Player().GetPlayerPosition().y > -0.05f);
            CHECK(yard.Player().GetPlayerVelocity().Length() < 0.05f);
            CHECK(yard.Player().IsPlayerCarDrive() == (way != "falls"));
            yard.GetOut();
            falls();
            CHECK(yard.RunUntil(3, [&] { return yard.Player().GetPlayerPosition().y < 0.5f; }));
            yard.Run(6);
            yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
            yard.ClearUp();
        }
    }
}

TEST_CASE("whoever sits in a car stands where a film or the quest puts him, and the car where he left it") {
    const std::string drives =
        "{SpawnQwestCarTask: {" + car + "putPlayerInCar: true}}, {EmptyWaitTask: {waitTime: 1}},";
    std::vector<Errand> errands = FilmsOfArrival(drives, ", teleportPlayerToMannequinLastPoint: true");
    errands.push_back({drives + "{TeleportPlayerToPositionTask: {teleportPosition: [-18, 14], forceTeleport: true}}," +
                           "{EmptyWaitTask: {waitTime: 99}}",
                       {}});
    Yard yard(errands);
    for (size_t i = 0; i < errands.size(); ++i) {
        INFO("quest " << i);
        yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
        yard.Run(0.5f);
        REQUIRE(yard.Player().IsPlayerCarDrive());
        yard.Run(1.5f);
        ScreenProbe screen(yard.world);
        if (screen.IsShown("Cutscene/SkipButton")) screen.Click("Cutscene/SkipButton");
        yard.Run(0.5f);
        CHECK(yard.Bean<ICurrentActorProcessor>().GetCurrentActor() == &yard.Bean<IDefaultPlayerActor>());
        CHECK(Distance(yard.Player().GetPlayerPosition(), {-18, 0, 14}) < 1);
        CHECK(yard.Bean<IQuestVehicles>().IsHisVehicleNear({-200, 0, 206}, 1));
        yard.Bean<IQuestManager>().FailCurrentQuest(QuestLoss::Other);
        yard.ClearUp();
    }
}

TEST_CASE("a quest that leads into another mode is over by then") {
    Yard yard(
        std::vector<Errand>{{"{EmptyWaitTask: {waitTime: 0.2}}, {RunGameModeTask: {modeType: 'Playground'}}", {}}});
    const auto ends = Hear<QuestFinishedEvent>(yard.Bean<IQuestManager>());
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    yard.Run(2);
    REQUIRE(ends.all.size() == 1);
    CHECK(ends.all.front().IsCompleted);
    CHECK(!yard.Bean<IQuestManager>().IsQuestActive());
    CHECK(yard.Traces() == "");
}

TEST_CASE("a quest that can't be played is named at the start, and left out") {
    struct Case {
        std::string tasks, complaint;
    };
    const std::vector<Case> cases = {
        {"{SpawnQuestNPCTask: {spawnsNPC: [{NPCName: 'NPC/Nobody', SpawnPosition: [0, 0]}]}}", "NPC/Nobody"},
        {"{SpawnQwestCarTask: {vehicleName: 'Vehicle/None', spawnPosition: [0, 0]}}", "Vehicle/None"},
        {"{WaitAreaStateTask: {targetArea: 'Atlantis'}}", "Atlantis"},
        {"{SpawnQuestNPCTask: {spawnsNPC: []}}", "spawnsNPC"},
        {"{SpawnQuestNPCTask: {spawnsNPC: [{NPCName: 'NPC/Home/Lvl-1'}]}}", "SpawnPosition"},
        {"{DestroyMoveCarTask: {vehicleName: 'Vehicle/CarMedium/1', spawnPosition: [0, 0]}}", "wayPoints"},
        {"{MoveToTask: {}}", "no place"},
        {"{KillQuestNPCTask: {}}", "SpawnQuestNPCTask"},
        {"{AddQuestWeaponTask: {weapons: []}}", "weapons"},
        {"{ShowDialogTask: {dialog: 'Nobody says this'}}", "Nobody says this"},
        {"{TimelineTask: {film: 'Film/Missing'}}", "Film/Missing"},
        {"{CustomScenarioTask: {CustomScenarioType: 'Stage9Tutorial'}}", "Stage9Tutorial"},
        {"{WaitBuildingLevelTask: {targetBuilding: 'Mechanic/Castle'}}", "Mechanic/Castle"},
        {"{WaitBuildingLevelTask: {}}", "targetBuilding"},
        {"{SetFailTasksTask: {failTasks: ['nowhere']}}", "nowhere"},
        {"{ATMHackingTask: {}}", "no place"},
        {"{SpawnQwestCarTask: {" + car + "vehicleGroup: 'Enemy'}}, {GetIntoSpawnedCarTask: {}}", "for him"},
        {"{SpawnQwestCarTask: {" + car + "}}, {at: [0, 0], DriveToPointTask: {}}", "puts him in a vehicle"},
    };
    std::vector<Errand> errands;
    for (const Case& each : cases) errands.push_back({each.tasks, {}});
    engine::LogCapture log;
    const Zan::Global::Content::ContentNames names{engine::Files(GAME_DATA)};  // as in the check of all data
    Yard yard(errands, &names);
    const std::vector<std::string> lines = log.Take();
    for (size_t i = 0; i < cases.size(); ++i) {
        INFO(cases[i].tasks);
        CHECK(!yard.Bean<IQuestStarter>().HasQuest(Yard::Name(i)));
        CHECK(std::ranges::any_of(lines, [&](const std::string& line) {
            return line.find(Yard::Name(i)) != std::string::npos && line.find(cases[i].complaint) != std::string::npos;
        }));
    }
}

TEST_CASE("whoever doesn't exist ends the quest that wants him, with a line in the log") {
    const std::vector<Errand> errands = {
        {"{SpawnQuestNPCTask: {spawnsNPC: [{NPCName: 'NPC/Nobody', SpawnPosition: [-200, 210]}]}}, {KillQuestNPCTask: "
         "{}}",
         {}},
        {"{SpawnQwestCarTask: {vehicleName: 'Vehicle/None', spawnPosition: [-200, 210]}}, {GetIntoSpawnedCarTask: {}}",
         {}},
        {"{SpawnBossTask: {spawnBosses: [{BossName: 'Boss/Nobody', SpawnPosition: [-200, 210]}]}}, {KillBossTask: {}}",
         {}},
        {people + "{CollectItemFromCustomNPCTask: {pickupName: 'Pickup/Nothing'}}", {{"", false, destroys}}},
        {"{TimelineTask: {film: 'Quest/Arrival'}}", {}},
        {"{WaitAreaStateTask: {targetArea: 'Atlantis'}}", {}},
        {"{WaitBuildingLevelTask: {targetBuilding: 'Mechanic/Castle'}}", {}},
        {"{at: [-200, 200], ATMHackingTask: {isOverrideSetting: true}}", {}},  // there is no line through it
    };
    Yard yard(errands);
    for (size_t i = 0; i < errands.size(); ++i) {
        INFO(errands[i].tasks);
        engine::LogCapture log;
        yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(i));
        yard.Run(0.3f);
        for (const Ending& ending : errands[i].endings) ending.act(yard);
        yard.Run(1);
        CHECK(!log.Take().empty());
        CHECK(!yard.Bean<IQuestManager>().IsQuestActive());
    }
}

TEST_CASE("what his stars have earned is paid at the next start, once, if the program was ended while they showed") {
    Yard yard(std::vector<Errand>{
        {"], isStarable: true, starThresholds: {thresholds: [{Score: 1}]}, rewardContainers: [", {}}});
    auto& storage = yard.Get<IStorageManager>();
    const int money = storage.Money();
    EarnedByStars earned{Yard::Name(0), {}};
    earned.Reward.Rewards = {{Currencies::Money, 300}};
    yard.Get<IPreferenceManager>().SaveValue("UnpaidStars", earned);
    for (int start = 0; start < 2; ++start) {
        for (const char* const mode : {"None", "Playground"}) {
            yard.Get<IGameModeManager>().RunGameMode(mode);
            yard.Run(1);
        }
        CHECK(storage.Money() == money + 300);
    }
}

TEST_CASE("who turns to another program while his stars show still sees afterwards what they have earned") {
    Yard yard(
        std::vector<Errand>{{R"({EmptyWaitTask: {waitTime: 0.3}}], isStarable: true, starThresholds: {thresholds: [
                {Score: 0, MainRewards: {Rewards: [{RewardName: "Currency/Money", Count: 300}]}}]}, rewardContainers: [)",
                             {}}});
    auto& storage = yard.Get<IStorageManager>();
    const int money = storage.Money();
    yard.Bean<IQuestStarter>().StartQuestNow(Yard::Name(0));
    auto& stars = yard.Bean<IGameStarsView>();
    REQUIRE(yard.RunUntil(5, [&] { return stars.IsActive(); }));
    SUBCASE("he stays") {}
    SUBCASE("he is away") {
        yard.world.Get<Device>().savingSignal.Raise([](const auto& tell) { tell(); });
        CHECK(storage.Money() == money + 300);
    }
    stars.Close();
    CHECK(yard.Bean<IGameRewardView>().IsActive());
    CHECK(storage.Money() == money + 300);
}
