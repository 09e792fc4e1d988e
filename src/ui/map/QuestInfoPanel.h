#pragma once

#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "market/IMarketView.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/QuestMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// What a quest is about, what he takes along, and the way into it.
class QuestInfoPanel final : public MapInfoPanelFor<QuestMapInfo> {
    COMPONENT()

    Inject<IMarketView> marketView;
    Inject<IMapUIController> mapUIController;
    Inject<ILocalizationManager> localizationManager;

    Ref<Text> PART(description);
    Ref<Object> PART(starsBar);
    Ref<Image> PART(weaponMode);
    Ref<Object> PART(itemChooser);
    Ref<Image> PART(itemImage);
    Ref<Button> PART(previousItem);
    Ref<Button> PART(nextItem);
    Ref<Object> PART(shopRow);
    Ref<Object> PART(start);
    Ref<Text> PART(locked);
    Ref<Object> PART(padlock);  // in place of the button that leads to the building

public:
    /// Empty when he takes nothing along.
    std::string GetSelectedItemName() const;
    Button* MainButton() const override { return FindComponent<Button>(start->IsActive() ? *start : locked->Owner()); }
    void HideLockedButton() {
        locked->Owner().SetActive(false);
        padlock->SetActive(true);
    }
    void OnStart(Action<void()> action) { startAction = std::move(action); }

    void HANDLER(StartClicked)() { startAction(); }
    /// To things that he could take along, since he has none.
    void HANDLER(ShopClicked)() {
        marketView->OpenForQuestDependencyItems(category, minTierLevel, TierLimitType::GreaterOrEqual);
    }
    /// To the building that has to grow first.
    void HANDLER(LockedClicked)() {
        mapUIController->SelectBuildingByMechanicLevel(targetMechanicName, targetMechanicLevel);
    }
    void HANDLER(ChangeCurrentItem)(int step) { ShowItemByIndex(currentItemIndex + step); }

private:
    void Repaint(const QuestMapInfo& info) override;
    void ShowItemByIndex(int index);

    Action<void()> startAction;
    std::vector<QuestAllowedItemViewInfo> items;
    int currentItemIndex = -1;
    MarketCategoryType category{};  // of what he needs
    int minTierLevel = 0;
    std::string targetMechanicName;  // that has to reach this level:
    int targetMechanicLevel = 1;
};

}  // namespace Vontra::Zan::Global::Map
