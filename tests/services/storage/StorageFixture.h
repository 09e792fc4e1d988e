#pragma once

#include <doctest/doctest.h>

#include <memory>

#include "core/collections/OrderedMapIo.h"
#include "engine/math/Scalar.h"
#include "player/inventory/IInventoryManager.h"
#include "player/skins/ISkinManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/items/ItemViewInfo.h"
#include "services/storage/IStorageManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "tests/TestContext.h"
#include "tests/market/FakeMarketUIController.h"
#include "tests/player/FakeSlotsManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

/// Writes down what the storage tells its neighbours.
struct Neighbours : FakeSlotsManager,
                    ISkinManager,
                    IAchievementManager,
                    IGameplayTrackingManager,
                    FakeMarketUIController {
    std::string news;

    std::string Take() { return std::exchange(news, {}); }
    void OnBought(const StorageEventParametrs& event) { news += "new " + event.ItemId + ", "; }
    void OnChanged(const StorageEventParametrs& event) {
        news += event.ItemId + " " + std::to_string(event.OldValue) + " to " + std::to_string(event.NewValue) + ", ";
    }

    void EquipItem(const std::string& itemID) override {
        news += "equip " + itemID + ", ";
        FakeSlotsManager::EquipItem(itemID);
    }
    const SkinInfo* HaveSkinInfoForItem(const std::string&) const override { return nullptr; }
    std::vector<SkinDetail> GetSkinInfoForItem(const std::string&) const override { return {}; }
    void ChangeSkinActive(const std::string& skinName) override { news += "wear " + skinName + ", "; }
    void SetUpSkinOnModel(ISkinHelper&, SkinChoice) override {}
    void DeactivateSkin(ISkinHelper&) override {}
    void SendEvent(AchievementType type, float count) override {
        news += ToText(type) + " " + std::to_string(RoundToInt(count)) + ", ";
    }
    void ActiveActor(const Zan::Mission::Player::IPlayerActor*) override {}
    void PlayerPosition(Vec3) override {}
    void TrackEvent(TrackingId id, int count) override { news += ToText(id) + " " + std::to_string(count) + ", "; }
};

/// A player's belongings, in one run of the game after another.
struct StorageFixture {
    FakeDatabaseManager database{R"({
        Shirt: {type: "ClothesInfo", marketCategories: ["AllClothes", "BodyClothes"]},
        Gun: {type: "WeaponInfo", currencyPrice: 150, mascotOwnerMechanicLevelRequired: 2, marketCategories: ["AllWeapons"]},
        Rifle: {type: "RangeWeaponInfo", maxAmmo: 30},
        Kick: {type: "AbilityInfo"},
        Chrome: {type: "SkinInfo", belongsItemName: "Gun"},
        Cake: {type: "ItemInfo"},
        Box: {type: "LootboxInfo"},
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
