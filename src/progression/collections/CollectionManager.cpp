#include <algorithm>
#include <map>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Scalar.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "progression/collections/ICollectionManager.h"
#include "progression/collections/ICollectionView.h"
#include "progression/experience/IRewardExperience.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/items/CollectionInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "world/pickups/PickupInfo.h"

namespace Vontra::Zan::Global::Collection {

class CollectionManager final : public Component,
                                public virtual ICollectionManager,
                                public virtual IPostResolved,
                                public IGameMechanicRelated {
    COMPONENT()

    static constexpr const char* CollectionNotificationKey = "CollectionNotificationKey";
    static constexpr const char* NewCollectableNotificationKey = "NewCollectableNotificationKey";
    static constexpr const char* CollectableCountNotificationKey = "CollectableCountNotificationKey";
    static constexpr const char* CollectButtonTextKey = "VIEW";
    static constexpr int NotificationPriority = 70;

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IRewardExperience> rewardExperience;
    Inject<IMenuRewardView> menuRewardView;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ICollectionView> collectionView;
    Inject<IFactManager> factManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameMechanicManager> gameMechanicManager;

    std::vector<const CollectionInfo*> collectionInfos;
    std::map<const CollectionInfo*, int> collectedCounters;  // of a set: how often it was paid
    std::vector<const CollectionInfo*> currentRewardNotifications;
    int idForPickNotification = 0;
    bool mechanicIsActive = false;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, IPreferenceManager, IGameMechanicManager, IGameNotificationsManager>();
    }
    void PostResolved() override {
        collectionInfos = databaseManager->GetAllInfoByType<CollectionInfo>();
        idForPickNotification = runtimeGeneratorID->GetUniqueID();
        for (const CollectionInfo* info : collectionInfos) {
            collectedCounters[info] = preferenceManager->LoadValue(CountKeyOf(*info), 0);
        }
        for (const CollectionInfo* info : collectionInfos) CheckReward(*info);
        gameMechanicManager->RegisterGameMechanic(GameMechanicType::Collections, *this);
    }
    void SetMechanicActive(GameMechanicType, bool active) override { mechanicIsActive = active; }

    // -- What is remembered

    static std::string CountKeyOf(const CollectionInfo& info) { return info.GetName() + "CollectionCollectedCount"; }
    static std::string TakenKeyOf(const CollectionInfo& info) { return info.GetName() + "CollectionRewardTaked"; }
    static std::string PlaceKeyOf(Vec3 pos) {
        std::string key = "CollectionPickupCollected";
        for (const float each : {pos.x, pos.y, pos.z}) key += std::to_string(RoundToInt(each));
        return key;
    }
    void SetCount(const CollectionInfo& info, int count) {
        collectedCounters[&info] = count;
        preferenceManager->SaveValue(CountKeyOf(info), count);
    }
    const CollectionInfo& Find(const std::string& name) const { return databaseManager->GetInfo<CollectionInfo>(name); }
    /// The first one that it is a part of, or null.
    const CollectionSetInfo* FindSetOf(const CollectionInfo& part) const {
        for (const CollectionInfo* info : collectionInfos) {
            const auto* const set = dynamic_cast<const CollectionSetInfo*>(info);
            const auto isPart = [&](const CollectionInSet& each) { return each.CollectionName == part.GetName(); };
            if (set && std::ranges::any_of(set->collectionsInSet, isPart)) return set;
        }
        return nullptr;
    }

    // -- Pieces

    bool IsNeedSpawnStaticPickup(Vec3 pos) const override {
        return mechanicIsActive && !preferenceManager->LoadValue<bool>(PlaceKeyOf(pos)).value_or(false);
    }
    bool IsCanDropCollectionPickup(const CollectionPickup& pickup) const override {
        if (!mechanicIsActive) return false;
        const CollectionInfo& info = Find(pickup.collectionName);
        return info.maxCount == 0 || GetCollectedCount(info) < info.maxCount;
    }
    void CollectionPickupTaked(const CollectionPickup& pickup, Vec3 pos) override {
        preferenceManager->SaveValue(PlaceKeyOf(pos), true);
        const CollectionInfo& info = Find(pickup.collectionName);
        const int count = GetCollectedCount(info) + 1;
        SetCount(info, info.maxCount > 0 ? std::min(count, info.maxCount) : count);
        ShowPiece(info);
        CheckReward(info);
        if (const CollectionSetInfo* const set = FindSetOf(info)) CheckReward(*set);
        factManager->SendEvent(PickedCollectable());
    }
    void ShowPiece(const CollectionInfo& info) {
        std::string text = localizationManager->Translate(NewCollectableNotificationKey) + " " +
                           localizationManager->Translate(info.titleKey) + ". " +
                           localizationManager->Translate(CollectableCountNotificationKey) + " " +
                           std::to_string(GetCollectedCount(info));
        if (info.maxCount > 0) text += "/" + std::to_string(info.maxCount);
        GameNotificationParametrs notice(info.icon, text, EventContextType::Scene, NotificationPriority);
        notice.ID = idForPickNotification;
        notice.NeedTranslateText = false;
        notice.ViewParams.HasButton = true;
        notice.ViewParams.ButtonText = CollectButtonTextKey;
        notice.AcceptCallback = [this, &info] { OpenView(info); };
        // The first one stays until he has done something about it.
        notice.RemoveAfterLostFocus = preferenceManager->LoadValue<bool>("FirstPickUpNotification").value_or(false);
        preferenceManager->SaveValue("FirstPickUpNotification", true);
        gameNotificationsManager->RegisterGameNotification(notice);
    }
    void OpenView(const CollectionInfo& info) {
        canvasManager->OpenGlobalView(GlobalView::Menu);
        const CollectionSetInfo* set = dynamic_cast<const CollectionSetInfo*>(&info);
        if (!set) set = FindSetOf(info);
        if (set) return collectionView->Open(set->GetName(), CollectionViewTabType::Repitable);
        collectionView->Open(info.GetName(), CollectionViewTabType::Single);
    }

    // -- What they bring

    int GetCollectedCount(const CollectionInfo& info) const override { return collectedCounters.at(&info); }
    static bool IsFull(const CollectionInfo& info, int count) {
        return info.isRewardForSingle && info.maxCount > 0 && count >= info.maxCount;
    }
    bool IsRewardTaken(const CollectionInfo& info) const {
        return preferenceManager->LoadValue<bool>(TakenKeyOf(info)).value_or(false);
    }
    bool IsCollectionRewardReady(const CollectionInfo& info) const override {
        const auto* const set = dynamic_cast<const CollectionSetInfo*>(&info);
        if (!set) return IsFull(info, GetCollectedCount(info)) && !IsRewardTaken(info);
        return std::ranges::all_of(set->collectionsInSet, [this](const CollectionInSet& part) {
            return GetCollectedCount(Find(part.CollectionName)) >= part.NeededCount;
        });
    }
    bool IsCollectedAndRewardTaked(const CollectionInfo& info) const override {
        const bool isSet = dynamic_cast<const CollectionSetInfo*>(&info);
        return !isSet && IsFull(info, GetCollectedCount(info)) && IsRewardTaken(info);
    }
    float GetCollectionProgress(const CollectionInfo& info) const override {
        const auto share = [](int count, int of) { return static_cast<float>(count) / static_cast<float>(of); };
        const auto* const set = dynamic_cast<const CollectionSetInfo*>(&info);
        if (!set) {
            return info.isRewardForSingle && info.maxCount > 0 ? share(GetCollectedCount(info), info.maxCount) : 0;
        }
        float sum = 0;
        for (const CollectionInSet& part : set->collectionsInSet) {
            sum += share(GetCollectedCount(Find(part.CollectionName)), part.NeededCount);
        }
        return sum / static_cast<float>(set->collectionsInSet.size());
    }

    void CheckReward(const CollectionInfo& info) {
        const auto isIt = [&](const CollectionInfo* each) { return each == &info; };
        if (!IsCollectionRewardReady(info) || std::ranges::any_of(currentRewardNotifications, isIt)) return;
        currentRewardNotifications.push_back(&info);
        gameNotificationsManager->RegisterGameNotification(
            {info.icon, CollectionNotificationKey, [this, &info] { OpenView(info); }, EventContextType::Global,
             [this, &info] { std::erase(currentRewardNotifications, &info); }, NotificationPriority});
    }
    void CollectReward(const CollectionInfo& info) override {
        // First it is written down that he has it: what is paid may lead back here.
        if (const auto* const set = dynamic_cast<const CollectionSetInfo*>(&info)) {
            SetCount(*set, GetCollectedCount(*set) + 1);
            for (const CollectionInSet& each : set->collectionsInSet) {
                const CollectionInfo& part = Find(each.CollectionName);
                SetCount(part, GetCollectedCount(part) - each.NeededCount);
            }
        } else {
            preferenceManager->SaveValue(TakenKeyOf(info), true);
        }
        Pay(info.rewardContainer);
    }
    void Pay(const Common::Items::CollectionRewardContainer& container) {
        rewardExperience->Add(container.rewardExp);
        for (const Reward& reward : container.rewards) storageManager->GiveReward(reward);
        for (const Reward& reward : container.vipRewards) vipSubscriptionManager->AddItemToCache(reward);
        std::vector<Reward> all = container.rewards;
        all.insert(all.end(), container.vipRewards.begin(), container.vipRewards.end());
        menuRewardView->Open(storageManager->GetUIRewardItems(all), {});
    }
};

}  // namespace Vontra::Zan::Global::Collection
