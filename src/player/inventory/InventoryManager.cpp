#include <algorithm>
#include <stdexcept>

#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/inventory/QuestWeaponStuff.h"
#include "player/inventory/UsableItem.h"
#include "player/inventory/WeaponCalculator.h"
#include "player/shoot/IPlayerShootManager.h"
#include "player/skins/ISkinManager.h"
#include "player/skins/SkinInfo.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/notifications/StandingNotice.h"
#include "services/stats/IStatsManager.h"
#include "ui/hud/IGameMessages.h"

namespace Vontra::Zan::Mission::Inventory {

class InventoryManager final : public Component, public virtual IInventoryManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float LowAmmoCartridgeProcent = 0.5f;  // of the clip
    static constexpr float OutOfAmmoSoundDelay = 0.65f;     // s
    static constexpr double NotReloading = -1;

    std::vector<std::string> FIELD(defaultWeapons, {}, "Weapon");  ///< that he always has: his fists
    UsableItemSettings FIELD(usableRepairKit);
    UsableItemSettings FIELD(usableArmor);
    UsableItemSettings FIELD(usableMedKit);
    std::string FIELD(iconForLowAmmoNotification, "", "Drawing");
    std::string FIELD(outOfAmmoSprite, "", "Drawing");

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStatsManager> statsManager;
    Inject<ISoundManager> soundManager;
    Inject<IInputManager> inputManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IWeaponModsManager> weaponModsManager;
    Inject<IItemDetailsView> itemDetailsView;
    Inject<IGameMessages> gameMessages;
    Inject<ISkinManager> skinManager;

    WeaponCalculator calculator;
    UsableRepairKit repairKit;
    UsableArmor armor;
    UsableMedKit medKit;

    std::vector<const WeaponInfo*> equippedWeapons;      // in the order of their slots
    std::vector<QuestWeaponStuff> equippedQuestWeapons;  // while there are any, he has only these
    int currentWeaponIndex = 0;
    const WeaponInfo* currentWeapon = nullptr;
    std::unique_ptr<ResultingWeapon> calculatedWeapon;
    std::vector<std::unique_ptr<ResultingWeapon>> putAway;  // until the next frame: a shot may have ended their quest
    bool isFullyUpgraded = false;                           // the one in his hand, by a quest
    std::vector<std::unique_ptr<ResultingWeapon>> vehicleWeapons;
    DoubleProtectedInt ammoCount;  // beside the clip
    bool infinityAmmoByCheats = false, infinityAmmoByMechanics = false;
    double reloadStopTime = NotReloading;  // s
    StandingNotice lowAmmoNotice;
    double lastOutOfAmmoTime = 0;  // s

    /// First the player stands, then he gets his weapon.
    const TypeList* PostResolveDependency() const override { return Dependencies<IPlayerManager>(); }
    void PostResolved() override {
        RefreshEquipped();
        for (const WeaponInfo* const weapon : equippedWeapons) {
            if (const auto* const ranged = dynamic_cast<const RangeWeaponInfo*>(weapon)) {
                ranged->SetCartridgeAmmo(std::min(OwnedAmmo(*ranged), ranged->cartridgeClipSize));
            }
        }
        ListenToAll();
        repairKit.Init(usableRepairKit);
        armor.Init(usableArmor);
        medKit.Init(usableMedKit);
        statsManager->SetInventoryManager(*this);
        After(0.02f, [this] {  // with the first weapon after his fists
            if (currentWeaponIndex == 0 && equippedWeapons.size() > 1) SwitchWeapon(true);
        });
    }
    void ListenToAll() {
        inputManager->SubscribeToInputEvent(InputType::ChangeWeapon, On<&InventoryManager::OnWeaponInput>(this));
        inputManager->SubscribeToInputEvent(InputType::UseRepaitKit, On<&InventoryManager::OnRepairKitInput>(this));
        inputManager->SubscribeToInputEvent(InputType::UseArmor, On<&InventoryManager::OnArmorInput>(this));
        inputManager->SubscribeToInputEvent(InputType::UseMedKit, On<&InventoryManager::OnMedKitInput>(this));
        slotsManager->AddListener<SlotsEquipmentEvent>(On<&InventoryManager::RefreshEquipped>(this));
        storageManager->AddListener<StorageChangeCountEvent>(On<&InventoryManager::OnStoredCountChanged>(this));
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(On<&InventoryManager::DropReload>(this));
        weaponModsManager->AddListener<ModsChangedEvent>(On<&InventoryManager::OnLevelChanged>(this));
        statsManager->AddListener<StatsRecalculateEvent>(On<&InventoryManager::OnStatsRecalculated>(this));
    }

    void OnWeaponInput(float value) {
        if (value == 1) SwitchWeapon(true);
        if (value == -1) SwitchWeapon(false);
    }
    void OnRepairKitInput(float value) {
        if (value == 1) repairKit.UseItem();
    }
    void OnArmorInput(float value) {
        if (value == 1) armor.UseItem();
    }
    void OnMedKitInput(float value) {
        if (value == 1) medKit.UseItem();
    }

    void OnFrame() override {
        putAway.clear();
        if (reloadStopTime != NotReloading && HoldsRanged() && GetTime().Now() >= reloadStopTime) FinishReload();
        repairKit.ProcessUpdate();
        armor.ProcessUpdate();
        medKit.ProcessUpdate();
    }

    // --- what he carries

    void RefreshEquipped() {
        equippedWeapons.clear();
        for (const std::string& name : defaultWeapons)
            equippedWeapons.push_back(&databaseManager->GetInfo<WeaponInfo>(name));
        for (const IInfo* const item : slotsManager->GetAllEquippedItems()) {
            const auto* const weapon = dynamic_cast<const WeaponInfo*>(item);
            const bool hasAnyway = std::ranges::find(equippedWeapons, weapon) != equippedWeapons.end();
            if (weapon && !hasAnyway) equippedWeapons.push_back(weapon);
        }
        std::ranges::stable_sort(equippedWeapons, {}, &WeaponInfo::weaponSlot);
        if (equippedQuestWeapons.empty() && !equippedWeapons.empty()) {
            ReplaceWeapon(Clamp(currentWeaponIndex, 0, WeaponsCount() - 1));
        }
        RaiseEvent<ChangeClothEvent>({});
    }
    int WeaponsCount() const {
        return static_cast<int>(HaveQuestWeapon() ? equippedQuestWeapons.size() : equippedWeapons.size());
    }
    const WeaponInfo& WeaponAt(int index) const {
        return HaveQuestWeapon() ? *equippedQuestWeapons.at(index).WeaponInfo : *equippedWeapons.at(index);
    }

    void ReplaceWeapon(int weaponIndex) override {
        if (weaponIndex < 0 || weaponIndex >= WeaponsCount()) return;
        if (HaveQuestWeapon()) {
            const QuestWeaponStuff lent = equippedQuestWeapons[weaponIndex];
            TakeInHand(*lent.WeaponInfo, lent.IsInfiniteAmmo, lent.IsFullUpgraded);
        } else {
            TakeInHand(*equippedWeapons[weaponIndex], false, false);
        }
        currentWeaponIndex = weaponIndex;
    }
    void TakeInHand(const WeaponInfo& weapon, bool isInfinite, bool isFull) {
        if (std::exchange(currentWeapon, &weapon) != &weapon) DropReload();
        infinityAmmoByMechanics = isInfinite;
        isFullyUpgraded = isFull;
        if (const auto* const ranged = dynamic_cast<const RangeWeaponInfo*>(&weapon)) {
            ammoCount.SetValue(isInfinite ? InfiniteAmmo : OwnedAmmo(*ranged) - ranged->CartridgeAmmo());
        }
        putAway.push_back(std::exchange(calculatedWeapon, calculator.CalculateWeapon(weapon, isFull)));
        RaiseEvent<ChangeCurrentWeaponEvent>({{calculatedWeapon.get()}, {GetLoadedAmmo(), GetTotalAmmo(), ClipSize()}});
        UpdateLowAmmoNotification();
    }
    void SwitchWeapon(bool toRight) override {
        const int count = WeaponsCount();
        if (CanChangeWeapon() && count > 0) ReplaceWeapon((currentWeaponIndex + count + (toRight ? 1 : -1)) % count);
    }
    bool CanChangeWeapon() const override { return vehicleWeapons.empty() && equippedQuestWeapons.size() != 1; }
    int GetCurrentWeaponIndex() const override { return currentWeaponIndex; }
    const IWeapon* GetCurrentWeapon() const override { return calculatedWeapon.get(); }
    const WeaponInfo* GetCurrentWeaponInfo() const override { return currentWeapon; }

    void OnLevelChanged(const ModsEventParametrs& parameters) {
        if (currentWeapon && currentWeapon->GetName() == parameters.ModedObjectName && !isFullyUpgraded) {
            ReplaceWeapon(currentWeaponIndex);
        }
    }
    /// The stats follow the weapon in his hand, and the weapon follows the stats.
    void OnStatsRecalculated() {
        if (calculatedWeapon) calculator.Recalculate(*calculatedWeapon, isFullyUpgraded);
        for (const auto& weapon : vehicleWeapons) calculator.Recalculate(*weapon, false);
    }

    void EquipQuestWeapons(std::vector<QuestWeaponStuff> weapons, int selectIndex) override {
        for (QuestWeaponStuff& weapon : weapons)
            weapon.WeaponInfo = &databaseManager->GetInfo<WeaponInfo>(weapon.WeaponName);
        equippedQuestWeapons = std::move(weapons);
        ReplaceWeapon(selectIndex);
    }
    void UnequipQuestWeapons() override {
        if (!HaveQuestWeapon()) return;
        equippedQuestWeapons.clear();
        const auto same = std::ranges::find(equippedWeapons, currentWeapon);
        const int firstWeapon = equippedWeapons.size() == 1 ? 0 : 1;
        ReplaceWeapon(same != equippedWeapons.end() ? static_cast<int>(same - equippedWeapons.begin()) : firstWeapon);
    }
    bool HaveQuestWeapon() const override { return !equippedQuestWeapons.empty(); }
    bool IsQuestWeaponEquiped() const override { return HaveQuestWeapon() && currentWeapon->marketCategories.empty(); }

    void EquipVehicleWeapon(const std::string& nameWeapon, const std::vector<Object*>& muzzles,
                            int slotNumber) override {
        if (nameWeapon.empty()) throw std::invalid_argument("a vehicle's weapon needs a name");
        vehicleWeapons.push_back(calculator.CalculateWeapon(databaseManager->GetInfo<WeaponInfo>(nameWeapon), false));
        playerShootManager->EquipSlotWeapon(vehicleWeapons.back().get(), muzzles, slotNumber);
    }
    void UnequipVehicleWeapon() override {
        playerShootManager->UnequipAllVehicleSlotWeapon();
        vehicleWeapons.clear();
        RefreshReserve();  // what he bought meanwhile
    }

    // --- ammunition

    bool HasInfinityAmmo() const { return infinityAmmoByCheats || infinityAmmoByMechanics || !vehicleWeapons.empty(); }
    const RangedResultingWeapon* HoldsRanged() const {
        return dynamic_cast<const RangedResultingWeapon*>(calculatedWeapon.get());
    }
    int OwnedAmmo(const RangeWeaponInfo& weapon) const { return storageManager->GetItemCount(weapon.GetName()); }
    int GetTotalAmmo() const override { return HasInfinityAmmo() ? InfiniteAmmo : ammoCount.GetValue(); }
    int GetLoadedAmmo() const override {
        if (HasInfinityAmmo()) return InfiniteAmmo;
        const RangedResultingWeapon* const weapon = HoldsRanged();
        return weapon ? weapon->CartridgeAmmo() : 0;
    }
    int ClipSize() const {
        if (HasInfinityAmmo()) return InfiniteAmmo;
        const RangedResultingWeapon* const weapon = HoldsRanged();
        return weapon ? weapon->range.cartridgeClipSize : 0;
    }
    void SetLoadedAmmo(int value) {
        if (HasInfinityAmmo()) return;
        const RangedResultingWeapon& weapon = *HoldsRanged();
        weapon.RangeInfo().SetCartridgeAmmo(value);
        weapon.SetCartridgeAmmo(value);
        storageManager->SetItemCount(weapon.GetName(), value + ammoCount.GetValue());
    }
    void ToggleInfinityAmmo(bool status) override {
        infinityAmmoByCheats = status;
        status ? AnnounceAmmo(nullptr) : RefreshReserve();
    }
    void RefreshReserve() {
        const RangedResultingWeapon* const weapon = HoldsRanged();
        if (!weapon || HasInfinityAmmo()) return;
        ammoCount.SetValue(OwnedAmmo(weapon->RangeInfo()) - weapon->CartridgeAmmo());
        AnnounceAmmo(nullptr);
        UpdateLowAmmoNotification();
    }
    void OnStoredCountChanged(const StorageEventParametrs& parameters) {
        if (HoldsRanged() && currentWeapon->GetName() == parameters.ItemId) RefreshReserve();
    }
    void AnnounceAmmo(const IWeapon* weapon) {
        RaiseEvent<ChangeAmmoCountEvent>({{weapon}, {GetLoadedAmmo(), GetTotalAmmo(), ClipSize()}});
    }

    bool IsAvailableToShoot() override {
        if (HasInfinityAmmo()) return true;
        if (!HoldsRanged()) return false;
        if (GetLoadedAmmo() == 0 && GetTotalAmmo() == 0) TellOutOfAmmo();
        if (GetLoadedAmmo() == 0 && GetTotalAmmo() > 0) StartReloading();
        return GetLoadedAmmo() > 0 && reloadStopTime == NotReloading;
    }
    void TellOutOfAmmo() {
        const double now = GetTime().Now();
        if (now <= lastOutOfAmmoTime + OutOfAmmoSoundDelay) return;
        lastOutOfAmmoTime = now;
        soundManager->Play("Weapon/OutOfAmmo", playerManager->GetPlayerPosition());
        gameMessages->CreateInGameMessage("", MessageType::Ammo, outOfAmmoSprite);
        UpdateLowAmmoNotification();
    }
    void DecreaseAmmo() override {
        if (HasInfinityAmmo() || GetLoadedAmmo() <= 0) return;
        SetLoadedAmmo(GetLoadedAmmo() - 1);
        AnnounceAmmo(currentWeapon);
        UpdateLowAmmoNotification();
    }

    void StartReloading() override {
        const RangedResultingWeapon* const weapon = HoldsRanged();
        const bool isFull = GetLoadedAmmo() == ClipSize();
        if (!weapon || reloadStopTime != NotReloading || GetTotalAmmo() == 0 || isFull) return;
        if (!currentActorProcessor->CurrentActorCanShoot()) return;
        reloadStopTime = GetTime().Now() + 1 / weapon->range.reloadSpeed;
        RaiseEvent<StartReloadEvent>({});
    }
    bool WeaponIsReloading() const override { return reloadStopTime != NotReloading; }
    void DropReload() { reloadStopTime = NotReloading; }
    void FinishReload() {
        if (!HasInfinityAmmo()) {
            const int all = GetTotalAmmo() + GetLoadedAmmo();
            const int loaded = std::min(ClipSize(), all);
            ammoCount.SetValue(all - loaded);
            SetLoadedAmmo(loaded);
        }
        AnnounceAmmo(nullptr);
        RaiseEvent<EndReloadEvent>({});
        reloadStopTime = NotReloading;
        UpdateLowAmmoNotification();
    }

    void UpdateLowAmmoNotification() {
        const bool isLow =
            HoldsRanged() && !HasInfinityAmmo() && GetTotalAmmo() == 0 &&
            static_cast<float>(ClipSize()) * LowAmmoCartridgeProcent >= static_cast<float>(GetLoadedAmmo());
        lowAmmoNotice.Toggle(isLow, {iconForLowAmmoNotification, "LowAmmonNotificationKey", "BUY", 160},
                             [this] { itemDetailsView->Open(currentWeapon->GetName()); });
    }

    // --- what the weapon wheel shows

    std::string GetIconForEquippedWeapon(const std::string& weaponName) const override {
        if (const SkinInfo* const skin = skinManager->HaveSkinInfoForItem(weaponName)) return skin->icon;
        for (const WeaponInfo* const weapon : equippedWeapons) {
            if (weapon->GetName() == weaponName) return weapon->icon;
        }
        for (const QuestWeaponStuff& weapon : equippedQuestWeapons) {
            if (weapon.WeaponName == weaponName) return weapon.WeaponInfo->icon;
        }
        return {};
    }
    EquippedWeaponStuff GetEquippedWeaponStuff(int index) const override {
        const WeaponInfo& weapon = WeaponAt(index);
        return {weapon.GetName(), GetIconForEquippedWeapon(weapon.GetName()), AmmoOf(index), weapon.weaponSlot};
    }
    std::vector<EquippedWeaponStuff> GetAllEquippedWeaponsStuffs() const override {
        std::vector<EquippedWeaponStuff> all;
        for (int i = 0; i < WeaponsCount(); ++i) all.push_back(GetEquippedWeaponStuff(i));
        return all;
    }
    PlayerWeaponAmmo AmmoOf(int index) const {
        const auto* const weapon = dynamic_cast<const RangeWeaponInfo*>(&WeaponAt(index));
        if (!weapon) return {};
        const bool isInfinite = HaveQuestWeapon() ? equippedQuestWeapons[index].IsInfiniteAmmo : HasInfinityAmmo();
        if (isInfinite) return {true, InfiniteAmmo, InfiniteAmmo};
        return {true, OwnedAmmo(*weapon) - weapon->CartridgeAmmo(), weapon->CartridgeAmmo()};
    }

    // --- what he can use up

    BaseUsableItem* FindUsable(const std::string& usableId) {
        if (usableId == usableMedKit.itemType) return &medKit;
        if (usableId == usableArmor.itemType) return &armor;
        return usableId == usableRepairKit.itemType ? &repairKit : nullptr;
    }
    int GetUsableItemCount(const std::string& itemName) const override {
        const BaseUsableItem* const item = const_cast<InventoryManager*>(this)->FindUsable(itemName);
        return item ? item->GetItemCount() : 0;
    }
    bool TryToUseUsable(const std::string& usableId) override {
        BaseUsableItem* const item = FindUsable(usableId);
        if (!item || item->GetItemCount() <= 0 || !item->IsAutoUseEnabled()) return false;
        item->UseItem();
        return true;
    }
    void UseExtraUsable(const std::string& usableId) override {
        BaseUsableItem* const item = FindUsable(usableId);
        if (!item || !item->IsAutoUseEnabled()) return;
        storageManager->ChangeItemCount(usableId, 1);
        item->UseItem();
    }
};

}  // namespace Vontra::Zan::Mission::Inventory
