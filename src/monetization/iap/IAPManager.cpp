#include <algorithm>
#include <optional>

#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "engine/objects/Routine.h"
#include "engine/platform/store/Store.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/iap/IAPDatabase.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPView.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::IAP {

namespace {

const char* const purchasedKey = "PurchasedIAPs";
const char* const windowsKey = "TimedIAPsExpireTime";
const char* const payingKey = "PayingUser";
const char* const lastNumberKey = "LastPurchaseNumber";

}  // namespace

/// Knows what is offered now, and gives him what he has paid for: once, whatever happens meanwhile.
class IAPManager final : public Component,
                         public virtual IIAPManager,
                         public virtual IPostResolved,
                         public StoreListener {
    COMPONENT()

    static constexpr const char* IapIdAnalyticsName = "iapId";
    static constexpr const char* NotificationKey = "IAPNotificationKey";
    static constexpr int NotificationPriority = 90;
    static constexpr float CheckNoticePeriod = 10;  // s

    Asset<IAPDatabase> FIELD(iapDatabase);
    std::string FIELD(spriteForNotification, "", "Drawing");

    Inject<Store> store;
    Inject<Random> random;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IAdsManager> adsManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IIAPView> iapView;

    struct Pack {
        ManagedIAPInfo info;
        int discountIteration;  // 0: a regular one
        bool isSold;            // for gems always, else once the store has told its price
    };
    struct Subscription {
        SubscriptionIAPInfo info;
        bool isSold = false;
    };
    struct Purchasing {
        std::string id;
        Action<void(const IAPResultEventParametrs&)> callback;
        IAPBuyingType type;
    };

    std::vector<Pack> packs;                   // others keep pointers to what is in it
    std::vector<Subscription> subscriptions;   // in these, too
    std::vector<std::string> purchasedInApps;  // of those that can be had only once
    OrderedMap<std::string, DateTime> timedIAPsExpireTime;
    int64_t lastNumber = 0;  // of the purchase that he was given last
    std::optional<Purchasing> purchasing;
    int idForNotification = 0;
    bool hasNotice = false;
    SlowUpdateProc checkNotice{[this] { CheckNotice(); }, CheckNoticePeriod};

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPreferenceManager, IAnalyticsManager>();
    }
    void PostResolved() override {
        idForNotification = runtimeGeneratorID->GetUniqueID();
        purchasedInApps = preferenceManager->LoadValue(purchasedKey, std::vector<std::string>());
        timedIAPsExpireTime = preferenceManager->LoadValue(windowsKey, OrderedMap<std::string, DateTime>());
        lastNumber = preferenceManager->LoadValue(lastNumberKey, int64_t{0});
        if (preferenceManager->LoadValue(payingKey, false)) {
            analyticsManager->SendEvent(AnalyticsEventType::PayingUser);
            analyticsManager->SetUserProperty("PayingUser", "True");
        }
        ReadPacks();
        store->Connect(*this);
    }
    void OnDestroyed() override { store->Disconnect(); }

    // -- What there is

    void ReadPacks() {
        packs.reserve(iapDatabase->IAPList.size() + iapDatabase->discountedIAPList.size());
        for (const SingleIAP& pack : iapDatabase->IAPList) AddPack(pack, 0);
        for (const DiscountedSingleIAP& pack : iapDatabase->discountedIAPList) AddPack(pack, pack.Iterarion);
        for (const SubscriptionIAP& each : iapDatabase->subscriptionIAPList) subscriptions.push_back({{&each}});
    }
    void AddPack(const SingleIAP& pack, int discountIteration) {
        if (const char* const fault = FaultOf(pack)) {
            return LogError("data/shop/" + iapDatabase.Name() + ".json5: the pack \"" + pack.Id + "\" " + fault);
        }
        packs.push_back({{&pack}, discountIteration, pack.UseGemPrice});
        if (pack.UseGemPrice) packs.back().info.Price = std::to_string(pack.GemPrice);
        if (DateTime* const end = timedIAPsExpireTime.Find(pack.Id)) Resume(packs.back().info, *end);
    }
    void Resume(ManagedIAPInfo& info, DateTime& end) {
        const DateTime latest = Now() + info.AvailableTime();
        if (WasClockAhead(end, latest)) {
            end = latest;
            preferenceManager->SaveValue(windowsKey, timedIAPsExpireTime);
        }
        info.ExpireTime = end;
    }
    const char* FaultOf(const SingleIAP& pack) const {
        if (pack.Reward.RewardList.empty()) return "holds nothing";
        if (pack.GroupType == IAPGroupType::Subscription) return "can't be a subscription";
        if (std::ranges::any_of(packs, [&](const Pack& other) { return other.info.Id() == pack.Id; })) {
            return "is there twice";
        }
        return nullptr;
    }

    void ProductsArrived(const std::vector<Product>& products) override {
        for (Pack& pack : packs) {
            if (pack.info.UseGemPrice()) continue;
            const auto product = std::ranges::find(products, pack.info.Id(), &Product::id);
            pack.isSold = product != products.end();
            if (pack.isSold) {
                TakePrice(*product, pack.info);
            } else {
                LogWarning("the store doesn't know the pack \"" + pack.info.Id() + "\"");
            }
        }
        for (Subscription& each : subscriptions) {
            const auto product = std::ranges::find(products, each.info.Id(), &Product::id);
            each.isSold = product != products.end();
            if (each.isSold) each.info.Price = product->priceText;
        }
        RaiseEvent<IAPInitEvent>({{}, false, IAPViewTab::Credits});
        UpdateGameNotification();
    }
    static void TakePrice(const Product& product, ManagedIAPInfo& info) {
        info.Price = product.priceText;
        info.DecimalPrice = product.price;
        info.IsoCurrencySymbol = product.currency;
    }
    std::vector<const SubscriptionIAPInfo*> GetSubscriptionIapInfos() const override {
        std::vector<const SubscriptionIAPInfo*> sold;
        for (const Subscription& each : subscriptions) {
            if (each.isSold) sold.push_back(&each.info);
        }
        return sold;
    }

    // -- What is offered

    DateTime Now() const { return timeManager->GetCurrentDateTime(); }
    bool IsPurchased(const std::string& id) const {
        return std::ranges::find(purchasedInApps, id) != purchasedInApps.end();
    }
    /// Of those that can be had only once.
    bool CanBeHad(const ManagedIAPInfo& info) const {
        return !IsPurchased(info.Id()) && (info.RequiredIap().empty() || IsPurchased(info.RequiredIap()));
    }
    bool IsInTime(const ManagedIAPInfo& info) const {
        if (info.AvailableTime() == TimeSpan()) return true;
        return info.ExpireTime != DateTime::Max() && Now() < info.ExpireTime;
    }
    bool IsOffered(const Pack& pack) const {
        const ManagedIAPInfo& info = pack.info;
        if (!pack.isSold) return false;
        switch (info.GroupType()) {
            case IAPGroupType::OneTimeOffer:
                return CanBeHad(info) && IsInTime(info);
            case IAPGroupType::FirstTimePurchase:
                return !IsPurchased(info.Id());
            case IAPGroupType::LevelReward:
                return !IsPurchased(info.Id()) && info.ExpireTime != DateTime::Max() && Now() < info.ExpireTime;
            case IAPGroupType::None:
            case IAPGroupType::Subscription:
                break;
        }
        return true;
    }

    std::vector<const ManagedIAPInfo*> GetInAppsOfType(IAPViewTab viewTab) const override {
        return GetDiscountedIAPsByType(viewTab, 0);
    }
    std::vector<const ManagedIAPInfo*> GetDiscountedIAPsByType(IAPViewTab viewTab, int iteration) const override {
        std::vector<const ManagedIAPInfo*> offered;
        for (const Pack& pack : packs) {
            const bool isAsked = pack.info.ViewTab() == viewTab && pack.discountIteration == iteration;
            if (isAsked && IsOffered(pack)) offered.push_back(&pack.info);
        }
        return offered;
    }
    /// The first regular one that is offered and meets the condition.
    template <class Condition>
    const ManagedIAPInfo* FindOffered(Condition condition) const {
        for (const Pack& pack : packs) {
            if (pack.discountIteration == 0 && condition(pack.info) && IsOffered(pack)) return &pack.info;
        }
        return nullptr;
    }
    const ManagedIAPInfo* GetManagedIAPByID(const std::string& id) const override {
        return FindOffered([&](const ManagedIAPInfo& info) { return info.Id() == id; });
    }
    const ManagedIAPInfo* HaveItemInPacks(const std::string& itemName) const override {
        return FindOffered([&](const ManagedIAPInfo& info) {
            const std::vector<Reward>& rewards = info.GetRewardList().RewardList;
            return info.ViewTab() == IAPViewTab::Packages &&
                   std::ranges::find(rewards, itemName, &Reward::RewardName) != rewards.end();
        });
    }
    const ManagedIAPInfo* GetRandomManagedIAP() override {
        std::vector<const ManagedIAPInfo*> offered;
        for (const Pack& pack : packs) {
            const bool isInShop = pack.info.ViewTab() != IAPViewTab::None && pack.discountIteration == 0;
            if (isInShop && IsOffered(pack)) offered.push_back(&pack.info);
        }
        return random->Pick<const ManagedIAPInfo*>(offered, nullptr);
    }

    // -- Offers that end

    const ManagedIAPInfo* GetLimitedOfferIAP() override {
        const ManagedIAPInfo* offer = FindRunningOffer();
        if (!offer || !CanBeHad(*offer)) offer = BeginOffer();
        UpdateGameNotification();
        return offer;
    }
    const ManagedIAPInfo* FindRunningOffer() const {
        for (const auto& [id, end] : timedIAPsExpireTime) {
            const auto pack = std::ranges::find_if(packs, [&id = id](const Pack& each) {
                return each.isSold && each.discountIteration == 0 && each.info.Id() == id;
            });
            if (end > Now() && pack != packs.end()) return &pack->info;
        }
        return nullptr;
    }
    const ManagedIAPInfo* BeginOffer() {
        const auto pack = std::ranges::find_if(packs, [this](const Pack& each) {
            return each.isSold && each.discountIteration == 0 && each.info.ViewTab() == IAPViewTab::Packages &&
                   each.info.AvailableTime() != TimeSpan() && CanBeHad(each.info);
        });
        if (pack == packs.end()) return nullptr;
        ManagedIAPInfo& info = pack->info;
        const DateTime end = Now() + info.AvailableTime();
        if (timedIAPsExpireTime.Add(info.Id(), end)) {  // else it began before, and may be over
            info.ExpireTime = end;
            preferenceManager->SaveValue(windowsKey, timedIAPsExpireTime);
        }
        return &info;
    }
    bool IsAnythingOfferedOnce() const {
        return FindOffered([](const ManagedIAPInfo& info) { return info.GroupType() == IAPGroupType::OneTimeOffer; });
    }
    /// Offers end, and one may run already when the game begins.
    void CheckNotice() {
        if (hasNotice != IsAnythingOfferedOnce()) UpdateGameNotification();
    }
    void OnFrame() override { checkNotice.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }
    void UpdateGameNotification() {
        hasNotice = IsAnythingOfferedOnce();
        if (!hasNotice) return gameNotificationsManager->RemoveGameNotification(idForNotification);
        const auto open = [this] {
            canvasManager->OpenGlobalView(GlobalView::Menu);
            iapView->Open(IAPViewTab::Packages, CloseAfterBuying::No);
        };
        GameNotificationParametrs notice(spriteForNotification, NotificationKey, open, EventContextType::Global, {},
                                         NotificationPriority);
        notice.ID = idForNotification;
        notice.RemoveAfterButtonClick = false;
        notice.RemoveAfterLostFocus = true;  // the shop goes on showing it
        gameNotificationsManager->RegisterGameNotification(notice);
    }

    // -- Buying

    void Buy(const std::string& id, Action<void(const IAPResultEventParametrs&)> callback,
             IAPBuyingType iapBuyingType) override {
        const Pack* const pack = FindPack(id);
        const bool isForGems = pack && pack->info.UseGemPrice();
        if (purchasing || (isForGems && !TakeGems(*pack))) return callback({});
        purchasing = {id, std::move(callback), iapBuyingType};
        if (!isForGems) return store->Buy(id);
        HandOver(id, {AddToStorage(pack->info), true, pack->info.ViewTab()});
        preferenceManager->EmergencySave();
    }
    const Pack* FindPack(const std::string& id) const {
        const auto pack = std::ranges::find_if(packs, [&](const Pack& each) { return each.info.Id() == id; });
        return pack == packs.end() ? nullptr : &*pack;
    }
    /// Whoever has too few learns where there are more.
    bool TakeGems(const Pack& pack) {
        SpendCurrencyContainer price;
        price.Currency = Currencies::Gems;
        price.Amount = pack.info.GemPrice();
        price.ID = pack.info.Id();
        return IsOffered(pack) && spendCurrencyManager->TryToSpendCurrency(price);
    }
    void PurchaseFailed(const std::string& product) override { Announce(product, {{}, false, IAPViewTab::Credits}); }
    /// It comes again until it is confirmed, perhaps long after he has got it.
    void PurchaseCompleted(const Purchase& purchase) override {
        if (purchase.number == lastNumber) return ConfirmOnceSaved(purchase.number);
        const Pack* const pack = FindPack(purchase.product);
        if (!pack && !std::ranges::count(iapDatabase->subscriptionIAPList, purchase.product, &SubscriptionIAP::Id)) {
            LogError("there is no pack \"" + purchase.product + "\", but he has bought it");
            return store->Confirm(purchase.number);  // or nothing that he buys later would arrive
        }
        IAPResultEventParametrs result{{}, true, IAPViewTab::None};
        if (pack) result = {AddToStorage(pack->info), true, pack->info.ViewTab()};
        lastNumber = purchase.number;
        preferenceManager->SaveValue(lastNumberKey, lastNumber);
        HandOver(purchase.product, result);
        ConfirmOnceSaved(purchase.number);
    }
    /// What follows once it is paid and his.
    void HandOver(const std::string& id, const IAPResultEventParametrs& result) {
        preferenceManager->SaveValue(payingKey, true);
        for (const Reward& reward : result.RewardList) Equip(reward.RewardName);
        adsManager->MakeAdsFree();
        Announce(id, result);
        UpdateGameNotification();
    }
    void ConfirmOnceSaved(int64_t number) {
        if (preferenceManager->EmergencySave()) return store->Confirm(number);
        Start(TryToConfirmAgain(number));
    }
    Routine TryToConfirmAgain(int64_t number) {
        co_await Seconds(3, Clock::Unscaled);
        ConfirmOnceSaved(number);
    }
    void Announce(const std::string& id, const IAPResultEventParametrs& result) {
        if (purchasing && purchasing->id == id) {
            const Purchasing finished = *std::exchange(purchasing, std::nullopt);
            if (result.Success) CountPurchase(finished);
            finished.callback(result);
            achievementManager->SendEvent(AchievementType::WeHaveCookies, 1);
        }
        RaiseEvent<IAPResultEvent>(result);
    }
    void CountPurchase(const Purchasing& finished) {
        const Value::Map pack{{IapIdAnalyticsName, finished.id}};
        analyticsManager->SendEventParams(AnalyticsEventType::InAppBuy, "", pack);
        if (finished.type == IAPBuyingType::Fast) {
            analyticsManager->SendEventParams(AnalyticsEventType::IAPBuyFast, "", pack);
        }
    }

    // -- Giving him what he has bought

    // All of it is saved in one go with the gems that it cost, or the store's number. Equipping saves at once, so that
    // comes last.

    std::vector<Reward> AddToStorage(const ManagedIAPInfo& info) {
        std::vector<Reward> granted;
        for (const Reward& reward : info.GetRewardList().RewardList) {
            if (AddToStorage(reward)) granted.push_back(reward);
        }
        if (info.GroupType() != IAPGroupType::None) {
            purchasedInApps.push_back(info.Id());
            preferenceManager->SaveValue(purchasedKey, purchasedInApps);
        }
        return granted;
    }
    bool AddToStorage(const Reward& reward) {
        if (!databaseManager->FindInfo<IInfo>(reward.RewardName)) {
            LogError("a pack holds \"" + reward.RewardName + "\", which has no record");
            return false;
        }
        storageManager->GiveReward(reward, Equipping::ByHimself);
        return true;
    }
    void Equip(const std::string& itemName) {
        const auto* const item = databaseManager->FindInfo<ShopItemInfo>(itemName);
        if (!item || !item->IsCanEquip() || slotsManager->IsItemEquipped(itemName)) return;
        try {
            slotsManager->EquipItem(itemName);
        } catch (const std::exception& error) {
            LogError(error.what());  // it is his all the same
        }
    }
};

}  // namespace Vontra::Zan::Global::IAP
