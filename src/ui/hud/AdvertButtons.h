#pragma once

#include "core/Manager.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "npc/police/IPoliceManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "services/yesno/IYesNoView.h"
#include "ui/hud/tips/GameTips.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player can get for watching an advert, while there is one. A subscriber bribes the police without.
class AdvertButtons final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()
public:
    void OpenBribeDialog();

private:
    void PostResolved() override;
    void OnFrame() override;
    void BribePolice();
    void BribePoliceByCharge();
    void OnBribed();
    void HANDLER(BribeClicked)() { OpenBribeDialog(); }

    Inject<IAdsManager> adsManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IPoliceManager> policeManager;
    Inject<IYesNoView> yesNoView;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IFactManager> factManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<ICanvasManager> canvasManager;
    Ref<GameTips> FIELD(gameTips);

    Ref<Object> PART(freeGems);
    Ref<Object> PART(bribe);

    static constexpr float AdsCheckPeriod = 1;  // s, unscaled

    double lastAdsCheckTime = -AdsCheckPeriod;
};

}  // namespace Vontra::Zan::Mission::Hud
