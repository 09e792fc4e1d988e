#include <algorithm>

#include "core/Manager.h"
#include "devtools/cheats/ICheatManager.h"
#include "devtools/cheats/ICheatView.h"
#include "market/IMarketView.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/collections/ICollectionView.h"
#include "progression/dailyrewards/IDailyRewardView.h"
#include "progression/dailytasks/IDailyTasksView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"
#include "ui/disconnected/IDisconnectedUIController.h"
#include "ui/info/IInfoView.h"
#include "ui/map/IMapView.h"
#include "ui/menu/CounterDisplay.h"
#include "ui/menu/IMainUIController.h"
#include "ui/menu/IMenuEntries.h"
#include "ui/options/IOptionsUIView.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Global::Menu {

class MenuEntries final : public Component, public virtual IMenuEntries, public virtual IPostResolved {
    COMPONENT()

    std::vector<MenuButtonType> FIELD(switched);  ///< show only while the player has what they lead to

    Inject<IMapView> mapView;
    Inject<IInfoView> infoView;
    Inject<IMarketView> marketView;
    Inject<IOptionsUIView> optionsView;
    Inject<IDailyTasksView> dailyTasksView;
    Inject<IDailyRewardView> dailyRewardView;
    Inject<IAchievementsView> achievementsView;
    Inject<ICollectionView> collectionView;
    Inject<ILootboxOpenView> lootboxOpenView;
    Inject<ICheatView> cheatView;
    Inject<IMainUIController> mainUIController;
    Inject<IDisconnectedUIController> disconnectedUIController;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IMapManager> mapManager;
    Inject<ICheatManager> cheatManager;
    Inject<IStorageManager> storageManager;
    Inject<IMarketDiscountsManager> marketDiscountsManager;

    Ref<CounterDisplay> PART(achievementsCounterDisplay);
    Ref<CounterDisplay> PART(shopCounterDisplay);
    Ref<CounterDisplay> PART(skillsCounterDisplay);
    Ref<CounterDisplay> PART(dailyTasksCounterDisplay);
    Ref<Object> PART(saleImage);

    void PostResolved() override {
        marketDiscountsManager->AddListener<MarketDiscountsCountChanged>(On<&MenuEntries::CountDiscounts>(this));
    }
    void Refresh() override {
        const auto has = [this](GameMechanicType mechanic) { return gameMechanicManager->GetMechanicState(mechanic); };
        ToggleButton(MenuButtonType::Achievements, has(GameMechanicType::Achievements));
        ToggleButton(MenuButtonType::Collections, has(GameMechanicType::Collections));
        ToggleButton(MenuButtonType::DailyRewards, has(GameMechanicType::DailyRewards));
        ToggleButton(MenuButtonType::DailyTasks, has(GameMechanicType::DailyTasks));
        ToggleButton(MenuButtonType::Map, mapManager->IsHaveMap());
        ToggleButton(MenuButtonType::Cheats, cheatManager->IsCheatActive());
        SetCount(MenuCounter::SkillPoints, storageManager->SkillPoints());
        CountDiscounts();
    }
    void CountDiscounts() {
        const int count = marketDiscountsManager->GetUniqueDiscountsCount();
        SetCount(MenuCounter::DiscountedItems, count);
        ActivateSaleImage(count > 0);
    }
    /// An entry is called as its type.
    void ToggleButton(MenuButtonType type, bool state) override {
        if (!std::ranges::count(switched, type)) return;
        if (Object* const entry = Owner().Find(ToText(type))) entry->SetActive(state);
    }

    void SetCount(MenuCounter counter, int count) override { DisplayOf(counter).Setup(count); }
    CounterDisplay& DisplayOf(MenuCounter counter) const {
        switch (counter) {
            case MenuCounter::Rewards:
                return *achievementsCounterDisplay;
            case MenuCounter::DiscountedItems:
                return *shopCounterDisplay;
            case MenuCounter::SkillPoints:
                return *skillsCounterDisplay;
            case MenuCounter::DailyTasks:
                break;
        }
        return *dailyTasksCounterDisplay;
    }
    void ActivateSaleImage(bool state) override { saleImage->SetActive(state); }

    void HANDLER(ShopButtonClick)() { marketView->Open(); }
    void HANDLER(MapButtonClick)() { mapView->Open(); }
    void HANDLER(DailyTasksButtonClick)() {
        if (!disconnectedUIController->OpenViewIfDisconnected() && dailyTasksView->IsCanOpen()) dailyTasksView->Open();
    }
    void HANDLER(DailyRewardButtonClick)() { dailyRewardView->Open(); }
    void HANDLER(AchievementsButtonClick)() { achievementsView->Open(); }
    void HANDLER(CollectionButtonClick)() { collectionView->Open(); }
    void HANDLER(LootboxesButtonClicked)() { lootboxOpenView->Open(); }
    void HANDLER(SettingsButtonClick)() { optionsView->Open(); }
    void HANDLER(InfoButtonClick)() { infoView->Open(); }
    void HANDLER(CheatsButtonClick)() { cheatView->Open(); }
    void HANDLER(ExitButtonClick)() { mainUIController->Exit(); }
};

}  // namespace Vontra::Zan::Global::Menu
