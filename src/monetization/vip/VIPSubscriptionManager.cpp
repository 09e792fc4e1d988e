#include <algorithm>

#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/Log.h"
#include "engine/objects/Time.h"
#include "engine/ui/testing/TemplateCheck.h"
#include "monetization/vip/IVIPStorage.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"

namespace Vontra::Zan::Global::Storage {
SAVED_AS(Reward, "Vontra.Zan.Global.VIPSubscriptions.VipReward")
}

namespace Vontra::Zan::Global::VIPSubscription {

using Storage::IStorageManager;

namespace {

struct VipChargeInfo {
    VipChargeType FIELD(chargeType);
    std::string FIELD(nameKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");
    int FIELD(chargesPerDay, 1);
    int FIELD(chargesForUse, 1);
};

struct VipDailyItemInfo {
    std::string FIELD(itemName, "", "Currency, Item");
    int FIELD(countPerDay, 1);

    Reward GetReward() const { return {.RewardName = itemName, .Count = countPerDay}; }
};

TrackingId TrackingOf(VipChargeType type) {
    switch (type) {
        case VipChargeType::BribeToPolice:
            return TrackingId::VIPBribe;
        case VipChargeType::DontDie:
            return TrackingId::VIPDontDie;
        case VipChargeType::TransportDelivery:
            return TrackingId::VIPTransportDelivey;
        case VipChargeType::SpeedUpTimer:
            break;
    }
    return TrackingId::VIPReduceTimer;
}

/// One entry for each thing, in the order in which they first came.
void Merge(std::vector<Reward>& rewards, const Reward& reward) {
    const auto same = std::ranges::find(rewards, reward.RewardName, &Reward::RewardName);
    if (same != rewards.end()) {
        same->Count += reward.Count;
    } else {
        rewards.push_back({.RewardName = reward.RewardName, .Count = reward.Count, .VipReward = reward.VipReward});
    }
}

}  // namespace

class VIPSubscriptionManager final : public Component,
                                     public virtual IVIPSubscriptionManager,
                                     public virtual IVIPStorage,
                                     public virtual IPostResolved,
                                     public Checkable {
    COMPONENT()

    static constexpr float SlowUpdateDelay = 60;  // s
    static constexpr const char* ChargesUpdate = "ChargesUpdate";
    static constexpr const char* VipStorage = "vipStorage";
    static constexpr const char* VipCache = "vipCache";

    Inject<IPreferenceManager> preferenceManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ITimeManager> timeManager;
    Inject<IStorageManager> storageManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IMenuRewardView> menuRewardView;

    std::vector<VipChargeInfo> FIELD(vipChargeInfos);
    std::vector<VipDailyItemInfo> FIELD(vipDailyItemInfos);

    std::vector<Reward> cachedItems;  // that a window shows him just now
    std::vector<Reward> storageItems;
    SlowUpdateProc slowUpdateProc{[this] { RefillIfDue(); }, SlowUpdateDelay};

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPreferenceManager, IDatabaseManager>();
    }
    void PostResolved() override {
        std::erase_if(vipDailyItemInfos, [this](const VipDailyItemInfo& info) { return !HasRecord(info.itemName); });
        storageItems = LoadRewards(VipStorage);
        const std::vector<Reward> leftOver = LoadRewards(VipCache);  // the game ended before he had accepted them
        if (leftOver.empty()) return;
        for (const Reward& reward : leftOver) Merge(storageItems, reward);
        SaveAll();
    }
    std::vector<Reward> LoadRewards(const char* key) {
        auto rewards = preferenceManager->LoadValue(key, std::vector<Reward>());
        std::erase_if(rewards, [this](const Reward& reward) { return !HasRecord(reward.RewardName); });
        return rewards;
    }
    bool HasRecord(const std::string& reward) const {
        if (databaseManager->FindInfo<IInfo>(reward)) return true;
        LogError("the reward \"" + reward + "\" has no record; it is dropped");
        return false;
    }
    std::string Complaint(const KnownNames&) const override {
        for (const EnumNames::Member& each : NamesOf(VipChargeType()).Members()) {
            const auto type = static_cast<VipChargeType>(each.value);
            const auto count = std::ranges::count(vipChargeInfos, type, &VipChargeInfo::chargeType);
            if (count != 1) return "the charge " + ToText(type) + (count == 0 ? " is missing" : " is there twice");
        }
        return {};
    }
    void SaveAll() {
        preferenceManager->SaveValue(VipStorage, storageItems);
        preferenceManager->SaveValue(VipCache, cachedItems);
    }
    void OnFrame() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }

    bool IsSubscribed() const override {
        return gameMechanicManager->GetMechanicState(GameMechanicType::VipSubscription);
    }

    // -- Charges

    void RefillIfDue() {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now || !IsSubscribed()) return;
        if (preferenceManager->LoadValue(ChargesUpdate, DateTime::Min()).Date() == now->Date()) return;
        for (const VipChargeInfo& info : vipChargeInfos) SaveCharges(info.chargeType, info.chargesPerDay);
        for (const VipDailyItemInfo& info : vipDailyItemInfos) Merge(storageItems, info.GetReward());
        SaveAll();
        preferenceManager->SaveValue(ChargesUpdate, *now);
    }
    static std::string KeyOf(VipChargeType type) { return ToText(type) + "ChargeCount"; }
    int LoadCharges(VipChargeType type) const { return preferenceManager->LoadValue(KeyOf(type), 0); }
    void SaveCharges(VipChargeType type, int count) { preferenceManager->SaveValue(KeyOf(type), count); }

    int CountOfCharges(VipChargeType type) const override { return IsSubscribed() ? LoadCharges(type) : 0; }
    bool TryToUseCharge(VipChargeType type) override {
        if (!IsSubscribed()) return false;
        RefillIfDue();
        const int count = LoadCharges(type);
        const auto info = std::ranges::find(vipChargeInfos, type, &VipChargeInfo::chargeType);
        if (count <= 0 || info == vipChargeInfos.end()) return false;
        SaveCharges(type, count - info->chargesForUse);
        gameplayTrackingManager->TrackEvent(TrackingOf(type), 1);
        return true;
    }

    // -- Rewards

    void AddItemToCache(const Reward& reward) override {
        Merge(cachedItems, reward);
        SaveAll();
    }
    bool CollectVIPRewards(bool vipClicked) override {
        const bool addedToPlayer = IsSubscribed();
        const std::vector<Reward> rewards = std::exchange(cachedItems, {});
        for (const Reward& reward : rewards) {
            addedToPlayer ? storageManager->GiveReward(reward) : Merge(storageItems, reward);
        }
        SaveAll();
        if (vipClicked) canvasManager->OpenGlobalView(GlobalView::VIP);
        return addedToPlayer;
    }

    void CollectStorageItems() override {
        std::vector<Reward> rewards = std::exchange(storageItems, {});
        SaveAll();
        for (Reward& reward : rewards) {
            storageManager->GiveReward(reward);
            reward.VipReward = false;  // the window shows it like all that is his
        }
        menuRewardView->Open(storageManager->GetUIRewardItems(rewards), {});
    }
    bool ReadyToGetReward() const override { return !storageItems.empty() && IsSubscribed(); }
    std::vector<ItemViewInfo> GetStorageRewardsUI() const override {
        return storageManager->GetUIRewardItems(storageItems);
    }

    VipSubscriptionInfoForView GetInfoForView() override {
        RefillIfDue();
        const std::optional<TimeSpan> left = timeManager->TimeToNextDay();
        VipSubscriptionInfoForView view{.IsSubscribed = IsSubscribed(), .IsConnected = left.has_value()};
        view.ChargesTimeLeft = left.value_or(TimeSpan(TimeSpan::TicksPerDay));
        for (const VipChargeInfo& info : vipChargeInfos) {
            view.VipChargeInfos.push_back(
                {info.nameKey, info.icon, CountOfCharges(info.chargeType), info.chargesPerDay});
        }
        for (const VipDailyItemInfo& info : vipDailyItemInfos) {
            const ItemViewInfo item = storageManager->GetUIRewardItem(info.GetReward());
            view.VipChargeInfos.push_back({item.TitleKey, item.Icon, item.Amount});
        }
        view.StorageItems = storageItems;
        return view;
    }
};

}  // namespace Vontra::Zan::Global::VIPSubscription
