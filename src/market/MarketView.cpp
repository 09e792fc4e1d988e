#include <algorithm>
#include <utility>

#include "core/extensions/Formatted.h"
#include "core/extensions/UpperCase.h"
#include "engine/objects/Routine.h"
#include "engine/ui/controls/ScrollRect.h"
#include "market/IMarketUIController.h"
#include "market/IMarketView.h"
#include "market/MarketCategoryViewItem.h"
#include "market/MarketContentViewItem.h"
#include "market/MarketMascotViewItem.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "market/items/QuestEquipment.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "monetization/iap/IIAPManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/Screen.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "services/uicamera/IUICameraManager.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/QuestMapInfo.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/menu/IToolbarPlayActionHandler.h"

namespace Vontra::Zan::Global::Market {

namespace {

struct MarketPanelStatus : ReturnablePanelStatus {
    MarketRequest request;
    const ShopItemInfo* chosenItem = nullptr;
    std::vector<Vec2> ScrollablesPositions;
};

}  // namespace

/// Everything that can be bought.
class MarketView final : public BaseView,
                         public virtual IMarketView,
                         public virtual IReturnablePanel,
                         public IToolbarPlayActionHandler {
    COMPONENT()

    static constexpr int MaxItemsCount = 100;  // cards; he can leaf through all of them up close

    Inject<IMarketContents> contents;
    Inject<IMarketUIController> controller;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<IMarketModelPreviewManager> marketModelPreviewManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMapUIController> mapUIController;
    Inject<IItemDetailsView> itemDetailsView;
    Inject<IDatabaseManager> databaseManager;
    Inject<IIAPManager> iapManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IUICameraManager> uiCameraManager;
    Inject<TimeTracking::ITimedAnalyticManager> timedAnalyticManager;
    InjectMission<IQuestManager> questManager;

    Ref<MarketMascotViewItem> PART(recommendedMascotView);
    Ref<Rows> PART(mascotsPlace);
    Ref<ScrollRect> PART(categories);
    Ref<Rows> PART(categoriesPlace);
    Ref<Rows> PART(contentPlace);
    Ref<Object> PART(empty);
    Ref<Object> PART(forQuest);
    Ref<Button> PART(startQuestButton);
    std::vector<Ref<ScrollRect>> FIELD(scrollables);  ///< those of sellers, tabs and cards

    MarketRequest request;
    MarketRequest nextRequest;  // what was asked for without opening it
    std::vector<const ShopItemInfo*> items;
    const ShopItemInfo* chosenItem = nullptr;  // the last one that he looked at

    ViewType GetViewType() const override { return ViewType::Content; }
    void PostResolved() override {
        BaseView::PostResolved();
        marketDiscountsManager->AddListener<MarketDiscountsChanged>(On<&MarketView::OnDiscountsChanged>(this));
        iapManager->AddListener<IAPResultEvent>(On<&MarketView::OnIAPResult>(this));
    }

    // -- Ways in

    void Open() override { OpenWith(std::exchange(nextRequest, {})); }
    void OpenWithSpecificFilters(const std::vector<MarketFilterType>& filters, bool additionalUseDefault) override {
        OpenWith({.UseDefaultFilters = additionalUseDefault, .SpecificFilters = filters});
    }
    void OpenForMascot(const std::string& name) override { OpenWith({.SelectedMascotName = name}); }
    void OpenForPreviewMascotUpgrade(const std::string& name, int level) override {
        using enum MarketFilterType;
        OpenWith({.SelectedMascotName = name,
                  .TierLimit = level,
                  .TierLimitType = level == 1 ? TierLimitType::SmallerOrEqual : TierLimitType::Equal,
                  .UseDefaultFilters = false,
                  .SpecificFilters = {MascotOwner, MascotSecret, Category, TierLimit, CurrencyValue},
                  .OnlyPreviewMode = true});
    }
    void OpenForSecretMascot(const std::string& name) override {
        OpenWith({.SelectedMascotName = name, .AvailableSecretMascotName = name});
    }
    void OpenWithSpecificItems(const std::vector<const ShopItemInfo*>& specificItems) override {
        OpenWith({.SpecificFilters = {MarketFilterType::OnlySpecificItems}, .SpecificItems = specificItems});
    }
    void OpenOnlyForDiscount() override { nextRequest.SpecificFilters.push_back(MarketFilterType::OnlyDiscountItems); }
    void OpenForQuest(Quest& quest) override {
        OpenWith({.SpecificFilters = {MarketFilterType::OnlyForQuestItems}, .TargetQuest = &quest});
    }
    void OpenForCategory(MarketCategoryType category) override { OpenWith({.SelectedCategory = category}); }
    void OpenForQuestDependencyItems(MarketCategoryType category, int tierLimit, TierLimitType limitType) override {
        OpenWith({.SelectedCategory = category,
                  .TierLimit = tierLimit,
                  .TierLimitType = limitType,
                  .MascotAndCategoryChangeBlocked = true});
    }

    void OpenWith(const MarketRequest& wanted) {
        BaseView::Open();
        request = wanted;
        timedAnalyticManager->SendEvent(Analytics::AnalyticsEventType::ShopOpen);
        if (IsQuestReady()) menuToolbarView->AddPlayActionHandler(*this);
        RepaintAll();
        BeginWithFirstItem();
        if (IsQuestReady()) startQuestButton->TakeFocus();
        StartPreview();
    }
    void Close() override {
        BaseView::Close();
        request = {};
        uiCameraManager->EnableBackground(true);
        menuToolbarView->RemovePlayActionHandler(*this);
    }

    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<MarketPanelStatus>();
        status->request = request;
        status->chosenItem = chosenItem;
        for (const Ref<ScrollRect>& each : scrollables) {
            status->ScrollablesPositions.push_back(each->NormalizedPosition());
        }
        return status;
    }
    void SetPanelStatus(const ReturnablePanelStatus* status) override {
        const auto& left = static_cast<const MarketPanelStatus&>(*status);
        OpenWith(left.request);
        const auto card = std::ranges::find(items, left.chosenItem);
        if (card != items.end()) BeginWithItem(static_cast<int>(card - items.begin()));
        Start(ScrollTo(left.ScrollablesPositions));
    }
    Routine ScrollTo(std::vector<Vec2> positions) {
        co_await NextFrame();  // then all of it lies where it belongs
        for (size_t i = 0; i < scrollables.size(); ++i) scrollables[i]->SetNormalizedPosition(positions[i]);
    }

    // -- What is seen

    void RepaintAll() {
        contents->Refresh();
        ShowMascots();
        ShowCategories();
        items = contents->GetItems(request);
        ShowItems();
        ShowQuest();
    }
    void ShowMascots() {
        recommendedMascotView->SetSelectedState(request.SelectedMascotName.empty());
        mascotsPlace->Show<MarketMascotViewItem>(contents->GetMascots(request), [this](auto& cell, const auto& info) {
            cell.Repaint(info, Translate(info.NameKey));
            const bool isOpen = !info.Icon.empty();
            cell.OnClick([this, isOpen, name = info.Name] { isOpen ? MascotClicked(name) : ShowBuildingOf(name); });
        });
    }
    void ShowCategories() {
        const auto fill = [this](MarketCategoryViewItem& tab, const MarketCategoryInfo& info) {
            tab.Repaint(info);
            tab.OnClick([this, type = info.Type] { CategoryClicked(type); });
            if (info.IsSelected) Start(ScrollToTab(FindComponent<RectTransform>(tab.Owner())));
        };
        categoriesPlace->Show<MarketCategoryViewItem>(contents->GetCategories(request), fill);
    }
    Routine ScrollToTab(Ref<RectTransform> tab) {
        co_await NextFrame();
        categories->Show(*tab);
    }
    void ShowItems() {
        const auto shown = std::views::take(items, MaxItemsCount);
        contentPlace->Show<MarketContentViewItem>(shown, [this](auto& card, const ShopItemInfo* item) {
            card.Repaint(contents->Describe(*item, request.TargetQuest.Get()));
            card.OnClick([this, item] { ContentClicked(*item); });
        });
        empty->SetActive(items.empty());
    }
    /// The shop of the seller whom he has chosen, or of one who has a gift for him.
    void StartPreview() {
        const int gift = FindGift();
        std::string seller = request.SelectedMascotName;
        if (seller.empty() && gift >= 0) seller = items[gift]->mascotOwner;
        if (seller.empty()) return marketModelPreviewManager->StartDefaultPreview();
        marketModelPreviewManager->StartPreview(seller);
    }
    /// The keys begin there, or with a gift.
    void BeginWithFirstItem() {
        scrollables.back()->SetNormalizedPosition({0, 1});
        BeginWithItem(std::max(0, FindGift()));
    }
    /// Its place, or -1.
    int FindGift() const {
        const auto isFree = [this](const ShopItemInfo* item) {
            const auto discount = marketDiscountsManager->IsHaveDiscount(*item);
            return discount && discount->Percent() == 100;
        };
        const auto shown = std::views::take(items, MaxItemsCount);
        const auto gift = std::ranges::find_if(shown, isFree);
        return gift != shown.end() ? static_cast<int>(gift - shown.begin()) : -1;
    }
    void BeginWithItem(int index) {
        const Object* const card = contentPlace->At(index);
        if (card && card->IsActive()) FindComponent<Button>(*card)->TakeFocus();
    }

    void OnDiscountsChanged(const MarketDiscountsEventParams& parameters) {
        const auto isAffected = [&](const ShopItemInfo* item) {
            return item->GetName() == parameters.AffectedItemName;
        };
        if (IsActive() && std::ranges::any_of(items, isAffected)) ShowItems();
    }

    // -- What he chooses

    void HANDLER(RecommendedMascotClick)() {
        if (!request.SelectedMascotName.empty()) SelectMascot({});
    }
    void MascotClicked(const std::string& name) {
        if (CanChangeMascot() && name != request.SelectedMascotName) SelectMascot(name);
    }
    bool CanChangeMascot() const { return !request.OnlyPreviewMode && !request.MascotAndCategoryChangeBlocked; }
    /// On the map, which the city has: there he can open the shop.
    void ShowBuildingOf(const std::string& name) {
        if (!CanChangeMascot() || !loadSceneManager->IsAnyMissionSceneLoaded()) return;
        mapUIController->SelectBuildingByMechanicLevel(mascotManager->GetMascotInfo(name)->mechanicName, 1);
    }
    void SelectMascot(const std::string& name) {
        request.SelectedMascotName = name;
        request.SelectedCategory = MarketCategoryType::Recomended;
        RepaintAll();
        BeginWithFirstItem();
        StartPreview();
    }
    void HANDLER(StepTab)(int step) {
        const auto tabs = contents->GetCategories(request);
        const int count = static_cast<int>(tabs.size());
        if (count == 0) return;
        const auto open = std::ranges::find_if(tabs, &MarketCategoryInfo::IsSelected);
        const int next = open != tabs.end() ? static_cast<int>(open - tabs.begin()) + step : step > 0 ? 0 : count - 1;
        CategoryClicked(tabs[(next + count) % count].Type);
    }
    void CategoryClicked(MarketCategoryType category) {
        if (category == request.SelectedCategory || request.MascotAndCategoryChangeBlocked) return;
        request.SelectedCategory = category;
        RepaintAll();
        BeginWithFirstItem();
    }
    void ContentClicked(const ShopItemInfo& item) {
        if (request.OnlyPreviewMode) return;
        chosenItem = &item;
        Quest* const quest = request.TargetQuest.Get();
        if (items.size() == 1) return itemDetailsView->Open(item.GetName(), quest);
        const auto place = std::ranges::find(items, &item) - items.begin();
        itemDetailsView->Open(std::vector(items), static_cast<int>(place), quest);  // this screen closes for it
    }

    // -- For a quest

    bool IsQuestReady() const { return request.TargetQuest && request.TargetQuest->IsAllDependenciesAreEliminated(); }
    void ShowQuest() {
        forQuest->SetActive(static_cast<bool>(request.TargetQuest));
        if (!request.TargetQuest) return;
        const bool isReady = IsQuestReady();
        startQuestButton->SetInteractable(isReady);
        FindComponent<Text>(startQuestButton->Owner())
            ->SetText(isReady ? Translate("StartQuestButtonKey") : WhatIsMissing());
    }
    std::string WhatIsMissing() const {
        const std::string category = controller->GetCategoryNameKey(request.TargetQuest->ItemCategoryDependency());
        const bool isTurkish = localizationManager->GetCurrentLanguageType() == LanguageType::Tr;
        return Formatted(Translate("BuyItemForQuestButtonKey"), {UpperCase(Translate(category), isTurkish)});
    }
    std::string Translate(const std::string& key) const { return localizationManager->Translate(key); }
    void OnFocus() override {
        BaseView::OnFocus();
        uiCameraManager->EnableBackground(false);  // the shop is the picture
        if (request.TargetQuest) RepaintAll();
    }
    void HANDLER(StartQuestClick)() {
        if (questManager && request.TargetQuest) questManager->StartQuestFromMarket(*request.TargetQuest);
    }
    void OnPlayClick() override { StartQuestClick(); }

    /// What he has just bought for it, he takes along.
    void OnIAPResult(const IAPResultEventParametrs& result) {
        if (!IsActive() || !result.Success || !request.TargetQuest || !questManager) return;
        EquipRewardsForQuest(result.RewardList, *request.TargetQuest, *questManager, *databaseManager);
        RepaintAll();
    }
};

}  // namespace Vontra::Zan::Global::Market
