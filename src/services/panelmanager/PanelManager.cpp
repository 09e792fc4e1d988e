#include <algorithm>
#include <limits>

#include "core/Manager.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/panelmanager/IReturnablePanel.h"
#include "services/tutorial/ITutorialView.h"

namespace Vontra::Zan::Common::PanelManager {

class PanelManager final : public Component, public virtual IPanelManager {
    COMPONENT()

    bool FIELD(isOfMenu);  // the menu comes with its screens

    Inject<ICanvasManager> canvasManager;
    Inject<ISoundManager> soundManager;
    InjectAll<ITutorialView> tutorialViews;  // none where nothing is explained
    InjectAll<IPlayerManager> players;       // none in the menu

    struct ReturnablePanelContainer {
        Ref<IReturnablePanel> panel;
        std::unique_ptr<ReturnablePanelStatus> status;
    };

    Ref<IView> currentContent, currentToolbar, currentBanner;
    std::vector<Ref<IView>> openedPopUps;  // the uppermost last
    std::vector<Ref<IUIHider>> hiders;
    bool isUIHided = false;
    std::vector<ReturnablePanelContainer> returnablePanels;  // the last is the first to come back
    bool openingLastPanel = false;                           // what it replaces is left for good

    void OnFrame() override {
        std::erase_if(openedPopUps, [](const auto& popUp) { return !popUp; });
        if (std::erase_if(hiders, [](const auto& hider) { return !hider; }) > 0 && hiders.empty()) ShowUI();
    }

    // Layers

    void OpenPanel(IView& view) override {
        const ViewType layer = view.GetViewType();
        if (isOfMenu && layer == ViewType::Content && !canvasManager->IsInGlobalView()) {
            canvasManager->OpenGlobalView(GlobalView::Menu);
            if (view.IsActive()) return;  // it was the map
        }
        if (layer == ViewType::PopUp) {
            AddPopUp(view);
        } else {
            Replace(layer, view);
        }
        if (!isUIHided) view.GetGameObject().SetActive(true);
    }
    void ClosePanel(IView& view) override {
        const ViewType layer = view.GetViewType();
        if (layer == ViewType::PopUp) {
            RemovePopUp(view);
        } else if (Ref<IView>& current = CurrentOn(layer); current.Get() == &view) {
            LoseFocus(current);
            current = {};
        }
        view.GetGameObject().SetActive(false);
    }

    Ref<IView>& CurrentOn(ViewType layer) {
        return layer == ViewType::Content   ? currentContent
               : layer == ViewType::Toolbar ? currentToolbar
                                            : currentBanner;
    }
    void Replace(ViewType layer, IView& view) {
        Ref<IView>& current = CurrentOn(layer);
        if (const Ref<IView> before = current) {
            if (layer == ViewType::Content) CacheView(*before);
            LoseFocus(before);
            before->Close();
        }
        current = &view;
        const bool isOverlapped = std::any_of(openedPopUps.begin(), openedPopUps.end(),
                                              [](const auto& popUp) { return popUp && popUp->IsOverlapFocus(); });
        if (layer != ViewType::Banner && !isOverlapped) GiveFocus(&view);
    }

    void AddPopUp(IView& view) {
        if (view.IsOverlapFocus()) {
            soundManager->SetPause(view, true);
            for (const Ref<IView>& below : Uppermost()) LoseFocus(below);
        }
        openedPopUps.emplace_back(&view);
        GiveFocus(&view);
        view.GetGameObject().SetSiblingIndex(std::numeric_limits<int>::max());
    }
    void RemovePopUp(IView& view) {
        soundManager->SetPause(view, false);
        LoseFocus(&view);
        const auto first = std::find(openedPopUps.begin(), openedPopUps.end(), Ref<IView>(&view));
        if (first != openedPopUps.end()) openedPopUps.erase(first);
        if (!view.IsOverlapFocus()) return;
        for (const Ref<IView>& below : Uppermost()) GiveFocus(below);
    }
    /// The last pop-up; without any, the content and the toolbar.
    std::vector<Ref<IView>> Uppermost() const {
        if (!openedPopUps.empty()) return {openedPopUps.back()};
        return {currentContent, currentToolbar};
    }

    void CloseAllPanels() override {
        for (const Ref<IView>& view : FromTheTop()) {
            if (view) view->Close();
        }
    }
    void ResetActiveInputCallers() override {
        for (const Ref<IView>& view : FromTheTop()) {
            if (view) view->ResetInputCallers();
        }
    }
    std::vector<Ref<IView>> FromTheTop() const {
        std::vector<Ref<IView>> views(openedPopUps.rbegin(), openedPopUps.rend());
        views.insert(views.end(), {currentContent, currentToolbar});
        return views;
    }

    IView* GetCurrentOpenedContentView() const override { return currentContent.Get(); }
    bool IsHaveOpenedPopup() const override { return !openedPopUps.empty(); }

    // Focus: nobody hears of it while the screens are hidden

    void GiveFocus(const Ref<IView>& view) const {
        if (view && !isUIHided) view->OnFocus();
    }
    void LoseFocus(const Ref<IView>& view) const {
        if (view && !isUIHided) view->OnFocusLost();
    }

    void HideUI(IUIHider& hider) override {
        isUIHided = true;
        hiders.emplace_back(&hider);
        for (const Ref<IView>& view : {currentContent, currentToolbar}) {
            if (view) view->GetGameObject().SetActive(false);
        }
        for (const Ref<IView>& view : {currentContent, currentToolbar}) {
            if (view) view->OnFocusLost();
        }
        for (const Ref<IView>& popUp : std::vector(openedPopUps)) {
            if (!popUp) continue;
            popUp->GetGameObject().SetActive(false);
            popUp->OnFocusLost();
        }
    }
    void UnhideUI(IUIHider& hider) override {
        const auto first = std::find(hiders.begin(), hiders.end(), Ref<IUIHider>(&hider));
        if (first != hiders.end()) hiders.erase(first);
        if (hiders.empty()) ShowUI();
    }
    void ShowUI() {
        isUIHided = false;
        for (const Ref<IView>& view : {currentContent, currentToolbar}) {
            if (view) view->GetGameObject().SetActive(true);
        }
        if (openedPopUps.empty()) {
            GiveFocus(currentContent);
            GiveFocus(currentToolbar);
        }
        for (const Ref<IView>& popUp : std::vector(openedPopUps)) {
            if (!popUp) continue;
            popUp->GetGameObject().SetActive(true);
            GiveFocus(popUp);
        }
    }

    // The way back

    void CacheView(IView& view) {
        if (std::exchange(openingLastPanel, false)) return;
        auto* const panel = dynamic_cast<IReturnablePanel*>(&view);
        if (panel) returnablePanels.push_back({panel, panel->GetPanelStatus()});
    }
    void ResetViewCache() override { returnablePanels.clear(); }

    bool TryProcessBackButtonClick(CanSwitchCanvas canSwitchCanvas) override {
        // The menu's way back leads out of the menu, whatever the game shows below it.
        const bool isCovered = !isOfMenu && canvasManager->IsInGlobalView();
        if (!isCovered && currentContent && !currentContent->CanBeClosedWithBackButton()) return true;
        const bool isDeadInGame = IsPlayerDead() && !canvasManager->IsInGlobalView();  // a menu holds his revival up
        if (isDeadInGame || isUIHided || IsTutorialShown()) return true;
        if (const Ref<IView> popUp = UppermostThatOverlaps()) return CloseWithBackButton(popUp);
        if (isCovered) return false;
        std::erase_if(returnablePanels, [](const ReturnablePanelContainer& each) { return !each.panel; });
        if (!returnablePanels.empty()) {
            OpenLastPanel();
        } else if (canSwitchCanvas == CanSwitchCanvas::No) {
            return false;
        } else {
            canvasManager->OpenLastView();
        }
        return true;
    }
    /// Others only tell something: the player goes on, and so does his way back.
    Ref<IView> UppermostThatOverlaps() const {
        const auto found = std::find_if(openedPopUps.rbegin(), openedPopUps.rend(),
                                        [](const auto& popUp) { return popUp && popUp->IsOverlapFocus(); });
        return found == openedPopUps.rend() ? Ref<IView>() : *found;
    }
    bool IsPlayerDead() const {
        for (const IPlayerManager& player : players) {
            if (!player.IsAlive()) return true;
        }
        return false;
    }
    bool IsTutorialShown() const {
        for (const ITutorialView& view : tutorialViews) {
            if (view.IsActive()) return true;
        }
        return false;
    }
    static bool CloseWithBackButton(Ref<IView> popUp) {
        if (!popUp || !popUp->CanBeClosedWithBackButton()) return false;
        popUp->Close();
        if (popUp) popUp->ClosedByBackButton();
        return true;
    }
    void OpenLastPanel() {
        const ReturnablePanelContainer last = std::move(returnablePanels.back());
        returnablePanels.pop_back();
        const Ref<IView> replaced = currentContent;
        openingLastPanel = true;
        last.panel->SetPanelStatus(last.status.get());
        if (IView& view = dynamic_cast<IView&>(*last.panel); currentContent.Get() != &view) OpenPanel(view);
        openingLastPanel = false;
        if (replaced) replaced->ClosedByBackButton();
    }
};

}  // namespace Vontra::Zan::Common::PanelManager
