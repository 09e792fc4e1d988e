#pragma once

#include <doctest/doctest.h>

#include <memory>

#include "core/collections/OrderedMapIo.h"
#include "market/IMarketUIController.h"
#include "market/skins/ISkinManager.h"
#include "market/slots/ISlotsManager.h"
#include "progression/achievements/IAchievementManager.h"
#include "quests/rewardui/ItemViewInfo.h"
#include "services/preferences/FakePreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

/// Writes down what the storage tells its neighbours.
struct Neighbours : Tracked,
                    ISlotsManager,
                    ISkinManager,
                    IAchievementManager,
                    IGameplayTrackingManager,
                    Zan::Global::Market::IMarketUIController {
    std::string news;
    std::vector<std::string> equipped;

    std::string Take() { return std::exchange(news, {}); }
    void OnBought(const StorageEventParametrs& event) { news += "new " + event.ItemId + ", "; }
    void OnChanged(const StorageEventParametrs& event) {
        news += event.ItemId + " " + std::to_string(event.OldValue) + " to " + std::to_string(event.NewValue) + ", ";
    }

    void EquipItem(const std::string& itemID) override {
        news += "equip " + itemID + ", ";
        equipped.push_back(itemID);
    }
    bool IsItemEquipped(const std::string& itemID) const override {
        return std::find(equipped.begin(), equipped.end(), itemID) != equipped.end();
    }
    std::vector<const IInfo*> GetAllEquippedItems() const override { return {}; }
    void ChangeSkinActive(const std::string& skinName) override { news += "wear " + skinName + ", "; }
    void SetUpSkinOnModel(ISkinHelper&, SkinChoice) override {}
    void DeactivateSkin(ISkinHelper&) override {}
    void SendEvent(AchievementType type, int count) override {
        news += ToText(type) + " " + std::to_string(count) + ", ";
    }
    void ActiveActor(const Zan::Mission::Player::IPlayerActor*) override {}
    void PlayerPosition(Vec3) override {}
    void TrackEvent(TrackingId id, int count) override { news += ToText(id) + " " + std::to_string(count) + ", "; }
    std::string GetCategoryNameKey(MarketCategoryType category) const override { return ToText(category); }
};

/// A player's belongings, in one run of the game after another.
struct StorageFixture {
    FakeDatabaseManager database{R"({
        Shirt: {type: "ClothesInfo", marketCategories: ["AllClothes", "BodyClothes"]},
        Gun: {type: "WeaponInfo", mascotOwnerMechanicLevelRequired: 2, marketCategories: ["AllWeapons"]},
        Kick: {type: "AbilityInfo"},
        Chrome: {type: "SkinInfo", belongsItemName: "Gun"},
        Cake: {type: "ItemInfo"},
        "Currency/Money": {type: "CurrencyInfo", rewardType: "Money"}})"};
    Neighbours neighbours;
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    std::unique_ptr<TestContext> test;

    /// A run with further fakes.
    template <class... Fakes>
    IStorageManager& Start(Fakes&... fakes) {
        test = std::make_unique<TestContext>(database, neighbours, preferences, scenes, fakes...);
        return test->Start<IStorageManager>(R"({defaultEquips: [
            {Name: "Currency/Money", Count: 100}, {Name: "Shirt", NeedEquip: true}]})");
    }
};
