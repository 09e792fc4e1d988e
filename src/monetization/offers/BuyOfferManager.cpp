#include <algorithm>

#include "core/Manager.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/offers/BuyOfferManagerConfigInfo.h"
#include "monetization/offers/FullPrice.h"
#include "monetization/offers/IBuyOfferManager.h"
#include "monetization/offers/SpecialOfferInfo.h"
#include "services/content/IDatabaseManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::BuyOffer {

namespace {

struct SpecialOfferContainer {
    const SpecialOfferInfo* info;
    DateTime startTime;
    TimeSpan duration;
    bool isActive = false;

    DateTime EndTime() const { return startTime + duration; }
};

std::vector<RewardCategoryInfo> SumByKind(const std::vector<ItemViewInfo>& rewards) {
    std::vector<RewardCategoryInfo> categories;
    for (const ItemViewInfo& each : rewards) {
        const auto same = std::ranges::find(categories, each.ItemRewardType, &RewardCategoryInfo::RewardType);
        if (same != categories.end()) {
            same->Count += each.Amount;
        } else {
            categories.push_back({each.ItemRewardType, each.RewardTypeIcon, each.Amount});
        }
    }
    return categories;
}

}  // namespace

class BuyOfferManager final : public Component, public virtual IBuyOfferManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* ManagerConfigInfoName = "ManagerConfigInfo";

    Inject<ITimeManager> timeManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IIAPManager> iapManager;
    Inject<IIAPView> iapView;

    std::vector<SpecialOfferContainer> containers;  // in the order of the catalogue
    const BuyOfferManagerConfigInfo* configInfo = nullptr;
    size_t currentOfferIndex = 0;  // in the sequence of those that come up

    void PostResolved() override {
        for (const auto* const info : databaseManager->GetAllInfoByType<SpecialOfferInfo>()) {
            containers.push_back({info, info->startTime, TimeSpan::FromHours(info->durationInHours)});
        }
        configInfo = &databaseManager->GetInfo<BuyOfferManagerConfigInfo>(ManagerConfigInfoName);
    }

    // -- Whose time it is

    bool IsItsTime(const SpecialOfferContainer& offer, DateTime now) const {
        return now > offer.startTime && now < offer.EndTime() && iapManager->GetManagedIAPByID(offer.info->iapID);
    }
    /// One at most is active: the first whose time it is, or else the one whose turn it is. False without a server's
    /// time.
    bool UpdateContainers() {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now) return false;
        bool wasFound = false;
        for (SpecialOfferContainer& each : containers) {
            each.isActive = !wasFound && IsItsTime(each, *now);
            wasFound |= each.isActive;
        }
        if (!wasFound) TakeTurns(*now);
        return true;
    }
    /// None before the first full hour.
    void TakeTurns(DateTime now) {
        const std::vector<std::string>& sequence = configInfo->cycledOfferSequence;
        const int64_t hours = (now - configInfo->cycleStartTime).Ticks() / TimeSpan::TicksPerHour;
        const int64_t period = configInfo->cyclePeriodInHours;
        if (hours <= 0 || period <= 0 || sequence.empty()) return;
        const int64_t turn = hours / period;
        SpecialOfferContainer* const offer = Find(sequence[static_cast<size_t>(turn) % sequence.size()]);
        if (!offer) return;
        offer->duration = TimeSpan(period * TimeSpan::TicksPerHour);
        offer->startTime = configInfo->cycleStartTime + TimeSpan(turn * offer->duration.Ticks());
        offer->isActive = IsItsTime(*offer, now);
    }
    SpecialOfferContainer* Find(const std::string& id) {
        const auto found =
            std::ranges::find(containers, id, [](const SpecialOfferContainer& each) { return each.info->iapID; });
        return found == containers.end() ? nullptr : &*found;
    }

    std::optional<BuyOfferViewInfo> GetCurrentOfferInfo() override {
        if (!UpdateContainers()) return {};
        const auto active = std::ranges::find(containers, true, &SpecialOfferContainer::isActive);
        if (active == containers.end()) return {};
        return Describe(*iapManager->GetManagedIAPByID(active->info->iapID), &*active);
    }

    std::optional<BuyOfferViewInfo> GetCurrentOfferInfoForPopUp() override {
        if (!UpdateContainers()) return {};
        while (currentOfferIndex < configInfo->offerSequence.size()) {
            const std::string& id = configInfo->offerSequence[currentOfferIndex++];
            const SpecialOfferContainer* const offer = Find(id);
            const ManagedIAPInfo* const pack = offer && !offer->isActive ? nullptr : iapManager->GetManagedIAPByID(id);
            if (pack) return Describe(*pack, offer);
        }
        const ManagedIAPInfo* const any = iapManager->GetRandomManagedIAP();
        if (!any) return {};
        return Describe(*any, nullptr);
    }

    // -- What is seen of it

    BuyOfferViewInfo Describe(const ManagedIAPInfo& pack, const SpecialOfferContainer* offer) const {
        BuyOfferViewInfo view;
        view.ID = pack.Id();
        view.TitleKey = pack.NameKey();
        view.Icon = pack.ContentSprite();
        view.Price = pack.Price;
        view.Discount = configInfo->GetDiscountByOfferName(pack.Id());
        if (view.Discount > 0) view.OldPrice = OldPriceOf(pack, view.Discount);
        if (pack.UseGemPrice()) view.CurrencyIcon = storageManager->GetIconByRewardType(RewardType::Gems);
        view.ViewTab = pack.ViewTab();
        if (offer) {
            view.EndTime = offer->EndTime();
            view.MaxAvailableTime = offer->duration;
        }
        view.Color = ColorOf(pack, offer);
        view.RewardItemViewInfos = storageManager->GetUIRewardItems(pack.GetRewardList().RewardList);
        view.RewardCategoryInfos = SumByKind(view.RewardItemViewInfos);
        return view;
    }
    static std::string OldPriceOf(const ManagedIAPInfo& pack, float discount) {
        if (pack.UseGemPrice()) return std::to_string(FullGemPrice(pack.GemPrice(), discount));
        const std::string amount = FullPrice(pack.DecimalPrice, discount);
        if (amount.empty()) return {};
        const std::string& symbol = pack.IsoCurrencySymbol;
        return pack.Price.starts_with(symbol) ? symbol + " " + amount : amount + " " + symbol;
    }
    Color ColorOf(const ManagedIAPInfo& pack, const SpecialOfferContainer* offer) const {
        const int tier = pack.GetRewardList().RewardTier;
        if (tier >= 1) return iapView->GetTierColor(tier - 1);
        return offer ? offer->info->offerColor : Color(0, 0, 0, 0);
    }
};

}  // namespace Vontra::Zan::Global::BuyOffer
