#pragma once

#include "core/Names.h"
#include "engine/base/DateTime.h"
#include "engine/data/Describe.h"
#include "monetization/iap/IAPViewTab.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::IAP {

/// When a pack is offered.
ENUM(IAPGroupType, None = 0, OneTimeOffer = 100, FirstTimePurchase = 200, LevelReward = 300, Subscription = 400)

/// What is in a pack. The first thing stands for all of it.
struct IAPRewardContainer {
    int FIELD(RewardTier, 1, nullptr, {0, 100});  ///< from 1 on
    std::vector<Reward> FIELD(RewardList);
};

/// A pack of the shop, as data has it.
struct SingleIAP {
    std::string FIELD(Id);  ///< of the store's product
    std::string FIELD(NameKey, "", "Text");
    IAPGroupType FIELD(GroupType);
    std::string FIELD(ContentSprite, "", "Drawing");
    std::string FIELD(ContentBigSprite, "", "Drawing");
    IAPViewTab FIELD(VewTab, IAPViewTab::None);
    bool FIELD(IsRecommend);
    int FIELD(ProfitPercent);                    ///< 0: nothing is said of it
    TimeSpan FIELD(AvailableTime);               ///< that its offer lasts; 0: for ever
    std::string FIELD(RequiredIAP, "", "Pack");  ///< that has to be bought before; empty: none
    IAPRewardContainer FIELD(Reward);
    bool FIELD(UseGemPrice);  ///< it costs gems; else only a store has it
    int FIELD(GemPrice);
};

/// A pack as the shop offers it.
struct ManagedIAPInfo {
    const SingleIAP* singleIap = nullptr;
    std::string Price;  ///< as he reads it
    std::string IsoCurrencySymbol;
    std::string DecimalPrice;               ///< "4.99"
    DateTime ExpireTime = DateTime::Max();  ///< local time; the greatest: its time hasn't begun

    const std::string& Id() const { return singleIap->Id; }
    const std::string& NameKey() const { return singleIap->NameKey; }
    IAPGroupType GroupType() const { return singleIap->GroupType; }
    const std::string& ContentSprite() const { return singleIap->ContentSprite; }
    const std::string& ContentBigSprite() const { return singleIap->ContentBigSprite; }
    IAPViewTab ViewTab() const { return singleIap->VewTab; }
    bool IsRecommend() const { return singleIap->IsRecommend; }
    int ProfitPercent() const { return singleIap->ProfitPercent; }
    TimeSpan AvailableTime() const { return singleIap->AvailableTime; }
    const std::string& RequiredIap() const { return singleIap->RequiredIAP; }
    const IAPRewardContainer& GetRewardList() const { return singleIap->Reward; }
    bool UseGemPrice() const { return singleIap->UseGemPrice; }
    int GemPrice() const { return singleIap->GemPrice; }
    const char* PriceIcon() const { return UseGemPrice() ? "icons/gem" : ""; }
};

/// What he pays for again and again, as data has it.
struct SubscriptionIAP {
    std::string FIELD(Id);  ///< of the store's product
    std::string FIELD(NameKey, "", "Text");
};
struct SubscriptionIAPInfo {
    const SubscriptionIAP* subscriptionIap = nullptr;
    std::string Price;  ///< as he reads it

    const std::string& Id() const { return subscriptionIap->Id; }
    const std::string& NameKey() const { return subscriptionIap->NameKey; }
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
