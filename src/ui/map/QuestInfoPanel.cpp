#include "ui/map/QuestInfoPanel.h"

#include "core/extensions/Formatted.h"

namespace Vontra::Zan::Global::Map {

namespace {

void ShowStars(Object& bar, int count) {
    constexpr float EmptyAlpha = 0.2f;
    bar.SetActive(count >= 0);
    for (int i = 0; i < static_cast<int>(bar.Children().size()); ++i) {
        FindComponent<Image>(*bar.Children()[i])->SetAlpha(i < count ? 1 : EmptyAlpha);
    }
}

}  // namespace

void QuestInfoPanel::Repaint(const QuestMapInfo& info) {
    description->SetText(info.Description);
    items = info.AllowedItems;
    const bool isHisTurn = info.IsMechanicLevelEnough && !info.WaitsForOthers;
    itemChooser->SetActive(isHisTurn && !items.empty());
    category = info.ItemCategoryDependency;
    minTierLevel = info.ItemTierDependency;
    shopRow->SetActive(isHisTurn && items.empty() && category > MarketCategoryType::Recomended);
    currentItemIndex = -1;
    if (!items.empty()) ShowItemByIndex(0);
    ShowStars(*starsBar, info.StarsValue);
    weaponMode->Owner().SetActive(info.TryWeaponQuest);
    weaponMode->SetDrawing(info.WeaponModSprite);
    start->SetActive(isHisTurn);
    locked->Owner().SetActive(!info.IsMechanicLevelEnough);
    padlock->SetActive(info.IsMechanicLevelEnough && info.WaitsForOthers);
    targetMechanicName = info.TargetMechanicName;
    targetMechanicLevel = info.TargetMechanicLevel;
    locked->SetText(Formatted(localizationManager->Translate("UpgradeMechanicKey"),
                              {info.TargetMechanicTitle, std::to_string(info.TargetMechanicLevel)}));
}

void QuestInfoPanel::ShowItemByIndex(int index) {
    currentItemIndex = index;
    itemImage->SetDrawing(items[index].Icon);
    previousItem->SetInteractable(index > 0);
    nextItem->SetInteractable(index + 1 < static_cast<int>(items.size()));
}

std::string QuestInfoPanel::GetSelectedItemName() const {
    return currentItemIndex < 0 ? std::string() : items[currentItemIndex].Name;
}

}  // namespace Vontra::Zan::Global::Map
