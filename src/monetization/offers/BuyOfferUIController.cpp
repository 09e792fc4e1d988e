#include "core/Manager.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPUIController.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/offers/IBuyOfferManager.h"
#include "monetization/offers/IBuyOfferUIController.h"
#include "monetization/offers/IBuyOfferView.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/popupqueue/IPopupQueueManager.h"

namespace Vontra::Zan::Global::BuyOffer {

/// Has an offer come up in the menu now and then, where the game wants that.
class BuyOfferUIController final : public BaseUIController, public virtual IBuyOfferUIController {
    COMPONENT()

    // Seconds of real time
    static constexpr double DelayBetweenOffers = 600;
    static constexpr double DelayBetweenRequests = 3;

    Inject<IBuyOfferView> buyOfferView;
    Inject<IBuyOfferManager> buyOfferManager;
    Inject<IIAPUIController> iapUIController;
    Inject<IIAPView> iapView;
    Inject<IIAPManager> iapManager;
    Inject<ITimeManager> timeManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IPopupQueueManager> popupQueueManager;

    double nextOfferTime = 20;
    BuyOfferViewInfo lastRequestedInfo;

    void OnFrame() override {
        const double now = GetTime().UnscaledNow();
        if (now > nextOfferTime) nextOfferTime = now + (TryToRequest() ? DelayBetweenOffers : DelayBetweenRequests);
    }
    /// To ask for an offer takes it out of the sequence.
    bool TryToRequest() {
        if (popupQueueManager->IsPopupInQueue(RequestPopupType::BuyOffer)) return false;
        if (!gameMechanicManager->GetMechanicState(GameMechanicType::BuyOffer)) return false;
        auto info = buyOfferManager->GetCurrentOfferInfoForPopUp();
        if (!info) return false;
        lastRequestedInfo = std::move(*info);
        popupQueueManager->WantToOpen(
            RequestPopupType::BuyOffer, [this] { buyOfferView->Open(lastRequestedInfo); },
            [this] { return IsStillOffered(lastRequestedInfo); });
        return true;
    }
    /// It may have waited for an hour.
    bool IsStillOffered(const BuyOfferViewInfo& info) const {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        const bool isOver = info.HasEnd() && (!now || *now >= info.EndTime);
        return !isOver && iapManager->GetManagedIAPByID(info.ID);
    }

    void BuyButtonClicked(const std::string& iapID) override { iapUIController->IAPClicked(iapID); }
    void ViewButtonClicked(const std::string& iapID, IAPViewTab viewTab) override {
        iapView->Open(viewTab, CloseAfterBuying::Yes);
        iapView->ScrollToItem(iapID);
    }
};

}  // namespace Vontra::Zan::Global::BuyOffer
