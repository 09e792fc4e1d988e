#include <algorithm>
#include <set>

#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "market/discounts/MarketDiscountsInfo.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/IMechanicsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::Market {

/// Each day something else is cheaper. Others add their own discounts, which they add again after a restart.
class MarketDiscountsManager final : public Component,
                                     public virtual IMarketDiscountsManager,
                                     public virtual IPostResolved {
    COMPONENT()

    static constexpr float SlowUpdatePeriod = 1.5f;  // s
    static constexpr const char* LastPickedDiscountsDate = "MarketDiscountLastPikedDate";
    static constexpr const char* LastPickedDiscountCollectionIndex = "MasketDiscountLastPikedCollectionIndex";

    Inject<IDatabaseManager> databaseManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ITimeManager> timeManager;
    Inject<Random> random;

    struct DiscountContainer {
        const ShopItemInfo* Item;
        int DiscountPercent;
        float DurationTime;  // s
        bool UseServerTime;
        DateTime CreateTime;
    };
    std::vector<DiscountContainer> discountContainers;
    int uniqueDiscountsCount = 0;
    std::optional<DateTime> currentDay;  // of the last daily pick in this run
    DateTime lastServerTime;             // stands still while there is no connection
    SlowUpdateProc slowUpdateProc{[this] { RemoveIfExpired(); }, SlowUpdatePeriod};
    size_t processIndex = 0;

    void PostResolved() override {
        timeManager->AddListener<ServerTimeSyncEvent>(On<&MarketDiscountsManager::OnServerTime>(this));
        storageManager->AddListener<Storage::StorageItemBoughtEvent>(On<&MarketDiscountsManager::Recount>(this));
        mechanicsManager->AddListener<MechanicIncreasedEvent>(On<&MarketDiscountsManager::Recount>(this));
        if (const auto now = timeManager->GetServerTime()) PickForToday(*now);
    }
    void OnFrame() override {
        lastServerTime = timeManager->GetServerTime().value_or(lastServerTime);
        slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
    }

    // -- Time

    void Begin(DiscountContainer& container) const {
        const std::optional<DateTime> serverTime = timeManager->GetServerTime();
        container.UseServerTime = serverTime.has_value();
        container.CreateTime = serverTime.value_or(timeManager->GetCurrentDateTime());
    }
    float TimeLeft(const DiscountContainer& container) const {
        const DateTime now = container.UseServerTime ? timeManager->GetServerTime().value_or(lastServerTime)
                                                     : timeManager->GetCurrentDateTime();
        return container.DurationTime - static_cast<float>((now - container.CreateTime).TotalSeconds());
    }
    /// One each time, in turn.
    void RemoveIfExpired() {
        if (discountContainers.empty()) return;
        processIndex %= discountContainers.size();
        const auto place = discountContainers.begin() + static_cast<std::ptrdiff_t>(processIndex);
        if (TimeLeft(*place) <= 0) Remove(place);
        ++processIndex;
    }

    // -- Discounts

    void Add(const ShopItemInfo& item, int percent, float time) {
        DiscountContainer container{&item, percent, time, false, {}};
        Begin(container);
        discountContainers.push_back(container);
        Recount();
        RaiseEvent<MarketDiscountsChanged>({.AffectedItemName = item.GetName()});
    }
    void Remove(std::vector<DiscountContainer>::iterator place) {
        const std::string item = place->Item->GetName();
        discountContainers.erase(place);
        Recount();
        RaiseEvent<MarketDiscountsChanged>({.AffectedItemName = item});
    }
    void Add(const DiscountCollection& collection, float time) {
        for (const ItemDiscount& each : collection.itemDiscounts) {
            AddSpecificDiscount(each.ItemName, each.DiscountPercent, time);
        }
        for (const CategoryDiscount& each : collection.categoryDiscounts) {
            for (const auto* const item : databaseManager->GetAllInfoByType<ShopItemInfo>()) {
                if (item->IsBelongsToCategory(each.CategoryType)) Add(*item, each.DiscountPercent, time);
            }
        }
    }

    void AddSpecificDiscount(const std::string& itemName, int percent, float time) override {
        const auto* const item = databaseManager->FindInfo<ShopItemInfo>(itemName);
        item ? Add(*item, percent, time) : LogWarning("nothing is called " + itemName + ", so it can't be cheaper");
    }
    auto Find(const std::string& itemName, int percent) {
        return std::ranges::find_if(discountContainers, [&](const DiscountContainer& each) {
            return each.Item->GetName() == itemName && each.DiscountPercent == percent;
        });
    }
    void RemoveSpecificDiscount(const std::string& itemName, int percent) override {
        const auto place = Find(itemName, percent);
        if (place != discountContainers.end()) Remove(place);
    }
    void RefreshDiscountStartTime(const std::string& itemName, int percent, float time) override {
        for (DiscountContainer& each : discountContainers) {
            const bool isIt = each.Item->GetName() == itemName && each.DiscountPercent == percent;
            if (isIt && Near(each.DurationTime, time)) return Begin(each);
        }
    }

    bool CanBuy(const ShopItemInfo& item) const {
        return item.IsCanBuyMultipleTimes() || !storageManager->IsItemBought(item.GetName());
    }
    std::optional<Discount> IsHaveDiscount(const ShopItemInfo& item) const override {
        const DiscountContainer* best = nullptr;
        for (const DiscountContainer& each : discountContainers) {
            if (each.Item == &item && (!best || each.DiscountPercent > best->DiscountPercent)) best = &each;
        }
        if (!best || !CanBuy(item)) return {};
        return Discount{static_cast<float>(best->DiscountPercent) / 100, TimeLeft(*best)};
    }
    int GetPriceWithDiscount(const ShopItemInfo& item) const override {
        const std::optional<Discount> discount = IsHaveDiscount(item);
        return discount ? discount->PriceOf(item.currencyPrice) : item.currencyPrice;
    }

    // -- How many

    int GetUniqueDiscountsCount() const override { return uniqueDiscountsCount; }
    void Recount() {
        std::set<const ShopItemInfo*> counted;
        for (const DiscountContainer& each : discountContainers) {
            if (CanBuy(*each.Item) && IsSold(*each.Item)) counted.insert(each.Item);
        }
        const int count = static_cast<int>(counted.size());
        if (std::exchange(uniqueDiscountsCount, count) == count) return;
        RaiseEvent<MarketDiscountsCountChanged>({.NewCount = count});
    }
    bool IsSold(const ShopItemInfo& item) const {
        const MascotInfo* const mascot = mascotManager->GetMascotInfo(item.mascotOwner);
        return mascot && !mascot->mechanicName.empty() && mechanicsManager->GetMechanicLevel(mascot->mechanicName) > 0;
    }

    // -- Each day

    void OnServerTime(const TimeManagerEventParams& parameters) { PickForToday(parameters.ServerTime); }
    /// By the server's clock, or he could choose his day.
    void PickForToday(DateTime now) {
        if (currentDay == now.Date()) return;
        const DateTime lastDate =
            DateTime::FromPacked(preferenceManager->LoadValue(LastPickedDiscountsDate, int64_t{0}));
        const int lastIndex = preferenceManager->LoadValue(LastPickedDiscountCollectionIndex, 0);
        const DiscountCollection* const last = CollectionOf(lastDate, lastIndex);
        const bool isPicked = lastDate == now.Date() && last;
        if (last && lastDate < now.Date() && !currentDay) AddUntil(*last, now, lastDate + LengthOf(*last));

        const int index = isPicked ? lastIndex : ChooseCollection(now);
        if (const DiscountCollection* const today = CollectionOf(now, index)) {
            AddUntil(*today, now, (now + LengthOf(*today)).Date());
        }
        currentDay = now.Date();
        preferenceManager->SaveValue(LastPickedDiscountsDate, now.Date().Packed());
        preferenceManager->SaveValue(LastPickedDiscountCollectionIndex, index);
    }
    static TimeSpan LengthOf(const DiscountCollection& collection) {
        return TimeSpan::FromDays(collection.lengthInDays);
    }
    void AddUntil(const DiscountCollection& collection, DateTime now, DateTime end) {
        const auto left = static_cast<float>((end - now).TotalSeconds());
        if (left > 0) Add(collection, left);
    }
    const MarketDiscountsInfo* DiscountsOf(DateTime day) const {
        return databaseManager->FindInfo<MarketDiscountsInfo>(ToText(day.Weekday()));
    }
    /// Null: there is none any more.
    const DiscountCollection* CollectionOf(DateTime day, int index) const {
        const MarketDiscountsInfo* const discounts = day == DateTime::Min() ? nullptr : DiscountsOf(day);
        const bool isThere = discounts && index >= 0 && index < static_cast<int>(discounts->discountCollections.size());
        return isThere ? &discounts->discountCollections[index] : nullptr;
    }
    int ChooseCollection(DateTime day) {
        const MarketDiscountsInfo* const discounts = DiscountsOf(day);
        const int count = discounts ? static_cast<int>(discounts->discountCollections.size()) : 0;
        return count > 0 ? random->Range(0, count) : 0;
    }
};

}  // namespace Vontra::Zan::Global::Market
