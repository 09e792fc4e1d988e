#include "progression/collections/CollectionViewItem.h"

namespace Vontra::Zan::Global::Collection {

void CollectionViewItem::Repaint(const CollectionViewInfo& info, Action<void()> clickCallback) {
    currentClickCallback = std::move(clickCallback);
    titleText->SetText(info.Title);
    iconImage->SetDrawing(info.Icon);
    blackFiller->SetDrawing(info.Icon);
    const std::string count = std::to_string(info.CurrentCount);
    if (info.MaxCount > 0) {
        iconImage->SetFillAmount(static_cast<float>(info.CurrentCount) / static_cast<float>(info.MaxCount));
        countText->SetText(count + "/" + std::to_string(info.MaxCount));
    } else {
        iconImage->SetFillAmount(info.CurrentCount > 0 ? 1 : 0);
        countText->SetText(count);
    }
    rewardReadyPanel->SetActive(info.IsRewardReady);
}

}  // namespace Vontra::Zan::Global::Collection
