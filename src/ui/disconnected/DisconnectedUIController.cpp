#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "monetization/vip/IVIPSubscriptionUIController.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/disconnected/IDisconnectedUIController.h"
#include "ui/disconnected/IDisconnectedView.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/IMapView.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/popupqueue/IPopupQueueManager.h"

namespace Vontra::Zan::Global::Disconnected {

class DisconnectedUIController final : public BaseUIController, public virtual IDisconnectedUIController {
    COMPONENT()

    static constexpr double ShowDelay = 60;  // s, from one notice to the next

    Inject<IDisconnectedView> disconnectedView;
    Inject<ITimeManager> timeManager;
    Inject<IMapView> mapView;
    Inject<IMapUIController> mapUIController;
    Inject<IMenuToolbarView> toolbarView;
    Inject<IVIPSubscriptionUIController> vipSubscriptionUIController;
    Inject<IPopupQueueManager> popupQueueManager;

    double nextShowTime = 0;                  // s, unscaled
    std::optional<bool> lastConnectionState;  // that the screens know of

    bool IsConnected() const { return timeManager->GetServerTime().has_value(); }
    void WaitForNextShow() { nextShowTime = GetTime().UnscaledNow() + ShowDelay; }

    void OnFrame() override {
        if (!timeManager->IsInited()) return;
        const bool isConnected = IsConnected();
        if (!isConnected) AskToShow();
        if (isConnected != lastConnectionState) Tell(isConnected);
    }
    void AskToShow() {
        if (disconnectedView->IsActive() || GetTime().UnscaledNow() <= nextShowTime) return;
        if (popupQueueManager->IsPopupInQueue(RequestPopupType::Disconnect)) return;
        popupQueueManager->WantToOpen(
            RequestPopupType::Disconnect, [this] { disconnectedView->Open(); }, [this] { return IsActual(); });
    }
    bool IsActual() {
        if (!IsConnected()) return true;
        WaitForNextShow();
        return false;
    }
    void Tell(bool isConnected) {
        lastConnectionState = isConnected;
        toolbarView->InternetConnection(isConnected);
        if (mapView->IsActive()) mapUIController->RefreshLastMapInfo();
        vipSubscriptionUIController->InternetConnectionChanged();
    }

    bool OpenViewIfDisconnected() override {
        if (!timeManager->IsInited() || IsConnected()) return false;
        disconnectedView->Open();
        return true;
    }
    void OnClose() override {
        BaseUIController::OnClose();
        WaitForNextShow();
    }
};

}  // namespace Vontra::Zan::Global::Disconnected
