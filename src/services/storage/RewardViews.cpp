#include "services/storage/RewardViews.h"

#include <stdexcept>

#include "market/IMarketUIController.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "player/skins/SkinInfo.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::Storage {

RewardViews::RewardViews() = default;

ItemViewInfo RewardViews::Describe(const IInfo& info) const {
    const auto* const reward = dynamic_cast<const IRewardableInfo*>(&info);
    if (!reward) {
        throw std::runtime_error("Info '" + info.GetName() + "' given as reward, not inherit IRewardableInfo!");
    }
    ItemViewInfo view;
    view.TitleKey = reward->GetRewardTitleKey();
    view.ItemRewardType = reward->GetRewardType();
    view.RewardTier = reward->GetRewardTier();
    view.Icon = reward->GetRewardIcon();
    view.IsPlural = reward->IsPluralReward();
    view.IsHighlited = reward->IsHighlitedReward();
    view.HighliterColor = reward->GetHighlitedRewardColor();
    view.RewardCutscene = reward->GetRewardCutscene();
    view.CategoryNameKey = marketUIController->GetCategoryNameKey(reward->GetMarketCategory());
    if (const auto* const skin = dynamic_cast<const SkinInfo*>(&info)) {  // it is presented on its weapon
        const auto& weapon = databaseManager->GetInfo<ShopItemInfo>(skin->belongsItemName);
        view.RewardCutscene = weapon.rewardCutscene;
        view.CategoryNameKey = weapon.titleKey;
    }
    view.OnClickAction = ClickActionOf(info, view.ItemRewardType);
    return view;
}

std::function<void()> RewardViews::ClickActionOf(const IInfo& info, RewardType type) const {
    if (const auto* const skin = dynamic_cast<const SkinInfo*>(&info)) {
        return [this, skin] {
            lootboxOpenView->Close();
            itemDetailsView->Open(skin->belongsItemName);
        };
    }
    if (type == RewardType::Lootbox) {
        return [this] {
            canvasManager->OpenGlobalView(GlobalView::Menu);
            lootboxOpenView->Open();
        };
    }
    return nullptr;
}

}  // namespace Vontra::Zan::Global::Storage
