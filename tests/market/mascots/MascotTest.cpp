#include <doctest/doctest.h>

#include <set>

#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "tests/TestContext.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

TEST_CASE("sellers are found by name and by trade, and have something to say") {
    FakeDatabaseManager database(R"({
        Olga: {type: "MascotInfo", mechanicName: "Guns", marketPreviewItemNamePerLevel: ["Home", "Cellar", "Hall"], marketCategories: [
            {MarketCategoryType: "Pistols", Coments: ["a", "b", "c"], UniqueComment: [{ItemName: "Colt", Comments: ["mine"]}]}]},
        Twin: {like: "Olga", mascotType: "Secret"}})");
    TestContext test(database);
    auto& sellers = test.Start<IMascotManager>();
    const MascotInfo& olga = *sellers.GetMascotInfo("Olga");
    CHECK(sellers.GetMascotInfos().size() == 2);
    CHECK(sellers.GetMascotInfoForMechanic("Guns") == &olga);
    CHECK(sellers.GetMascotInfoForMechanic("Cakes") == nullptr);
    CHECK(sellers.GetMascotInfo("Nobody") == nullptr);
    CHECK(sellers.IsMascotSecret("Twin"));
    CHECK_FALSE(sellers.IsMascotSecret("Olga"));
    CHECK_THROWS(sellers.IsMascotSecret("Nobody"));

    for (const auto& [level, shop] : {std::pair(0, "Home"), {1, "Home"}, {2, "Cellar"}, {7, "Hall"}}) {
        CHECK(olga.GetMarketPreviewItemContainer(level) == shop);
    }
    CHECK(olga.GetItemComment("Colt", MarketCategoryType::Pistols) == "mine");
    CHECK(olga.GetItemComment("Colt", MarketCategoryType::Cars) == "");
    std::set<std::string> said;
    for (int i = 0; i < 50; ++i) said.insert(olga.GetItemComment("Luger", MarketCategoryType::Pistols));
    CHECK(said == std::set<std::string>{"a", "b", "c"});
}

TEST_CASE("the check of all data names sellers who would stop the market") {
    const auto complaint = [](const std::string& seller) {
        const FakeDatabaseManager database((R"({
            Guns: {type: "MechanicInfo", buildingUpgradeOrder: [{BuildingName: "Shed"}]},
            Colt: {type: "ItemInfo", mascotOwner: "Tick", mascotOwnerMechanicLevelRequired: 1, marketCategories: ["Pistols"]},
            Gatling: {like: "Colt", mascotOwner: "Olga", mascotOwnerMechanicLevelRequired: 2},
            Tick: {type: "MascotInfo", marketPreviewItemNamePerLevel: ["Home"], mechanicName: "Guns"}, )" +
                                            seller + "}")
                                               .c_str());
        const auto sellers = database.GetAllInfoByType<MascotInfo>();
        return sellers.back()->Complaint(database);
    };
    CHECK(complaint("") == "");
    CHECK(complaint("Ben: {like: 'Tick', marketPreviewItemNamePerLevel: []}").starts_with("has no shop"));
    CHECK(complaint("Ben: {like: 'Tick', marketCategories: [{MarketCategoryType: 'Cars'}]}") ==
          "has nothing to say about Cars");
    CHECK(complaint("Olga: {like: 'Tick'}") == "can never sell Gatling: Guns has no such level");
    CHECK(complaint("Olga: {like: 'Tick', mechanicName: ''}").starts_with("owns Gatling"));
}
