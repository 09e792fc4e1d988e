#include "engine/base/Log.h"
#include "tests/services/storage/StorageFixture.h"

TEST_CASE_FIXTURE(StorageFixture, "a new player gets his kit once, and keeps what he has from run to run") {
    neighbours.equipped = {"Shirt"};  // he still wears it, though nothing else is left of an older save
    CHECK(Start().Money() == 100);
    CHECK(neighbours.Take() == "MoneyEarned 100, ");
    neighbours.equipped.clear();
    preferences.ClearAll();
    CHECK(Start().IsItemBought("Shirt"));
    CHECK(neighbours.Take() == "MoneyEarned 100, equip Shirt, ");

    Start().ChangeItemCount(Currencies::Money, 5);
    IStorageManager& storage = Start();
    CHECK(storage.Money() == 105);
    CHECK(storage.GetAllBoughtItems().size() == 2);
    CHECK(neighbours.Take() == "MoneyEarned 5, ");
}

TEST_CASE_FIXTURE(StorageFixture, "every change of a count is announced, and counted for achievements and statistics") {
    IStorageManager& storage = Start();
    storage.AddListener<StorageItemBoughtEvent>(On<&Neighbours::OnBought>(&neighbours));
    storage.AddListener<StorageChangeCountEvent>(On<&Neighbours::OnChanged>(&neighbours));
    neighbours.Take();

    storage.ChangeItemCount("Currency/Money", -30);
    CHECK(neighbours.Take() == "Currency/Money 100 to 70, MoneySpent 30, SpendMoney 30, ");
    storage.ChangeItemCount("Currency/Money", -500);
    CHECK(neighbours.Take() == "Currency/Money 70 to 0, MoneySpent 500, SpendMoney 500, ");
    storage.SetItemCount("Currency/Money", 2'000'000'000);
    CHECK(neighbours.Take() == "Currency/Money 0 to 2000000000, MoneyEarned 2000000000, ");
    storage.ChangeItemCount("Currency/Money", 2'000'000'000);
    CHECK(neighbours.Take() == "Currency/Money 2000000000 to 2147483647, MoneyEarned 2000000000, ");
    storage.SetItemCount("Currency/Money", 2'147'483'647);
    storage.ChangeItemCount("Currency/Money", 0);
    CHECK(neighbours.Take() == "");
    storage.ChangeItemCount("Cake", -1);
    CHECK(neighbours.Take() == "new Cake, ");
    storage.SetItemCount("Cake", 3);
    CHECK(neighbours.Take() == "Cake 0 to 3, ");
}

TEST_CASE_FIXTURE(StorageFixture, "what a reward does depends on its kind") {
    IStorageManager& storage = Start();
    neighbours.Take();
    const auto give = [&](const char* name, int count) {
        storage.GiveReward({name, count});
        return neighbours.Take() + std::to_string(storage.GetItemCount(name));
    };
    CHECK(give("Gun", 1) == "equip Gun, 1");
    neighbours.equipped.clear();
    CHECK(give("Gun", 5) == "1");
    CHECK(give("Rifle", 1) == "equip Rifle, 30");
    CHECK(give("Rifle", 1) == "60");
    CHECK(give("Kick", 5) == "equip Kick, 1");
    CHECK(give("Kick", 5) == "1");
    neighbours.equipped.clear();
    CHECK(give("Kick", 5) == "equip Kick, 1");
    CHECK(give("Chrome", 5) == "wear Chrome, 1");
    CHECK(give("Shirt", 5) == "1");
    CHECK(give("Cake", 5) == "5");
    CHECK(give("Cake", 2) == "7");
    LogCapture log;
    CHECK(give("Pie", 2) == "2");
    CHECK(log.Take().size() == 1);

    // Cake can be eaten up; a shirt stays his.
    storage.SetItemCount("Cake", 0);
    storage.SetItemCount("Shirt", 0);
    CHECK_FALSE(storage.IsItemBought("Cake"));
    CHECK(storage.IsItemBought("Shirt"));
    CHECK(storage.IsHaveAnyBoughtItemByCategory(MarketCategoryType::AllWeapons, 2));
    CHECK_FALSE(storage.IsHaveAnyBoughtItemByCategory(MarketCategoryType::AllWeapons, 3));
}

TEST_CASE_FIXTURE(StorageFixture, "a screen of rewards learns what to show") {
    IStorageManager& storage = Start();
    const ItemViewInfo money = storage.GetUIRewardItem({"Currency/Money", 7, true});
    CHECK(money.CurrentCount == 100);
    CHECK(money.Amount == 7);
    CHECK(money.IsPlural);
    CHECK(money.IsVipReward);
    CHECK(storage.GetUIRewardItem({"Shirt"}).CategoryNameKey == "BodyClothes");
    CHECK(storage.GetUIRewardItem({"Gun"}).RewardTier == 2);
}
