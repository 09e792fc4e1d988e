#pragma once

#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "market/garages/IGarageManager.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/shoot/IPlayerShootManager.h"
#include "player/skins/ISkinManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/stats/IStatsManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "tests/TestContext.h"
#include "tests/market/FakeMarketUIController.h"
#include "tests/player/FakeCurrentActorProcessor.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/FakeSoundManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "ui/hud/IGameMessages.h"

namespace Vontra {

/// Those around the player's pockets: they write down what reaches them.
struct PocketNeighbours : Tracked,
                          virtual IPlayerActorWithVehicle,
                          virtual IPlayerShootManager,
                          virtual IAchievementManager,
                          virtual IGameNotificationsManager,
                          virtual IGameMessages,
                          virtual ICanvasManager,
                          virtual IGarageManager,
                          virtual ISkinManager,
                          virtual IGameplayTrackingManager,
                          virtual IAnalyticsManager,
                          virtual IVFXManager,
                          FakeSoundManager,
                          FakeCurrentActorProcessor,
                          FakeMarketUIController {
    std::string news;
    bool isDriving = false, isNoticeShown = false;
    float vehicleHp = 0;

    void ChangeActor() { ICurrentActorProcessor::RaiseEvent<PlayerActorChangeEvent>({}); }
    void EndPause() { ICanvasManager::RaiseEvent<PauseDeactivateEvent>({}); }
    std::string Take() { return std::exchange(news, {}); }

    void SendEvent(AchievementType type, float) override { news += ToText(type) + " "; }
    int RegisterGameNotification(GameNotificationParametrs notice) override {
        isNoticeShown = true;
        return notice.ID;
    }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override { isNoticeShown = false; }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
    void CreateInGameMessage(const std::string&, MessageType type, const std::string&) override {
        news += ToText(type) + "! ";
    }
    void ShowNumericalValues(float, float, MessageType, const std::string&, float) override {}
    void EmitUIBlood() override {}

    int GetMaxVehiclesCountForGarage(const std::string&) const override { return 2; }
    std::string GetGarageIcon(const std::string&) const override { return {}; }
    const SkinInfo* HaveSkinInfoForItem(const std::string&) const override { return nullptr; }
    std::vector<SkinDetail> GetSkinInfoForItem(const std::string&) const override { return {}; }
    void ChangeSkinActive(const std::string&) override {}
    void SetUpSkinOnModel(ISkinHelper&, SkinChoice) override {}
    void DeactivateSkin(ISkinHelper&) override {}
    void ActiveActor(const IPlayerActor*) override {}
    void PlayerPosition(Vec3) override {}
    void TrackEvent(TrackingId, int) override {}
    void SendEvent(AnalyticsEventType type, const std::string&) override { news += ToText(type) + " "; }
    void SendEventParams(AnalyticsEventType, const std::string&, const Value::Map&) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}

    void EmitEffect(const VFXParameters&) override {}
    void PlayEffect(const VFXParameters&) override {}
    void StopEffect(const VFXParameters&) override {}
    int Play(const std::string& type, Vec3, const Object*, float) override {
        if (type != "None") news += type + " ";
        return NoPlayback;
    }

    void OpenSceneView() override {}
    void OpenGlobalView(GlobalView) override {}
    void OpenLastView() override {}
    bool IsInGlobalView() const override { return false; }
    void ToggleAllUIs(Zan::Common::PanelManager::IUIHider&, bool) override {}
    void ResetAllActiveInputCallers() override {}

    bool IsShooting() const override { return false; }
    void SetBoundAngels(float, float) override {}
    void SetBoundVolume(const Bounds&) override {}
    void ResetBoundVolume() override {}
    void SetAimShoot(bool) override {}
    void EquipSlotWeapon(const IWeapon* weapon, const std::vector<Object*>&, int slot) override {
        news += "gun " + std::to_string(slot) + " " + weapon->GetName() + " ";
    }
    void UnequipAllVehicleSlotWeapon() override { news += "no guns "; }

    IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const override {
        return isDriving ? const_cast<PocketNeighbours*>(this) : nullptr;
    }
    bool IsPlayerCarDrive() const override { return isDriving; }

    int GetVehicleID() const override { return 7; }
    bool IsVehicleInited() const override { return true; }
    bool IsVehicleAlive() const override { return vehicleHp > 0; }
    float GetVehicleHP() const override { return vehicleHp; }
    float GetVehicleMaxHP() const override { return 400; }
    void RepairVehicle(float amount) override { vehicleHp += amount; }
    void SetCarRemovableInactiveSector(int, bool) override {}
    void ToggleHardStopVehicle(bool) override {}
    float GetVehicleSpeed() const override { return 0; }
    void GetOutFromVehicle(bool) override {}
    void ToggleInteractionButton(bool) override {}
};

/// Guns of tests: Pistol, Rifle, and a Bazooka that nobody sells.
constexpr const char* TestArsenal = R"({
        "Stat/None": {type: "StatTypeInfo"},
        "Stat/Pistol/Damage": {type: "StatTypeInfo", valueCurve: [[0, 0], [10, 1]]},
        "Stat/Pistol/Clip": {like: "Stat/Pistol/Damage"},
        Fist: {type: "FistWeaponInfo", weaponType: "Melee", damage: 5},
        Pistol: {type: "RangeWeaponInfo", weaponType: "Range", weaponSlot: "Pistol", marketCategories: ["Pistols"],
            damage: 100, damageStat: "Stat/Pistol/Damage", critChance: 10, cartridgeClipSize: 12, cartridgeClipSizeStat: "Stat/Pistol/Clip",
            reloadSpeed: 0.5, fireRate: 2, weaponLevels: "Test"},
        Rifle: {like: "Pistol", weaponSlot: "Rifle", statsUpgrade: [{statName: "Stat/Pistol/Damage", modifier: 5}]},
        Bazooka: {like: "Pistol", weaponSlot: "Launcher", marketCategories: []},
        Glove: {type: "ClothesInfo", occupiedSlots: ["Hands"], statsUpgrade: [{statName: "Stat/Pistol/Damage", modifier: 5}, {statName: "Stat/Pistol/Clip", modifier: 5}]},
        "Item/SmallMedkit": {type: "ItemInfo", maxCount: 5},
        "Item/Armor": {like: "Item/SmallMedkit"},
        "Item/RepairKit": {like: "Item/SmallMedkit"}})";

/// He has a wallet, pockets and slots, all real, and nothing else.
struct ArmedPlayer {
    explicit ArmedPlayer(const char* arsenal = TestArsenal) : database(arsenal) {}

    FakeDatabaseManager database;
    PocketNeighbours neighbours;
    FakePlayerManager player;
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    TestContext test{database, neighbours, player, preferences, scenes};

    IRuntimeGeneratorID& ids = test.Start<IRuntimeGeneratorID>();
    ISlotsManager& slots = test.Start<ISlotsManager>();
    IStorageManager& storage = test.Start<IStorageManager>();
    IStatsManager& stats = test.Start<IStatsManager>();
    IWeaponModsManager& mods = test.Start<IWeaponModsManager>();
    IInputManager& input = test.Start<IInputManager>();

    IInventoryManager& Begin(const std::string& fists = "Fist") {
        const std::string settings =
            R"(usableMedKit: {itemType: "Item/SmallMedkit", ValueProcentForAuto: 0.3, restoreProcent: 0.5},
            usableArmor: {itemType: "Item/Armor", ValueProcentForAuto: -1, restoreProcent: 0.5},
            usableRepairKit: {itemType: "Item/RepairKit", ValueProcentForAuto: 0.2, restoreProcent: 0.5}})";
        return test.Start<IInventoryManager>(("{defaultWeapons: ['" + fists + "'], " + settings).c_str());
    }
    void Press(InputType type) {
        input.RaiseLogicalInputEvent(type, true);
        input.RaiseLogicalInputEvent(type, false);
    }
};

}  // namespace Vontra
