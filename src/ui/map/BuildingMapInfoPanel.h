#pragma once

#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timer/UITimer.h"
#include "ui/disconnected/IDisconnectedUIController.h"
#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/BuildingChainPanel.h"
#include "ui/map/BuildingMapInfo.h"
#include "ui/map/BuildingUpgradePanel.h"
#include "ui/map/CurrencyPriceViewItem.h"
#include "ui/map/IMapActions.h"
#include "ui/map/IMapUIController.h"

namespace Vontra::Zan::Global::Map {

/// Whose a building is, what it earns or who sells there, and what the player can do about it. Without a server nothing
/// can be ordered.
class BuildingMapInfoPanel final : public MapInfoPanelFor<IBuildingMapInfo>, public virtual IBean {
    COMPONENT()

    Ref<Text> PART(description);
    Ref<Object> PART(income);
    Ref<Text> PART(incomeText);
    Ref<Object> PART(moneyTransition);
    Ref<Text> PART(transitionToText);
    Ref<Rows> PART(mascots);
    Ref<Rows> PART(garageSlots);
    Ref<Object> PART(timeLeft);
    Ref<Text> PART(timerName);
    Ref<UITimer> PART(timer);
    Ref<Object> PART(collect);
    Ref<Object> PART(goTo);
    Ref<Text> PART(goToText);
    Ref<Object> PART(claim);
    Ref<CurrencyPriceViewItem> PART(claimButton);
    Ref<Object> PART(upgrade);
    Ref<CurrencyPriceViewItem> PART(upgradeButton);
    Ref<Text> PART(conquerArea);
    Ref<Object> PART(skip);
    Ref<CurrencyPriceViewItem> PART(skipButton);
    Ref<Text> PART(reduceForADS);
    Ref<Text> PART(reduceForVIP);
    Ref<BuildingUpgradePanel> FIELD(upgradePanel);
    Ref<BuildingChainPanel> FIELD(chainPanel);

    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;
    Inject<IAdsManager> adsManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IMapActions> mapActions;
    Inject<IMapUIController> mapUIController;
    Inject<IGameModeManager> gameModeManager;
    Inject<Disconnected::IDisconnectedUIController> disconnectedUIController;

public:
    void ClosePanel() override;
    Button* MainButton() const override;
    /// What the next level of a workshop brings, or what has to grow first.
    void MechanicBuildingUpgradeClick();

    void HANDLER(UpgradeClick)();
    void HANDLER(GetYourMoneyClick)() { mapActions->CollectBuildingIncomeClicked(); }
    void HANDLER(GoToBuildingClick)() { mapActions->GoToBuildingClick(); }
    void HANDLER(SkipForGemsClick)() { mapActions->SkipForGemsClicked(); }
    void HANDLER(ReduceUpgradeTimeForADSClick)() { mapActions->ReduceUpgradeTimeForADSClicked(); }
    void HANDLER(ReduceUpgradeTimeForVipChargeClick)() { mapActions->ReduceUpgradeTimeForVipChargeClicked(); }

private:
    void Repaint(const IBuildingMapInfo& info) override;
    void ShowProperty(const PropertyBuildingMapInfo& info);
    void ShowMechanic(const MechanicBuildingMapInfo& info);
    void ShowTimer(const IBuildingMapInfo& info, bool collectReady);
    void ToggleReductions();
    void OnFrame() override;
    void HidePanels();
    void ClosePanelsOnClickBehind();

    MechanicBuildingMapInfo mechanic;  // that it shows
    bool isMechanic = false;
    bool connected = false;
    bool canReduceForADS = false, canReduceForVIP = false;
    float lastInfoTime = IBuildingMapInfo::NoTimer;  // s
    double lastRepaintTime = 0;                      // s, unscaled
    double lastUpdateRequestTime = 0;                // s, unscaled
};

}  // namespace Vontra::Zan::Global::Map
