#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "market/garages/GarageInfo.h"
#include "market/garages/IGarageManager.h"
#include "movement/ability/AbilityInfo.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ClothesInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/stats/StatSkillInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Slots {

namespace {

using Names = std::vector<std::string>;

bool Contains(const Names& names, const std::string& name) { return std::ranges::find(names, name) != names.end(); }

/// Active abilities have the first slots, the others the rest.
constexpr int AbilitySlotsOfAKind = 3;
constexpr int AbilitySlots = 2 * AbilitySlotsOfAKind;

}  // namespace

class SlotsManager final : public Component, public virtual ISlotsManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char *EquippedClothes = "EquippedClothes", *EquippedWeapons = "EquippedWeapons",
                                *EquippedSkills = "EquippedSkills", *EquippedAbilities = "EquippedAbilities",
                                *EquippedVehicles = "EquippedVehicles";

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IGarageManager> garageManager;
    Inject<IAchievementManager> achievementManager;

    Names equippedClothes, equippedWeapons, equippedSkills;
    Names equippedAbilities;                           // by slot; empty: free
    OrderedMap<std::string, Names> vehiclesEquipment;  // by garage, the newest first
    std::unordered_map<const IInfo*, int> placeInCatalogue;

    void PostResolved() override {
        for (int place = 0; const IInfo* const item : databaseManager->GetAllInfoByType<IInfo>()) {
            placeInCatalogue[item] = place++;
        }
        equippedClothes = LoadNames<ClothesInfo>(EquippedClothes);
        equippedWeapons = LoadNames<WeaponInfo>(EquippedWeapons);
        equippedSkills = LoadNames<StatSkillInfo>(EquippedSkills);
        equippedAbilities = preferenceManager->LoadValue(EquippedAbilities, Names(AbilitySlots));
        equippedAbilities.resize(AbilitySlots);
        for (std::string& ability : equippedAbilities) {
            if (!databaseManager->FindInfo<AbilityInfo>(ability)) ability.clear();
        }
        vehiclesEquipment = preferenceManager->LoadValue(EquippedVehicles, OrderedMap<std::string, Names>());
        for (const char* garage : {GarageName::Car, GarageName::Airplane, GarageName::QuestVehicle}) {
            std::erase_if(vehiclesEquipment[garage],
                          [this](const std::string& name) { return !databaseManager->FindInfo<VehicleInfo>(name); });
        }
    }
    /// Without those that the catalogue no longer has.
    template <class Info>
    Names LoadNames(const char* key) {
        Names names = preferenceManager->LoadValue(key, Names());
        std::erase_if(names, [this](const std::string& name) { return !databaseManager->FindInfo<Info>(name); });
        return names;
    }

    void EquipItem(const std::string& itemID) override {
        const auto& info = databaseManager->GetInfo<IInfo>(itemID);
        if (!TryEquip(info)) throw std::runtime_error("Tried to equip unequippable");
        RaiseEvent<SlotsEquipmentEvent>({itemID, true});
    }
    bool TryEquip(const IInfo& info) {
        if (const auto* const clothes = dynamic_cast<const ClothesInfo*>(&info)) return TryEquipAsClothes(*clothes);
        if (const auto* const weapon = dynamic_cast<const WeaponInfo*>(&info)) return TryEquipAsWeapon(*weapon);
        if (const auto* const skill = dynamic_cast<const StatSkillInfo*>(&info)) return TryEquipAsSkill(*skill);
        if (const auto* const ability = dynamic_cast<const AbilityInfo*>(&info)) {
            if (Contains(equippedAbilities, ability->GetName())) return true;
            PasteAbilityInEmptyOrLastSlot(*ability);
            preferenceManager->SaveValue(EquippedAbilities, equippedAbilities);
            return true;
        }
        if (const auto* const vehicle = dynamic_cast<const VehicleInfo*>(&info)) {
            if (!IsVehicleEquipped(vehicle->GetName())) EquipVehicleInSlot(vehicle->GetName(), vehicle->garageSlot);
            return true;
        }
        return false;
    }

    bool TryEquipAsClothes(const ClothesInfo& clothes) {
        if (Contains(equippedClothes, clothes.GetName())) return false;
        for (const ClothesSlot slot : clothes.occupiedSlots) {
            if (const ClothesInfo* const occupant = GetClothInSlot(slot))
                std::erase(equippedClothes, occupant->GetName());
        }
        equippedClothes.push_back(clothes.GetName());
        preferenceManager->SaveValue(EquippedClothes, equippedClothes);
        return true;
    }
    bool TryEquipAsWeapon(const WeaponInfo& weapon) {
        if (Contains(equippedWeapons, weapon.GetName())) return false;
        if (const WeaponInfo* const occupant = GetWeaponInSlot(weapon.weaponSlot)) {
            std::erase(equippedWeapons, occupant->GetName());
        }
        equippedWeapons.push_back(weapon.GetName());
        preferenceManager->SaveValue(EquippedWeapons, equippedWeapons);
        return true;
    }
    bool TryEquipAsSkill(const StatSkillInfo& skill) {
        if (Contains(equippedSkills, skill.GetName())) return false;
        equippedSkills.push_back(skill.GetName());
        if (skill.nextLevelStat.empty()) achievementManager->SendEvent(AchievementType::FullSkill, 1);
        preferenceManager->SaveValue(EquippedSkills, equippedSkills);
        return true;
    }
    /// Where all are taken, the oldest drops out.
    void PasteAbilityInEmptyOrLastSlot(const AbilityInfo& ability) {
        const auto first = equippedAbilities.begin() + (ability.isActiveAbility ? 0 : AbilitySlotsOfAKind);
        const auto end = first + AbilitySlotsOfAKind;
        auto place = std::find(first, end, "");
        if (place == end) {
            std::rotate(first, first + 1, end);
            --place;
        }
        *place = ability.GetName();
    }
    void EquipVehicleInSlot(const std::string& vehicleID, const std::string& slotName) {
        Names& garage = Garage(slotName);
        const int capacity = garageManager->GetMaxVehiclesCountForGarage(slotName);
        if (capacity > 0) {
            garage.insert(garage.begin(), vehicleID);
            const int before = static_cast<int>(garage.size()) - 1;
            garage.resize(std::max(before, std::min(before + 1, capacity)));  // a full one drops its oldest
        }
        preferenceManager->SaveValue(EquippedVehicles, vehiclesEquipment);
    }
    Names& Garage(const std::string& slotName) {
        if (Names* const garage = vehiclesEquipment.Find(slotName)) return *garage;
        throw std::out_of_range("there is no garage \"" + slotName + "\"");
    }

    void EquipAbilityInSlot(const std::string& abilityID, int slotIndex) override {
        if (!dynamic_cast<const AbilityInfo*>(&databaseManager->GetInfo<IInfo>(abilityID))) return;
        if (Contains(equippedAbilities, abilityID)) UnequipItem(abilityID);
        equippedAbilities.at(slotIndex) = abilityID;
        preferenceManager->SaveValue(EquippedAbilities, equippedAbilities);
        RaiseEvent<SlotsEquipmentEvent>({abilityID, true});
    }
    void EquipVehicleInSpecificSlot(const std::string& vehicleID, const std::string& vehicleSlotName) override {
        EquipVehicleInSlot(vehicleID, vehicleSlotName);
        RaiseEvent<SlotsEquipmentEvent>({vehicleID, true});
    }

    void UnequipItem(const std::string& itemID) override {
        databaseManager->GetInfo<IInfo>(itemID);  // throws for what there isn't
        if (!TryUnequip(itemID)) return;
        RaiseEvent<SlotsEquipmentEvent>({itemID, false});
    }
    bool TryUnequip(const std::string& itemID) {
        if (std::erase(equippedClothes, itemID)) {
            preferenceManager->SaveValue(EquippedClothes, equippedClothes);
        } else if (std::erase(equippedWeapons, itemID)) {
            preferenceManager->SaveValue(EquippedWeapons, equippedWeapons);
        } else if (const auto slot = std::ranges::find(equippedAbilities, itemID); slot != equippedAbilities.end()) {
            slot->clear();
            preferenceManager->SaveValue(EquippedAbilities, equippedAbilities);
        } else if (IsVehicleEquipped(itemID)) {
            Names& garage = Garage(databaseManager->GetInfo<VehicleInfo>(itemID).garageSlot);
            if (const auto place = std::ranges::find(garage, itemID); place != garage.end()) garage.erase(place);
            preferenceManager->SaveValue(EquippedVehicles, vehiclesEquipment);
        } else {
            return false;
        }
        return true;
    }

    bool IsItemEquipped(const std::string& itemID) const override {
        return Contains(equippedClothes, itemID) || Contains(equippedWeapons, itemID) ||
               Contains(equippedSkills, itemID) || Contains(equippedAbilities, itemID) || IsVehicleEquipped(itemID);
    }
    /// What is only lent doesn't count.
    bool IsVehicleEquipped(const std::string& itemID) const {
        return std::ranges::any_of(vehiclesEquipment, [&](const auto& garage) {
            return garage.first != GarageName::QuestVehicle && Contains(garage.second, itemID);
        });
    }

    const ClothesInfo* GetClothInSlot(ClothesSlot slot) const override {
        for (const std::string& name : equippedClothes) {
            const auto& clothes = databaseManager->GetInfo<ClothesInfo>(name);
            if (std::ranges::find(clothes.occupiedSlots, slot) != clothes.occupiedSlots.end()) return &clothes;
        }
        return nullptr;
    }
    const WeaponInfo* GetWeaponInSlot(WeaponSlot slot) const {
        for (const std::string& name : equippedWeapons) {
            const auto& weapon = databaseManager->GetInfo<WeaponInfo>(name);
            if (weapon.weaponSlot == slot) return &weapon;
        }
        return nullptr;
    }

    /// In the order of the catalogue, each once. What is only lent is left out.
    std::vector<const IInfo*> EquippedItems() const {
        std::vector<const IInfo*> items;
        const auto add = [&](const Names& names) {
            for (const std::string& name : names) {
                if (const auto* const item = databaseManager->FindInfo<IInfo>(name)) items.push_back(item);
            }
        };
        for (const Names* const names : {&equippedClothes, &equippedWeapons, &equippedSkills, &equippedAbilities}) {
            add(*names);
        }
        for (const auto& [garage, vehicles] : vehiclesEquipment) {
            if (garage != GarageName::QuestVehicle) add(vehicles);
        }
        std::ranges::sort(items, {}, [this](const IInfo* item) { return placeInCatalogue.at(item); });
        const auto doubles = std::ranges::unique(items);
        items.erase(doubles.begin(), doubles.end());
        return items;
    }
    std::vector<const IInfo*> GetAllEquippedItems(const std::string& itemIdForPreview) const override {
        const IInfo* const preview =
            itemIdForPreview.empty() ? nullptr : &databaseManager->GetInfo<IInfo>(itemIdForPreview);
        const std::vector<const IInfo*> inTheWay = InTheWayOf(preview);
        std::vector<const IInfo*> items = EquippedItems();
        std::erase_if(items, [&](const IInfo* item) { return std::ranges::find(inTheWay, item) != inTheWay.end(); });
        if (preview) items.push_back(preview);
        return items;
    }
    std::vector<const IInfo*> InTheWayOf(const IInfo* item) const {
        std::vector<const IInfo*> inTheWay;
        if (const auto* const clothes = dynamic_cast<const ClothesInfo*>(item)) {
            for (const ClothesSlot slot : clothes->occupiedSlots) inTheWay.push_back(GetClothInSlot(slot));
        } else if (const auto* const weapon = dynamic_cast<const WeaponInfo*>(item)) {
            inTheWay.push_back(GetWeaponInSlot(weapon->weaponSlot));
        }
        return inTheWay;
    }
    std::vector<const ClothesInfo*> GetAllEquippedClothes() const override {
        std::vector<const ClothesInfo*> clothes;
        for (const IInfo* const item : EquippedItems()) {
            if (const auto* const found = dynamic_cast<const ClothesInfo*>(item)) clothes.push_back(found);
        }
        return clothes;
    }
    std::vector<SlotAbility> GetAllEqippedAbilities() const override {
        std::vector<SlotAbility> abilities;
        for (int slot = 0; slot < AbilitySlots; ++slot) {
            if (!equippedAbilities[slot].empty()) {
                abilities.push_back({&databaseManager->GetInfo<AbilityInfo>(equippedAbilities[slot]), slot});
            }
        }
        return abilities;
    }
    std::vector<const ShopItemInfo*> GetAllEquippedItemsByCategory(MarketCategoryType category) const override {
        std::vector<const ShopItemInfo*> items;
        for (const IInfo* const item : GetAllEquippedItems({})) {
            const auto* const shopItem = dynamic_cast<const ShopItemInfo*>(item);
            if (shopItem && shopItem->IsBelongsToCategory(category)) items.push_back(shopItem);
        }
        return items;
    }
    std::vector<std::string> GetEquippedVehiclesInSlot(const std::string& vehicleSlotName) const override {
        return const_cast<SlotsManager*>(this)->Garage(vehicleSlotName);
    }
};

}  // namespace Vontra::Zan::Global::Slots
