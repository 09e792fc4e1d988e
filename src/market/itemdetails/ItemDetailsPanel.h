#pragma once

#include <functional>

#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "market/discounts/DiscountBadge.h"
#include "market/itemdetails/HolderStatInfo.h"
#include "market/itemdetails/ItemDetailsAction.h"
#include "market/items/IShopItems.h"
#include "market/mechanics/IMechanicsManager.h"
#include "monetization/iap/IIAPManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/stats/IStatsManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

using Mission::QuestManager::Quest;

/// All that can be known of an item of one kind, and done with it.
class ItemDetailsPanel : public Component, public virtual IPostResolved {
public:
    virtual bool IsFor(const ShopItemInfo& item) const = 0;
    void Show(const ShopItemState& state, const Quest* forQuest);
    void Close() { Owner().SetActive(false); }

    /// Its button shows, and is on.
    bool CanDo(ItemDetailsAction action) const;
    /// The keys begin with what matters most.
    void TakeFocus() const;

    /// Beckons, or stops doing so.
    void AnimateMechanicLevel(bool status) {
        FindComponent<Animator>(mechanicLevelText->Owner())->SetTrigger(status ? "Animate" : "Reset");
    }
    const RectTransform& GetTierLevel() const { return *FindComponent<RectTransform>(mechanicLevelText->Owner()); }

    std::function<void(ItemDetailsAction)> onAction;
    DescriptionShower showDescription;

protected:
    /// What he has most likely come for, if there is such a thing.
    virtual Button* UrgentButton() const { return nullptr; }
    /// After everything that all kinds have in common.
    virtual void Repaint(const ShopItemState& state, const Quest* forQuest) = 0;
    void PostResolved() override;

    std::string Translate(const std::string& key) const { return localizationManager->Translate(key); }
    template <class Info>
    static const Info& As(const ShopItemState& state) {
        return dynamic_cast<const Info&>(*state.Item);
    }
    /// What the stat is called. Nothing for one that isn't counted: there is no row for it then.
    std::optional<HolderStatInfo> DescribeStat(const std::string& statName) const;
    template <class Row>
    void ShowStats(Rows& rows, const std::vector<HolderStatInfo>& stats) const {
        rows.Show<Row>(stats, [this](Row& row, const HolderStatInfo& info) { row.Repaint(info, showDescription); });
    }

    Inject<IDatabaseManager> databaseManager;
    Inject<IShopItems> shopItems;
    Inject<IStatsManager> statsManager;

    Ref<Button> PART(buyButton);

private:
    void HANDLER(Act)(ItemDetailsAction action) { onAction(action); }
    void ShowOffer(const ShopItemState& state);
    std::string WhatOpensIt(const ShopItemState& state) const;

    Inject<IIAPManager> iapManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IMechanicsManager> mechanicsManager;

    Ref<Text> PART(mechanicLevelText);
    Ref<Image> PART(mainIconImage);
    Ref<DiscountBadge> PART(discountPanel);
    Ref<Object> PART(eqiuppedMark);
    Ref<Text> PART(priceText);
    Ref<Button> PART(buyPackButton);
    Ref<Button> PART(upgradeMechanicButton);
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
