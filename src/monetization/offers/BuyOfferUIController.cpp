#include "combat/battlefield/IBattlefieldManager.h"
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

    float FIELD(delayBetweenOffers, 600, "s of real time");
    static constexpr double DelayBetweenRequests = 3;  // s
    static constexpr double QuietTime = 10;            // s, since the last shot near him

    Inject<IBuyOfferView> buyOfferView;
    Inject<IBuyOfferManager> buyOfferManager;
    Inject<IIAPUIController> iapUIController;
    Inject<IIAPView> iapView;
    Inject<IIAPManager> iapManager;
    Inject<ITimeManager> timeManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<IPopupQueueManager> popupQueueManager;
    InjectMission<IBattlefieldManager> battlefieldManager;

    double nextOfferTime = 20;
    double lastFightTime = -QuietTime;
    std::optional<BuyOfferViewInfo> offered;  // and not seen yet

    void OnFrame() override {
        const double now = GetTime().UnscaledNow();
        if (battlefieldManager && battlefieldManager->GetBattlefieldsCount() > 0) lastFightTime = now;
        if (now <= nextOfferTime) return;
        nextOfferTime = now + DelayBetweenRequests;
        TryToRequest();
    }
    /// To ask for an offer takes it out of the sequence.
    void TryToRequest() {
        if (popupQueueManager->IsPopupInQueue(RequestPopupType::BuyOffer)) return;
        if (!gameMechanicManager->GetMechanicState(GameMechanicType::BuyOffer)) return;
        if (!offered || !IsStillOffered(*offered)) offered = buyOfferManager->GetCurrentOfferInfoForPopUp();
        if (!offered) return;
        popupQueueManager->WantToOpen(
            RequestPopupType::BuyOffer, [this] { Show(); }, [this] { return IsQuiet() && IsStillOffered(*offered); });
    }
    void Show() {
        nextOfferTime = GetTime().UnscaledNow() + delayBetweenOffers;
        buyOfferView->Open(*std::exchange(offered, {}));
    }
    /// Who pauses a fight wants to take breath.
    bool IsQuiet() const { return GetTime().UnscaledNow() > lastFightTime + QuietTime; }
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
