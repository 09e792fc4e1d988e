#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "engine/objects/Search.h"
#include "engine/ui/Widgets.h"
#include "market/IMarketUIController.h"
#include "market/itemdetails/AbilityEquipPanel.h"
#include "market/itemdetails/DescriptionPanel.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "market/itemdetails/ItemDetailsPanel.h"
#include "market/itemdetails/SkinItem.h"
#include "market/items/QuestEquipment.h"
#include "market/mascots/MascotInfo.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "movement/ability/AbilityInfo.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "services/panelmanager/Screen.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/stats/StatSkillInfo.h"
#include "services/uicamera/IUICameraManager.h"
#include "services/uipointer/IUIPointerManager.h"
#include "ui/map/IMapUIController.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/menu/IToolbarPlayActionHandler.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

namespace {

struct ItemDetailsPanelStatus : ReturnablePanelStatus {
    std::vector<const ShopItemInfo*> ItemsList;
    int ItemIndex = 0;
    Ref<Quest> TargetQuest;
};

Vec3 MiddleOf(const RectTransform& rect) {
    const std::array<Vec3, 4> corners = rect.WorldCorners();
    return (corners[0] + corners[2]) / 2;
}

}  // namespace

/// One thing up close: what it is, what its seller says, and what can be done with it.
class ItemDetailsView final : public BaseView,
                              public virtual IItemDetailsView,
                              public virtual IReturnablePanel,
                              public ICurrencySpender,
                              public IToolbarPlayActionHandler {
    COMPONENT()

    Inject<IItemDetailsUIController> controller;
    Inject<IDatabaseManager> databaseManager;
    Inject<IIAPManager> iapManager;
    Inject<IIAPView> iapView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMapUIController> mapUIController;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<IMarketModelPreviewManager> marketModelPreviewManager;
    Inject<IMarketUIController> marketUIController;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IShopItems> shopItems;
    Inject<ISkinManager> skinManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<IUIPointerManager> uiPointerManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<Widgets> widgets;
    InjectMission<IQuestManager> questManager;

    Ref<Text> PART(nameText);
    Ref<Image> PART(smallIconImage);
    Ref<Image> PART(smallIconBackgroundImage);
    Ref<Object> PART(mascot);
    Ref<Image> PART(mascotGround);
    Ref<Image> PART(mascotIconImage);
    Ref<Object> PART(mascotLevelPanel);
    Ref<Text> PART(mascotLevelText);
    Ref<Text> PART(mascotCommentText);
    Ref<Object> PART(prevItemButton);
    Ref<Object> PART(nextItemButton);
    Ref<Button> PART(startQuestButton);
    Ref<DescriptionPanel> PART(descriptionPanel);
    Ref<AbilityEquipPanel> PART(equipAbilitiesPanel);
    Ref<Object> PART(confirmOrderPanel);
    Ref<Text> PART(orderPriceText);
    Ref<Text> PART(orderVipChargesText);
    Ref<Button> PART(vipOrderButton);
    Ref<Button> PART(payOrderButton);
    Ref<Object> PART(itemDetailsSkinPanel);
    Ref<Rows> PART(itemsParent);

    std::vector<Ref<ItemDetailsPanel>> panels;  // one for each kind
    Ref<ItemDetailsPanel> currentPanel;         // null: the screen is closed

    std::vector<const ShopItemInfo*> items;  // that he leafs through
    int itemIndex = 0;
    const ShopItemInfo* currentShopItem = nullptr;  // of a skill the level that he could learn
    Ref<Quest> targetQuest;
    ItemDetailsAction lastPaidAction{};

    ViewType GetViewType() const override { return ViewType::Content; }
    void PostResolved() override {
        BaseView::PostResolved();
        ForEachComponent<ItemDetailsPanel>(Owner(), Inactive::Included, [this](ItemDetailsPanel& panel) {
            panel.onAction = [this](ItemDetailsAction action) { Do(action); };
            panel.showDescription = [this](const std::string& text, std::function<void()> onClose) {
                descriptionPanel->Show(text, std::move(onClose));
            };
            panels.emplace_back(&panel);
        });
        equipAbilitiesPanel->onChoice = [this](int slotIndex) { EquipAbilityInSlot(slotIndex); };
        marketDiscountsManager->AddListener<MarketDiscountsChanged>(On<&ItemDetailsView::OnDiscountsChanged>(this));
        iapManager->AddListener<IAPResultEvent>(On<&ItemDetailsView::OnIAPResult>(this));
    }

    // -- Ways in

    void Open() override {
        throw std::logic_error("Can not available just open item details view. Use another open methods instead.");
    }
    void OpenExample() override {
        const auto guns = databaseManager->GetAllInfoByType<RangeWeaponInfo>();
        const auto sold =
            std::ranges::find_if(guns, [](const auto* gun) { return !gun->mascotOwner.empty() && gun->weaponLevels; });
        Open({*sold}, 0, nullptr);
    }
    void Open(const std::string& shopItemName, Quest* forQuest) override {
        Open({&databaseManager->GetInfo<ShopItemInfo>(shopItemName)}, 0, forQuest);
    }
    void Open(const std::vector<const ShopItemInfo*>& shopItemInfos, int currentIndex, Quest* forQuest) override {
        const std::vector<const ShopItemInfo*> wanted = shopItemInfos;  // what closes now may own them
        BaseView::Open();
        items = wanted;
        targetQuest = forQuest;
        ShowItem(currentIndex);
        currentPanel->TakeFocus();
    }
    void Close() override {
        BaseView::Close();
        ClosePanels();
        items.clear();
        currentShopItem = nullptr;
        targetQuest = {};
        uiCameraManager->EnableBackground(true);
        uiPointerManager->StopShow();
        menuToolbarView->RemovePlayActionHandler(*this);
        marketModelPreviewManager->ResetMannequin();
    }

    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<ItemDetailsPanelStatus>();
        status->ItemsList = items;
        status->ItemIndex = itemIndex;
        status->TargetQuest = targetQuest;
        return status;
    }
    void SetPanelStatus(const ReturnablePanelStatus* status) override {
        const auto& left = static_cast<const ItemDetailsPanelStatus&>(*status);
        Open(left.ItemsList, left.ItemIndex, left.TargetQuest.Get());
    }

    // -- What is seen

    void HANDLER(PrevItemClick)() { ShowItem(itemIndex - 1); }
    void HANDLER(NextItemClick)() { ShowItem(itemIndex + 1); }
    void ShowItem(int index) {
        itemIndex = index;
        prevItemButton->SetActive(index > 0);
        nextItemButton->SetActive(index + 1 < static_cast<int>(items.size()));
        ClosePanels();
        RepaintCurrentItem();
    }
    void ClosePanels() {
        if (currentPanel) currentPanel->Close();
        currentPanel = {};
        descriptionPanel->Close();
        equipAbilitiesPanel->Hide();
        confirmOrderPanel->SetActive(false);
    }
    void RepaintCurrentItem() {
        const ShopItemInfo& item = *items[itemIndex];
        const auto* const skill = dynamic_cast<const StatSkillInfo*>(&item);
        currentShopItem = skill ? &shopItems->GetMaxAvailableStatSkill(*skill) : &item;
        const ShopItemState state = shopItems->GetState(*currentShopItem);
        ShowHead(state);
        ShowQuest();
        ShowSkins();
        const auto panel = std::ranges::find_if(panels, [&](const auto& each) { return each->IsFor(item); });
        currentPanel = panel->Get();
        currentPanel->Show(state, targetQuest.Get());
        LeadToSeller(!state.IsBought && !state.IsUnlocked());
        if (!IsFocusUsable()) equipAbilitiesPanel->Owner().IsActive() ? Equip() : currentPanel->TakeFocus();
        marketModelPreviewManager->ItemPreview(&item);
    }
    bool IsFocusUsable() const {
        const Selectable* const focused = widgets->GetFocus().Get();
        return focused && focused->Owner().IsActiveInHierarchy() && focused->TakesInput();
    }

    void ShowHead(const ShopItemState& state) {
        const MarketCategoryType category = state.Item->GetMarketCategory();
        nameText->SetText(localizationManager->Translate(state.Item->titleKey));
        smallIconImage->SetDrawing(marketUIController->GetSmallIconForCategory(category));
        mascot->SetActive(state.Mascot);
        if (!state.Mascot) return;
        smallIconBackgroundImage->SetColor(state.Mascot->mascotColor);
        mascotGround->SetColor(state.Mascot->mascotColor);
        mascotIconImage->SetDrawing(state.Mascot->mascotIcon);
        mascotLevelPanel->SetActive(state.MascotLevel > 0);
        mascotLevelText->SetText(std::to_string(state.MascotLevel));
        mascotCommentText->SetText(
            localizationManager->Translate(state.Mascot->GetItemComment(state.Item->GetName(), category)));
    }
    /// An arrow from the tier that the item needs to the one that he has got to.
    void LeadToSeller(bool isLocked) {
        currentPanel->AnimateMechanicLevel(isLocked);
        FindComponent<Animator>(*mascotLevelPanel)->SetTrigger(isLocked ? "Animate" : "Reset");
        if (!isLocked) return uiPointerManager->StopShow();
        uiPointerManager->ShowPointer(UIPointerType::TripleArrow, Pose(), MiddleOf(currentPanel->GetTierLevel()),
                                      MiddleOf(*FindComponent<RectTransform>(*mascotLevelPanel)));
    }
    void ShowSkins() {
        const std::vector<SkinDetail> skins = skinManager->GetSkinInfoForItem(items[itemIndex]->GetName());
        itemDetailsSkinPanel->SetActive(!skins.empty());
        itemsParent->Show<SkinItem>(skins, [this](SkinItem& row, const SkinDetail& skin) {
            row.SetUp(skin, [this, name = skin.SkinInfo->GetName()] { SkinButtonClick(name); });
        });
    }
    void SkinButtonClick(const std::string& skinName) {
        skinManager->ChangeSkinActive(skinName);
        RepaintCurrentItem();
    }

    /// It may have changed while something else lay over it.
    void OnFocus() override {
        BaseView::OnFocus();
        uiCameraManager->EnableBackground(false);  // the shop is the picture
        if (currentPanel) RepaintCurrentItem();
    }
    void OnDiscountsChanged(const MarketDiscountsEventParams& parameters) {
        if (currentPanel && currentShopItem->GetName() == parameters.AffectedItemName) RepaintCurrentItem();
    }

    // -- What he does with it

    void Do(ItemDetailsAction action) {
        descriptionPanel->Close();
        switch (action) {
            case ItemDetailsAction::Buy:
            case ItemDetailsAction::BuyAmmo:
            case ItemDetailsAction::Upgrade:
                return Pay(action);
            case ItemDetailsAction::BuyPack:
                return ShowPack();
            case ItemDetailsAction::UpgradeMechanic:
                return ShowBuilding();
            case ItemDetailsAction::Equip:
                return Equip();
            case ItemDetailsAction::Unequip:
                controller->Unequip(*currentShopItem, targetQuest.Get());
                break;
            case ItemDetailsAction::Order:
                return OpenOrderConfirmPanel();
        }
        RepaintCurrentItem();
    }
    void Pay(ItemDetailsAction action) {
        lastPaidAction = action;
        const ShopItemInfo& item = *currentShopItem;
        bool isBought = false;
        if (action == ItemDetailsAction::Buy) {
            isBought = controller->Buy(item, targetQuest.Get(), *this);
        } else if (action == ItemDetailsAction::BuyAmmo) {
            controller->BuyAmmo(dynamic_cast<const RangeWeaponInfo&>(item), *this);
        } else if (action == ItemDetailsAction::Upgrade) {
            controller->Upgrade(dynamic_cast<const WeaponInfo&>(item), *this);
        } else {
            controller->Order(dynamic_cast<const VehicleInfo&>(item), *this);
        }
        RepaintCurrentItem();
        if (isBought && dynamic_cast<const AbilityInfo*>(&item)) Equip();
    }
    /// What was too dear before, if he still looks at something that he can do that with.
    void MoreCurrencyReceived() override {
        if (currentPanel && currentPanel->CanDo(lastPaidAction)) Pay(lastPaidAction);
    }

    void Equip() {
        if (const auto* const ability = dynamic_cast<const AbilityInfo*>(currentShopItem)) {
            return equipAbilitiesPanel->Show(ability->isActiveAbility);
        }
        controller->Equip(*currentShopItem, targetQuest.Get());
        RepaintCurrentItem();
    }
    void EquipAbilityInSlot(int slotIndex) {
        slotsManager->EquipAbilityInSlot(currentShopItem->GetName(), slotIndex);
        RepaintCurrentItem();
        Equip();  // he sees it there
    }
    void HANDLER(CloseAbilityEquipPanel)() {
        equipAbilitiesPanel->Hide();
        currentPanel->TakeFocus();
    }

    void OpenOrderConfirmPanel() {
        const auto& vehicle = dynamic_cast<const VehicleInfo&>(*currentShopItem);
        orderPriceText->SetText(std::to_string(vehicle.orderCurrencyPrice));
        orderPriceText->SetIcon(shopItems->GetCurrencyIcon(vehicle.orderCurrencyName));
        const int charges = vipSubscriptionManager->CountOfCharges(VipChargeType::TransportDelivery);
        orderVipChargesText->SetText("(" + std::to_string(charges) + ")");
        vipOrderButton->SetInteractable(charges > 0);
        confirmOrderPanel->SetActive(true);
        payOrderButton->TakeFocus();
    }
    void HANDLER(OrderButtonClick)() {
        CloseOrderConfirmPanel();
        Pay(ItemDetailsAction::Order);
    }
    void HANDLER(VIPOrderButtonClick)() {
        CloseOrderConfirmPanel();
        controller->VIPOrder(dynamic_cast<const VehicleInfo&>(*currentShopItem));
        RepaintCurrentItem();
    }
    void HANDLER(CloseOrderConfirmPanel)() {
        confirmOrderPanel->SetActive(false);
        currentPanel->TakeFocus();
    }

    void ShowPack() {
        const ManagedIAPInfo* const pack = iapManager->HaveItemInPacks(currentShopItem->GetName());
        if (!pack) return;
        iapView->Open(IAPViewTab::Packages, CloseAfterBuying::Yes);
        iapView->ScrollToItem(pack->Id());
    }
    void ShowBuilding() {
        const ShopItemState state = shopItems->GetState(*currentShopItem);
        mapUIController->SelectBuildingByMechanicLevel(state.Mascot->mechanicName, state.Tier());
    }

    // -- For a quest

    void ShowQuest() {
        const bool isReady = targetQuest && targetQuest->IsAllDependenciesAreEliminated();
        startQuestButton->Owner().SetActive(static_cast<bool>(targetQuest));
        startQuestButton->SetInteractable(isReady);
        if (isReady) menuToolbarView->AddPlayActionHandler(*this);
    }
    void HANDLER(StartQuestClick)() {
        if (questManager && targetQuest) questManager->StartQuestFromMarket(*targetQuest);
    }
    void OnPlayClick() override { StartQuestClick(); }
    void OnIAPResult(const IAPResultEventParametrs& result) {
        if (!IsActive() || !result.Success || !targetQuest || !questManager) return;
        EquipRewardsForQuest(result.RewardList, *targetQuest, *questManager, *databaseManager);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
