#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "core/numbers/AddCapped.h"
#include "core/numbers/Protected.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "movement/ability/AbilityInfo.h"
#include "player/skins/ISkinManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ItemInfo.h"
#include "services/items/ItemViewInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/secrets/Secrets.h"
#include "services/storage/IStorageManager.h"
#include "services/storage/RewardViews.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Global::Storage {

namespace {

/// What a new player has.
struct DefaultEquip {
    std::string FIELD(Name, "", "Currency, Item, Weapon, Clothes");
    int FIELD(Count, 1);
    bool FIELD(NeedEquip);
};

struct IconByRewardType {
    RewardType FIELD_AS(rewardType, "RewardType");
    std::string FIELD(Icon, "", "Drawing");
};

/// What is counted and rewarded when the player gets or gives something away.
struct Tracking {
    const char* item;
    std::optional<TrackingId> earned, spent;
    std::optional<AchievementType> spending = {};
};
constexpr Tracking Trackings[] = {
    {Currencies::Money, TrackingId::MoneyEarned, TrackingId::MoneySpent, AchievementType::SpendMoney},
    {Currencies::Gems, TrackingId::GemsEarned, TrackingId::GemsSpent, AchievementType::SpendGems},
    {Currencies::SkillPoints, {}, TrackingId::SpSpent, AchievementType::SpendSP},
    {IStorageManager::Level, TrackingId::LvlEarned, {}},
    {ItemNames::SmallMedkit, {}, TrackingId::HealUsed},
    {ItemNames::Armor, {}, TrackingId::ArmorUsed},
    {ItemNames::RepairKit, {}, TrackingId::RepairKitUsed},
};

}  // namespace

class StorageManager final : public Component, public virtual IStorageManager, public virtual IPostResolved {
    COMPONENT()

    using Belongings = OrderedMap<std::string, ProtectedInt>;
    static constexpr const char* BoughtItems = "BoughtItems";

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ISkinManager> skinManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    RewardViews rewardViews;

    std::vector<DefaultEquip> FIELD(defaultEquips);
    std::vector<IconByRewardType> FIELD(iconsByRewardType);

    std::vector<const ShopItemInfo*> shopItems;  // his or not
    Belongings boughtItems;
    XorKey boughtItemsXorKey;
    std::vector<std::string> lastBoughtItems;  // what he never had before this run, and has not changed since
    InjectMission<IAreaManager> areaManager;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, IPreferenceManager, ISlotsManager>();
    }

    void PostResolved() override {
        shopItems = databaseManager->GetAllInfoByType<ShopItemInfo>();
        boughtItemsXorKey = XorKey(Secrets::Secrets::Read(GetWorld().GetFiles()).storageMask);
        if (auto saved = preferenceManager->LoadValue<Belongings>(BoughtItems)) {
            boughtItems = std::move(*saved);
            for (auto& [itemID, count] : boughtItems) count.SetKey(boughtItemsXorKey);
        } else {
            GiveDefaults();
        }
    }
    void GiveDefaults() {
        for (const DefaultEquip& item : defaultEquips) {
            SetItemCount(item.Name, item.Count, Saving::Soon);
            if (item.NeedEquip) Equip(item.Name);
        }
    }

    bool IsItemBought(const std::string& itemID) const override {
        return boughtItems.Find(itemID) && IsBought(databaseManager->GetInfo<IInfo>(itemID));
    }
    bool IsBought(const IInfo& info) const {
        const ProtectedInt* const count = boughtItems.Find(info.GetName());
        const auto* const item = dynamic_cast<const ShopItemInfo*>(&info);
        return count && (*count > 0 || !item || !item->IsCanBuyMultipleTimes());
    }
    int GetItemCount(const std::string& itemID) const override {
        const ProtectedInt* const count = boughtItems.Find(itemID);
        return count ? count->GetValue() : 0;
    }

    void SetItemCount(const std::string& itemID, int newCount, Saving saving) override {
        const int oldCount = Replace(itemID, newCount);
        if (newCount != oldCount)
            OnChanged(itemID, oldCount, newCount, AddCapped(newCount, -int64_t{oldCount}), saving);
    }
    void ChangeItemCount(const std::string& itemID, int amount, Saving saving) override {
        if (amount == 0) return;
        const int newCount = std::max(AddCapped(GetItemCount(itemID), amount), 0);
        const int oldCount = Replace(itemID, newCount);
        if (newCount != oldCount) OnChanged(itemID, oldCount, newCount, amount, saving);
    }
    /// The answer is the count before.
    int Replace(const std::string& itemID, int newCount) {
        if (ProtectedInt* const count = boughtItems.Find(itemID)) {
            const int oldCount = count->GetValue();
            count->SetValue(newCount);
            std::erase(lastBoughtItems, itemID);
            return oldCount;
        }
        boughtItems.Add(itemID, ProtectedInt(newCount, boughtItemsXorKey));
        lastBoughtItems.push_back(itemID);
        RaiseEvent<StorageItemBoughtEvent>({itemID, 0, newCount});
        return 0;
    }
    void OnChanged(const std::string& itemID, int oldCount, int newCount, int amount, Saving saving) {
        preferenceManager->SaveValue(BoughtItems, boughtItems);
        if (saving == Saving::AtOnce) preferenceManager->EmergencySave();
        RaiseEvent<StorageChangeCountEvent>({itemID, oldCount, newCount});
        Track(itemID, amount);
    }
    void Track(const std::string& itemID, int amount) {
        const auto found = std::find_if(std::begin(Trackings), std::end(Trackings),
                                        [&](const Tracking& each) { return each.item == itemID; });
        if (found == std::end(Trackings)) return;
        const int size = AddCapped(0, std::abs(int64_t{amount}));
        if (const auto id = amount > 0 ? found->earned : found->spent) gameplayTrackingManager->TrackEvent(*id, size);
        if (amount < 0 && found->spending) achievementManager->SendEvent(*found->spending, size);
    }

    void GiveReward(const Reward& reward, Equipping equipping) override {
        const auto* const info = databaseManager->FindInfo<IInfo>(reward.RewardName);
        if (!info) {  // a list of rewards must not end at it
            LogError("the reward \"" + reward.RewardName + "\" has no record; it is only counted");
            return ChangeItemCount(reward.RewardName, reward.Count, Saving::Soon);
        }
        const bool isNew = !IsBought(*info);
        const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(info);
        if (gun) {
            GiveGun(*gun, reward.Count, isNew);
        } else if (!CanHaveOnlyOnce(*info)) {
            return ChangeItemCount(reward.RewardName, reward.Count, Saving::Soon);
        } else if (isNew) {
            SetItemCount(reward.RewardName, 1, Saving::Soon);
        }
        if (equipping == Equipping::AtOnce) PutOn(*info, isNew);
    }
    /// It is loaded, and its ammunition is his: as much as comes with it, unless the reward counts it. From one that he
    /// has already he takes the ammunition.
    void GiveGun(const RangeWeaponInfo& gun, int count, bool isNew) {
        const int bullets = count == 1 ? std::max(gun.maxAmmo, 1) : count;
        if (!isNew) return ChangeItemCount(gun.GetName(), bullets, Saving::Soon);
        gun.SetCartridgeAmmo(std::min(gun.cartridgeClipSize, bullets));
        SetItemCount(gun.GetName(), bullets, Saving::Soon);
    }
    static RewardType TypeOf(const IInfo& info) {
        const auto* const rewardable = dynamic_cast<const IRewardableInfo*>(&info);
        return rewardable ? rewardable->GetRewardType() : RewardType::Default;
    }
    static bool CanHaveOnlyOnce(const IInfo& info) {
        const RewardType type = TypeOf(info);
        return dynamic_cast<const AbilityInfo*>(&info) || type == RewardType::Weapon || type == RewardType::Clothes ||
               type == RewardType::Vehicle || type == RewardType::Skin;
    }
    void PutOn(const IInfo& info, bool isNew) {
        const RewardType type = TypeOf(info);
        if (type == RewardType::Skin) skinManager->ChangeSkinActive(info.GetName());
        const bool isAbility = dynamic_cast<const AbilityInfo*>(&info);
        if (isAbility || type == RewardType::Vehicle || (type == RewardType::Weapon && isNew)) Equip(info.GetName());
    }
    void Equip(const std::string& itemID) {
        if (!slotsManager->IsItemEquipped(itemID)) slotsManager->EquipItem(itemID);
    }

    ItemViewInfo GetUIRewardItem(const Reward& reward) const override {
        const auto& info = databaseManager->GetInfo<IInfo>(reward.RewardName);
        ItemViewInfo view = rewardViews.Describe(info);
        view.RewardTypeIcon = GetIconByRewardType(view.ItemRewardType);
        view.Amount = reward.Count;
        view.CurrentCount = view.ItemRewardType == RewardType::AreaReputation && areaManager
                                ? areaManager->GetAreaReputation(reward.RewardName)
                                : GetItemCount(reward.RewardName);
        view.IsVipReward = reward.VipReward;
        view.NeedRewardCutscene = view.RewardCutscene && !reward.VipReward && IsWorthACutscene(info);
        return view;
    }
    /// What he can have only once is presented once.
    bool IsWorthACutscene(const IInfo& info) const {
        const auto* const item = dynamic_cast<const ShopItemInfo*>(&info);
        return !item || item->IsCanBuyMultipleTimes() ||
               std::find(lastBoughtItems.begin(), lastBoughtItems.end(), info.GetName()) != lastBoughtItems.end();
    }
    std::string GetIconByRewardType(RewardType type) const override {
        for (const IconByRewardType& icon : iconsByRewardType) {
            if (icon.rewardType == type) return icon.Icon;
        }
        return {};
    }

    std::vector<const IInfo*> GetAllBoughtItems() const override {
        std::vector<const IInfo*> items = databaseManager->GetAllInfoByType<IInfo>();
        std::erase_if(items, [this](const IInfo* info) { return !IsBought(*info); });
        return items;
    }
    std::vector<const ShopItemInfo*> GetAllBoughtItemsByCategory(MarketCategoryType category) const override {
        std::vector<const ShopItemInfo*> items;
        for (const ShopItemInfo* item : shopItems) {
            if (item->IsBelongsToCategory(category) && IsBought(*item)) items.push_back(item);
        }
        return items;
    }
    bool IsHaveAnyBoughtItemByCategory(MarketCategoryType category, int minTierLevel) const override {
        return std::any_of(shopItems.begin(), shopItems.end(), [&](const ShopItemInfo* item) {
            return item->IsBelongsToCategory(category) && item->GetRewardTier() >= minTierLevel && IsBought(*item);
        });
    }
    int GetItemsCountForMechanicLevel(const std::string& mascotName, int mechanicLevel) const override {
        return static_cast<int>(std::count_if(shopItems.begin(), shopItems.end(), [&](const ShopItemInfo* item) {
            return item->mascotOwner == mascotName && item->mascotOwnerMechanicLevelRequired == mechanicLevel;
        }));
    }
};

std::vector<ItemViewInfo> IStorageManager::GetUIRewardItems(const std::vector<Reward>& rewards) const {
    std::vector<ItemViewInfo> items;
    for (const Reward& reward : rewards) items.push_back(GetUIRewardItem(reward));
    return items;
}

}  // namespace Vontra::Zan::Global::Storage
