/*
 * Takes the calls of two HUD controller interfaces in one component and drops them. Nothing is
 * stored, so no call changes what a later one does or returns. The few questions among them have
 * fixed answers, which callers must be able to live with.
 */
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/IDefaultUIController.h"

namespace Vontra::StandIns {

/// Nothing of what the player is told shows yet.
class HudControllers final : public BaseUIController,
                             public virtual ICommonGameUIController,
                             public virtual IDefaultUIController {
    COMPONENT()

    void OpenView() override {}
    // Like OpenView it does nothing, so the two may come in whatever order or number.
    void CloseView() override {}
    void CreateInGameMessage(const std::string&, MessageType, const std::string&) override {}
    void ShowNumericalValues(float, float, MessageType, const std::string&, float) override {}
    void EmitUIBlood() override {}
    void SetMarkPosition(Vec3, int) override {}
    void ClearMark() override {}
    // No reference to the container is kept: it may end before RemoveTargetMark is called, as far
    // as this class is concerned.
    void AddTargetMark(TargetMarkContainer&) override {}
    void RemoveTargetMark(TargetMarkContainer&) override {}
    // Null even for a container that has just gone through AddTargetMark, so a caller has to check
    // the pointer before using it.
    TargetMarkObject* GetTargetMarkObject(const TargetMarkContainer&) const override { return nullptr; }
    void RefreshAirEffect(float) override {}
    void OpenEnteringDistrictPanel(const EnteringDistrictInfo&, float) override {}
    void SetBossHealthSlider(bool, float, float) override {}
    void SetQuestZoneTimer(float) override {}
    // False whatever the offer is. None is remembered, which is why AcceptOffer and CloseOffer
    // have nothing to act on.
    bool DoOfferToPlayer(const OfferToPlayer&) override { return false; }
    void AcceptOffer() override {}
    void CloseOffer() override {}
    void EnableBrawlPanel(bool) override {}
    void ChangeBrawlScore(const Zan::Mission::BrawlScore::BrawlInfoForView&) override {}
    void ShowBrawlMessage(const std::string&) override {}
    void ToggleAbilityButtons(Zan::Common::Input::InputType, bool) override {}
    void ChangeAbilityButtonSprite(Zan::Common::Input::InputType, const std::string&) override {}
    // The one question answered with true: a false here would tell callers that the weapon
    // selectors may not open.
    bool CanOpenWeaponSelectors() const override { return true; }
    void ScrollableSelectorSwitch(bool) override {}
    void OpenShopOnEquippedWeapon() override {}
    void OpenBribeDialog() override {}
    void SetShootButtonState(bool) override {}

    void ToggleInteractButton(bool) override {}
    void ChangeInteractButtonType(InteractButtonType) override {}
    void ToggleAerostatButton(AerostatButtonType) override {}
    void ToggleParachuteButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void SetCrosshairScatter(float) override {}
    void ActivateHitMark(bool) override {}
    void OnScreenClick(Vec3) override {}
};

}  // namespace Vontra::StandIns
