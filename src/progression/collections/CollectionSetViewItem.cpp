#include "progression/collections/CollectionSetViewItem.h"

#include "quests/rewardui/SingleItemView.h"

namespace Vontra::Zan::Global::Collection {

void CollectionSetViewItem::Repaint(const CollectionSetViewInfo& info, Action<void()> getReward) {
    titleText->SetText(info.MainInfo.Title);
    collectionsPlaceholder->Show<CollectionViewItem>(
        info.InfoCollectionsInSet,
        [](CollectionViewItem& item, const CollectionViewInfo& part) { item.Repaint(part, {}); });
    rewardsPlaceholder->Show<SingleItemView>(
        info.Rewards, [](SingleItemView& view, const ItemViewInfo& reward) { view.Setup(reward); });
    getRewardButton->Owner().SetActive(info.MainInfo.IsRewardReady);
    getRewardButton->clicked.ListenAnew(*this, std::move(getReward));
}

void CollectionSetViewItem::TakeFocus() {
    Button& begin = getRewardButton->Owner().IsActive() ? *getRewardButton : *FindComponent<Button>(Owner());
    begin.TakeFocus();
}

}  // namespace Vontra::Zan::Global::Collection
