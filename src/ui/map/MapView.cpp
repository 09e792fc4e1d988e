#include "engine/input/Pointer.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/ScrollRect.h"
#include "market/IMarketView.h"
#include "player/input/MapPad.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/Screen.h"
#include "ui/map/BuildingMapInfoPanel.h"
#include "ui/map/IMapActions.h"
#include "ui/map/IMapView.h"
#include "ui/map/QuestInfoPanel.h"
#include "ui/menu/IMenuEntries.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::Map {

class MapView final : public BaseView, public virtual IMapView {
    COMPONENT()

    Inject<IMapActions> mapActions;
    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IMarketView> marketView;

    Ref<Common::Input::MapPad> PART(picture);
    Ref<Object> PART(infoPanels);
    Ref<ScrollRect> PART(cards);
    Ref<QuestInfoPanel> PART(quest);
    Ref<BuildingMapInfoPanel> PART(building);
    Ref<Object> PART(routeRow);
    Ref<Object> PART(menuPanel);
    Ref<Button> PART(crosshair);
    Ref<Object> PART(sight);  // shows the place that keys and gamepad pick; the mouse has its pointer
    Ref<RectTransform> PART(centrize);
    Ref<Object> PART(shopButton);
    Ref<Object> PART(offers);
    Ref<Object> PART(metroBar);  // in the toolbar's place

    static constexpr float MinDragValueForAbortClick = 10;  // px

    std::vector<BaseMapInfoPanel*> panels;
    BaseMapInfoPanel* activeMapInfoPanel = nullptr;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*mapActions; }

    void PostResolved() override {
        BaseView::PostResolved();
        panels = ComponentsBelow<BaseMapInfoPanel>(Owner(), Inactive::Included);
        for (BaseMapInfoPanel* panel : panels) panel->ClosePanel();
        quest->OnStart([this] { mapActions->StartMissionClicked(quest->GetSelectedItemName()); });
    }
    void Close() override {
        BaseView::Close();
        CloseInfoPanel();
        CloseMenuPanel();
    }

    void OnFrame() override {
        const bool isOfMetro = !menuToolbarView->IsActive();
        if (metroBar->IsActive() != isOfMetro) {
            metroBar->SetActive(isOfMetro);
            shopButton->SetActive(!isOfMetro);
        }
        const bool isFree = !isOfMetro && crosshair->Owner().IsActive();  // nothing lies beside the map
        if (offers->IsActive() != isFree) offers->SetActive(isFree);
        const bool picks = GetWorld().Get<Widgets>().GetFocus().Ringed() == crosshair.Get();
        if (sight->IsActive() != picks) sight->SetActive(picks);
    }

    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override { return mapActions->GetPanelStatus(); }
    void SetPanelStatus(const ReturnablePanelStatus* status) override { mapActions->SetPanelStatus(status); }

    // What is known of the selected mark

    void ShowInfoPanel(const IBaseMapInfo& info) override {
        CloseMenuPanel();
        if (activeMapInfoPanel) activeMapInfoPanel->ClosePanel();
        RepaintInfoPanel(info);
        cards->SetNormalizedPosition({0, 1});
        FocusOnInfoPanel();
    }
    void RefreshInfoPanel(const IBaseMapInfo& info) override {
        RepaintInfoPanel(info);
        if (!IsUsed()) FocusOnInfoPanel();
    }
    void RepaintInfoPanel(const IBaseMapInfo& info) {
        activeMapInfoPanel = &GetInfoPanelByInfo(info);
        infoPanels->SetActive(true);
        routeRow->SetActive(activeMapInfoPanel->BuildPathToThisPoint());
        crosshair->Owner().SetActive(false);  // its keys work the panel now
        activeMapInfoPanel->RepaintPanel(info);
    }
    void FocusOnInfoPanel() {
        const bool leadsThere = activeMapInfoPanel->BuildPathToThisPoint();
        const Object& first = leadsThere ? *routeRow : activeMapInfoPanel->Owner();
        Button* const main = activeMapInfoPanel->MainButton();
        if (main) cards->Show(main->GetRect());
        if (Button* const button = main ? main : FindComponentBelow<Button>(first)) button->TakeFocus();
    }
    bool IsUsed() const {
        const Selectable* const focused = GetWorld().Get<Widgets>().GetFocus().Get();
        return focused && focused->Owner().IsActiveInHierarchy() && focused->Owner().IsUnder(*infoPanels);
    }
    BaseMapInfoPanel& GetInfoPanelByInfo(const IBaseMapInfo& info) const {
        for (BaseMapInfoPanel* panel : panels) {
            if (panel->IsFor(info)) return *panel;
        }
        throw std::runtime_error("Not found map info panel for info type:'" + TypeName(typeid(info)) + "'");
    }
    void CloseInfoPanel() override {
        infoPanels->SetActive(false);
        building->ClosePanel();  // some of it lies beside the others
        crosshair->Owner().SetActive(true);
    }

    // The ways to other screens, which lie where the panels do

    void ShowMenuPanel() override {
        if (menuPanel->IsActive()) return CloseMenuPanel();
        CloseInfoPanelButtonClick();
        FindComponentBelow<IMenuEntries>(*menuPanel, Inactive::Included)->Refresh();
        menuPanel->SetActive(true);
        crosshair->Owner().SetActive(false);  // its keys work the menu now
        FindComponentBelow<Button>(*menuPanel)->TakeFocus();
    }
    void CloseMenuPanel() override {
        menuPanel->SetActive(false);
        crosshair->Owner().SetActive(!infoPanels->IsActive());
    }
    void HANDLER(CloseMenuPanelClick)() { CloseMenuPanel(); }

    void UpgradeMechanicBuildingClick() override { building->MechanicBuildingUpgradeClick(); }
    const RectTransform& GetTransformForCentrize() const override { return *centrize; }

    // What the player does

    /// Who moves the map by keys or a stick is about to pick something there.
    void HANDLER(OnMapPressed)(Pointer& pointer) {
        const bool byHand = pointer.id >= Pointer::Mouse;
        if (!byHand && crosshair->Owner().IsActive()) GetWorld().Get<Widgets>().GetFocus().TurnTo(*crosshair);
    }
    void HANDLER(OnMapPointerClick)(Pointer& pointer) {
        const bool wasDragged = (pointer.position - pointer.pressPosition).Length() > MinDragValueForAbortClick;
        if (pointer.dragging && wasDragged) return;
        mapActions->OnMapClicked(pointer);
        CloseMenuPanel();
    }
    void HANDLER(PlayButtonClick)() { canvasManager->OpenSceneView(); }
    void HANDLER(ShopButtonClick)() { marketView->Open(); }
    void HANDLER(SetRoutToSelectedPoint)() { mapActions->CreatePathToPosition(); }
    void HANDLER(CloseInfoPanelButtonClick)() {
        CloseInfoPanel();
        mapActions->ResetSelectedMark();
    }
    void HANDLER(ZoomClick)(float notches) { picture->ZoomToMiddle(notches); }
    void HANDLER(GoToStation)() { mapActions->GoToStation(); }
};

}  // namespace Vontra::Zan::Global::Map
