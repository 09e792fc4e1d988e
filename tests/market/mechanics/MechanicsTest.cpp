#include <doctest/doctest.h>

#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/mechanics/MechanicInfo.h"
#include "services/achievements/IAchievementManager.h"
#include "services/items/ShopItemInfo.h"
#include "tests/Game.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/progression/FakeBuildingManager.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

namespace {

struct Achievements : Tracked, virtual IAchievementManager {
    int opened = 0;
    void SendEvent(AchievementType type, float) override { opened += type == AchievementType::OpenLabMechanic; }
};

struct Buildings : FakeBuildingManager {
    using IEventController::RaiseEvent;
};

struct Workshops {
    FakeDatabaseManager database{R"({
        Lab: {type: "MechanicInfo", achievementTypeForOpenMechanic: "OpenLabMechanic", buildingUpgradeOrder: [
            {BuildingName: "Shed", BuildingLevel: 0}, {BuildingName: "Tower", BuildingLevel: 1}, {BuildingName: "Shed", BuildingLevel: 2}]},
        Gym: {type: "MechanicInfo", buildingUpgradeOrder: [{BuildingName: "Shed", BuildingLevel: 1}]}})"};
    Buildings buildings;
    Achievements achievements;
    TestContext test{database, buildings, achievements};
};

std::string Text(const std::vector<UpgradedMechanic>& mechanics) {
    std::string text;
    for (const auto& each : mechanics) text += each.MechanicName + std::to_string(each.MechanicLevel) + " ";
    return text;
}
std::string Text(const std::vector<BuildingUpgradeDependency>& upgrades) {
    std::string text;
    for (const auto& each : upgrades) text += each.BuildingName + std::to_string(each.BuildingLevel) + " ";
    return text;
}

}  // namespace

TEST_CASE_FIXTURE(Workshops, "buildings raise mechanics, in their order") {
    buildings.levels["Shed"] = 2;
    auto& mechanics = test.Start<IMechanicsManager>();
    const auto news = Hear<MechanicIncreasedEvent>(mechanics);
    CHECK(mechanics.GetMechanicLevel("Lab") == 1);  // the shed is high enough for its third, too
    CHECK(achievements.opened == 1);

    buildings.levels["Tower"] = 1;
    buildings.RaiseEvent<BuildingUpgradedEvent>({"Kiosk", 1, BuildingType::Property});
    CHECK(news.all.empty());
    buildings.SetBuildingLevel("Tower", 1);
    REQUIRE(news.all.size() == 1);
    CHECK(news.all[0].CurrentLevel == 3);
    buildings.SetBuildingLevel("Shed", -1);
    CHECK(mechanics.GetMechanicLevel("Lab") == 3);
    CHECK(achievements.opened == 1);

    mechanics.IncreaseMechanicLevel("Lab");
    CHECK(mechanics.GetMechanicLevel("Lab") == 4);
    CHECK_THROWS(mechanics.GetMechanicLevel("Pub"));
    CHECK_THROWS(mechanics.IncreaseMechanicLevel("Pub"));
    CHECK(mechanics.GetMechanicInfoByName("Pub") == nullptr);
}

TEST_CASE_FIXTURE(Workshops, "a building tells what it opens, and what has to stand before it") {
    auto& mechanics = test.Start<IMechanicsManager>();
    CHECK(Text(mechanics.GetBuildingUpgradedMechanics("Shed", 2, true)) == "Lab1 Gym1 ");
    CHECK(Text(mechanics.GetBuildingUpgradedMechanics("Shed", 2, false)) == "Lab3 ");
    CHECK(Text(mechanics.GetBuildingUpgradedMechanics("Shed", -1, true)) == "");
    CHECK(mechanics.GetBuildingForUpgradeMechanicToLevel("Lab", 2) == "Tower");
    CHECK_THROWS(mechanics.GetBuildingForUpgradeMechanicToLevel("Lab", 0));
    CHECK_THROWS(mechanics.GetBuildingForUpgradeMechanicToLevel("Lab", 4));

    CHECK(Text(mechanics.GetBuildingUpgradeDependencies("Shed", 2)) == "Shed2 Tower1 ");
    buildings.levels["Shed"] = 0;
    CHECK(Text(mechanics.GetBuildingUpgradeDependencies("Shed", 2)) == "Tower1 Shed2 ");
    buildings.levels["Tower"] = 1;
    CHECK(Text(mechanics.GetBuildingUpgradeDependencies("Shed", 2)) == "Shed2 ");
    CHECK(Text(mechanics.GetBuildingUpgradeDependencies("Kiosk", 0)) == "Kiosk0 ");
}

TEST_CASE_FIXTURE(Game, "his home opens the first sellers, and who has all buildings can buy all that has a price") {
    auto& mechanics = Get<IMechanicsManager>();
    auto& buildings = Get<IBuildingManager>();
    const auto all = Get<IDatabaseManager>().GetAllInfoByType<MechanicInfo>();
    const auto open = [&] {
        std::string names;
        for (const auto* each : all) names += mechanics.GetMechanicLevel(each->GetName()) ? each->GetName() + " " : "";
        return names;
    };
    CHECK(open() == "");
    buildings.SetBuildingLevel("Mechanic/StartPlayerHome", 1);
    CHECK(open() == "Mechanics/Vehicle Mechanics/Armory Mechanics/Clothes Mechanics/Gym ");

    for (const auto* each : all) {
        for (const auto& step : each->buildingUpgradeOrder) {
            if (buildings.GetBuildingLevel(step.BuildingName) < step.BuildingLevel)
                buildings.SetBuildingLevel(step.BuildingName, step.BuildingLevel);
        }
    }
    int priced = 0;
    for (const auto* item : Get<IDatabaseManager>().GetAllInfoByType<ShopItemInfo>()) {
        if (item->currencyPrice == 0 || item->marketCategories.empty()) continue;
        ++priced;
        CAPTURE(item->GetName());
        const MascotInfo* const seller = Get<IMascotManager>().GetMascotInfo(item->mascotOwner);
        REQUIRE(seller);
        CHECK(mechanics.GetMechanicLevel(seller->mechanicName) >= item->mascotOwnerMechanicLevelRequired);
    }
    CHECK(priced > 250);
}

TEST_CASE("the check of all data names mechanics that can't open") {
    const auto complaint = [](const std::string& others) {
        const FakeDatabaseManager database(("{A: {type: 'MechanicInfo', buildingUpgradeOrder: [" + others).c_str());
        return database.GetInfo<MechanicInfo>("A").Complaint(database);
    };
    CHECK(complaint("{BuildingName: 'X'}, {BuildingName: 'Y'}]}}") == "");
    CHECK(complaint("]}}").starts_with("can never open"));
    CHECK(complaint("{BuildingLevel: 1}]}}") == "has a level that no building opens");
    CHECK(complaint("{BuildingName: 'X'}, {BuildingName: 'Y'}]}, B: {type: 'MechanicInfo', buildingUpgradeOrder: ["
                    "{BuildingName: 'Y'}, {BuildingName: 'X'}]}}")
              .starts_with("X can't be raised to level 0"));
    CHECK(complaint("{BuildingName: 'X'}, {BuildingName: 'X'}]}}").starts_with("X can't be raised to level 0"));
}
