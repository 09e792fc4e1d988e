#include "engine/navigation/Navigation.h"
#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/tasks/IQuestTask.h"
#include "tests/ManagerTest.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/progression/FakeBuildingManager.h"
#include "tests/quests/FakeQuestManager.h"
#include "world/loot/LootInfo.h"
#include "world/pickups/IPickupManager.h"

using namespace Vontra;

namespace {

/// Things lie where they were put.
struct FakePickupManager : Tracked, virtual IPickupManager {
    std::vector<int> lying;
    int last = 0;

    bool IsContainsID(int id) const override { return std::ranges::count(lying, id) > 0; }
    int CreatePickupNonConsumable(const std::string&, int, Vec3, Quat, bool, PickupCallback) override {
        return lying.emplace_back(++last);
    }
    int CreatePickupConsumable(const std::string&, int, Vec3, Quat, float, bool, PickupCallback) override { return -1; }
    int CreatePickupFlyOut(const std::string&, int, Vec3, bool, Vec3, Collider*, PickupCallback) override { return -1; }
    int CreatePickupFlyOut(const std::string&, int, Vec3) override { return -1; }
    bool RemovePickup(int id) override { return std::erase(lying, id) > 0; }
    void FlyOutLanded(int, Vec3) override {}
    void DropLoot(const std::vector<Zan::Mission::Loot::Drop>&, Vec3, Vec3) override {}
};

struct Run {
    std::string reports;
    void Start(IQuestTask& task) {
        task.StartTask(
            [this](TaskStatus status) { reports += status == TaskStatus::Failed ? "failed " : "finished "; });
    }
};

}  // namespace

TEST_CASE("whom the player has hurt enough drops one thing, and what is left lying goes with the task") {
    FakePlayerManager player;
    FakePickupManager pickups;
    Random random;
    Navigation navigation;
    TestContext test(player, pickups, random, navigation);
    auto& task = test.Start<IQuestTask>(
        "{type: 'CollectItemFromNPCFactionTask', pickupName: 'Pickup/Quest/Medal', npcFraction: 'Gangster',"
        " targetPickupCount: 2, dropItemIfDie: false, percentHPDrop: 30}");
    Run run;
    run.Start(task);

    constexpr int Stranger = 7;
    const auto hurt = [&](int npc, int attacker, FractionType fraction, float health) {
        task.NPCChangeHPAction(npc, attacker, {}, fraction, health, 100);
    };
    hurt(10, 1, FractionType::Gangster, 30.6f);
    hurt(10, Stranger, FractionType::Gangster, 20);
    hurt(11, 1, FractionType::Civilian, 20);
    CHECK(pickups.lying.empty());
    hurt(10, 1, FractionType::Gangster, 30.4f);
    hurt(10, 1, FractionType::Gangster, 10);
    task.NpcKilledAction(10, 1, {}, FractionType::Gangster);
    CHECK(pickups.lying.size() == 1);
    task.NpcKilledAction(12, 1, {}, FractionType::Gangster);  // of one blow
    task.NpcKilledAction(13, 1, {}, FractionType::Gangster);
    CHECK(pickups.lying.size() == 3);

    const auto take = [&](const char* what, int id) {
        pickups.RemovePickup(id);
        task.PickUpTaskItemAction(what, 5);  // a stack is one thing
        task.RemoveItemById(id);
    };
    take("Pickup/Quest/Medal", 1);
    take("Pickup/Cash", 99);
    CHECK(run.reports.empty());
    take("Pickup/Quest/Medal", 2);
    CHECK(run.reports == "finished ");
    CHECK(pickups.lying.empty());
}

TEST_CASE("a quest makes a house larger, and smaller only if it may") {
    FakeBuildingManager buildings;
    TestContext test(buildings);
    struct Case {
        int before, wanted;
        const char* canDegrade;
        int after;
    };
    for (const Case& each : {Case{0, 2, "false", 2}, Case{3, 2, "false", 3}, Case{3, 2, "true", 2}}) {
        buildings.levels["House"] = each.before;
        Run run;
        run.Start(test.Start<IQuestTask>(("{type: 'SetBuildingLevelQuestTask', buildingName: 'House', targetLevel: " +
                                          std::to_string(each.wanted) + ", canDegrade: " + each.canDegrade + "}")
                                             .c_str()));
        CHECK(buildings.levels["House"] == each.after);
        CHECK(run.reports == "finished ");
    }
}
