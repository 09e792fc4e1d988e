#include "quests/questmanager/QuestPay.h"

#include <algorithm>
#include <utility>

#include "combat/weapon/WeaponInfo.h"
#include "market/discounts/DiscountOfferDataContainer.h"
#include "quests/questmanager/StoryQuest.h"
#include "services/items/CurrencyInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

constexpr const char* NoArea = "None";

void Append(const std::vector<Reward>& more, std::vector<Reward>& to) { to.insert(to.end(), more.begin(), more.end()); }

}  // namespace

Action<void()> QuestPay::GiveReward(StoryQuest& quest, Show show) const {
    const RewardContainer reward = quest.Reward();  // a copy: what is given here may change what comes next
    std::vector<Reward> items = reward.Rewards, vipItems = reward.VIPRewards;
    if (const auto drawn = gachaManager->GetReward(reward.GachaName)) {
        Append(drawn->Rewards, items);
        Append(drawn->VIPRewards, vipItems);
    }
    for (const Reward& each : vipItems) vipSubscriptionManager->AddItemToCache(each);
    GiveItems(items, show);
    Action<void()> showAll = RenewWeaponOffer(quest.Info().weaponOfferContainer);
    if (!items.empty()) {
        std::vector<Reward> shown = items;
        Append(RaiseReputation(reward.AreaReputationReward), shown);
        Append(vipItems, shown);
        showAll = [this, shown, items, tellOfWeapon = std::move(showAll)]() mutable {
            ShowItems(shown, items, std::move(tellOfWeapon));
        };
    }
    if (show == Show::Windows) std::exchange(showAll, {})();
    if (reward.RewardExp > 0) expManager->AddExperience(static_cast<float>(reward.RewardExp));
    if (reward.RewardExp > 0 && show == Show::Windows) {
        const std::string text = "+" + std::to_string(reward.RewardExp) + " " + localizationManager->Translate("EXP");
        gameMessages->CreateInGameMessage(text, MessageType::Experience, {});
    }
    const std::string& area = reward.LightGreenAreaUnlock;
    if (!area.empty() && area != NoArea && areaManager->GetAreaState(area) == AreaState::Gray) {
        areaManager->LightGreenAreaUnlock(area);
    }
    if (quest.Info().isRepeatable) quest.CountRepeat();
    return showAll;
}

std::vector<Reward> QuestPay::RaiseReputation(const AreaReputationContainer& reward) const {
    int room = 0;
    if (reward.ReputationValue <= 0 || !areaManager->AreaReputationCanBeChanged(reward.Area, room)) return {};
    const int value = std::min(reward.ReputationValue, room);
    areaManager->ChangeAreaReputation({reward.Area, value}, false);
    return {{reward.Area, value}};
}

void QuestPay::ShowItems(const std::vector<Reward>& items, const std::vector<Reward>& forDouble,
                         Action<void()> onTaken) const {
    const std::vector<ItemViewInfo> views = storageManager->GetUIRewardItems(items);
    if (canvasManager->IsInGlobalView()) {
        menuRewardView->Open(views, std::move(onTaken));
    } else {
        gameRewardView->Open(views, std::move(onTaken));
    }
    gameRewardUIController->SetRewardForDouble(forDouble);
}

// What he gets.

void QuestPay::GiveItems(const std::vector<Reward>& rewards, Show show) const {
    for (const Reward& each : rewards) GiveItem(each, show);
}

void QuestPay::GiveItem(const Reward& reward, Show show) const {
    storageManager->GiveReward(reward);
    const auto* const currency = databaseManager->FindInfo<CurrencyInfo>(reward.RewardName);
    if (!currency || show == Show::Nothing) return;
    gameMessages->ShowNumericalValues(static_cast<float>(storageManager->GetItemCount(reward.RewardName)),
                                      static_cast<float>(reward.Count), MessageType::Money, currency->icon, -1);
}

// The weapon that is cheaper.

bool QuestPay::IsOffered(const WeaponOfferContainer& offer) const {
    return !offer.itemName.empty() && !storageManager->IsItemBought(offer.itemName);
}

void QuestPay::ToggleWeaponOffer(const WeaponOfferContainer& offer, bool isOn) const {
    if (!IsOffered(offer)) return;
    const int percent = static_cast<int>(offer.discount);
    if (isOn) {
        marketDiscountsManager->AddSpecificDiscount(offer.itemName, percent, offer.discountTime);
    } else {
        marketDiscountsManager->RemoveSpecificDiscount(offer.itemName, percent);
    }
}

/// The mission may be over by then: only what lives as long as the game is asked. An offer that waits already gives
/// way.
void QuestPay::OfferWeaponInMenu(const WeaponOfferContainer& offer) const {
    if (!IsOffered(offer)) return;
    IStorageManager& storage = *storageManager;
    IWeaponTestOfferPanelView& view = *weaponTestOfferPanelView;
    popupQueueManager->RemoveRequest(RequestPopupType::BuyOffer);
    popupQueueManager->WantToOpen(
        RequestPopupType::BuyOffer, [&view, offer] { view.Open(offer); },
        [&storage, weapon = offer.itemName] { return !storage.IsItemBought(weapon); });
}

Action<void()> QuestPay::RenewWeaponOffer(const WeaponOfferContainer& offer) const {
    if (!IsOffered(offer)) return {};
    marketDiscountsManager->RefreshDiscountStartTime(offer.itemName, static_cast<int>(offer.discount),
                                                     offer.discountTime);
    const auto& weapon = databaseManager->GetInfo<WeaponInfo>(offer.itemName);
    DiscountOfferDataContainer shown;
    shown.ItemName = offer.itemName;
    shown.ItemTitle = localizationManager->Translate(weapon.titleKey);
    shown.ItemIcon = weapon.GetIcon();
    shown.CurrencyIcon = databaseManager->GetInfo<CurrencyInfo>(weapon.currencyName).icon;
    shown.DiscountTime = offer.discountTime;
    shown.DiscountPercent = offer.discount;
    shown.OldPrice = weapon.currencyPrice;
    shown.NewPrice = marketDiscountsManager->GetPriceWithDiscount(weapon);
    return [&view = *discountView, shown] { view.Open(shown); };
}

}  // namespace Vontra::Zan::Mission::QuestManager
