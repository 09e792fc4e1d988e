#include "combat/camera/IAimAssistManager.h"
#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "player/inventory/IInventoryManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/IDefaultUIController.h"
#include "ui/hud/IDefaultView.h"
#include "ui/hud/InteractSprite.h"

namespace Vontra::Zan::Mission::Hud {

class DefaultUIController final : public BaseUIController,
                                  public virtual IDefaultUIController,
                                  public virtual IPostResolved {
    COMPONENT()

    Inject<IDefaultView> view;
    Inject<IAimAssistManager> aimAssistManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<ILocalizationManager> localizationManager;

    std::vector<InteractSprite> FIELD(interactButtonSprites);

    static constexpr float HitMarkFadePeriod = 0.5f;    // s
    static constexpr float DoubleTapMaxPeriod = 0.75f;  // s
    static constexpr float DoubleTapMaxDistance = 100;  // px

    bool currentInteractButtonStatus = false;
    InteractButtonType currentInteractButtonType = InteractButtonType::None;
    bool hitMarkStatus = false, critStatus = false;
    float hitMarkAlpha = 0;
    float hitMarkTimer = 0;  // s
    Vec3 lastClickPosition;  // px
    double lastClickTime = -DoubleTapMaxPeriod;

    const TypeList* PostResolveDependency() const override { return Dependencies<IDefaultView>(); }
    void PostResolved() override {
        view->ToggleInteractButton(false);
        ToggleAerostatButton(AerostatButtonType::None);
        localizationManager->AddListener<LanguageChangedEvent>(On<&DefaultUIController::PaintInteractButton>(this));
    }
    void OnOpen() override {
        BaseUIController::OnOpen();
        HideHitMark();
    }

    void ToggleInteractButton(bool status) override {
        if (std::exchange(currentInteractButtonStatus, status) != status) view->ToggleInteractButton(status);
    }
    void ChangeInteractButtonType(InteractButtonType newType) override {
        if (newType == currentInteractButtonType) return;
        SpriteFor(newType, interactButtonSprites);  // throws when there is none
        currentInteractButtonType = newType;
        PaintInteractButton();
    }
    void PaintInteractButton() {
        if (currentInteractButtonType == InteractButtonType::None) return;
        const InteractSprite& sprite = SpriteFor(currentInteractButtonType, interactButtonSprites);
        view->SetInteractButtonSprite(sprite.Sprite, localizationManager->Translate(sprite.Label));
    }
    void ToggleAerostatButton(AerostatButtonType newType) override {
        view->ToggleAerostatBind(newType == AerostatButtonType::Bind);
        view->ToggleAerostatUnbind(newType == AerostatButtonType::Unbind);
    }
    void ToggleParachuteButton(bool status) override { view->ToggleParachuteButton(status); }
    void ToggleSelfieStickButton(bool status) override { view->ToggleSelfieStickButton(status); }
    void SetCrosshairScatter(float value) override { view->SetCrosshairScatter(value); }

    void ActivateHitMark(bool isCritical) override {
        hitMarkStatus = true;
        critStatus = isCritical;
        hitMarkAlpha = 1;
        hitMarkTimer = 0;
        view->ControllHitMark(true, hitMarkAlpha, isCritical);
    }
    void HideHitMark() {
        hitMarkStatus = false;
        view->ControllHitMark(false, 0, false);
    }
    void OnFrame() override {
        if (!hitMarkStatus) return;
        hitMarkAlpha *= 1 - Clamp01(hitMarkTimer / HitMarkFadePeriod);  // which adds up: after 0.2 s little is left
        view->ControllHitMark(true, hitMarkAlpha, critStatus);
        hitMarkTimer += GetTime().Delta();
        if (hitMarkTimer > HitMarkFadePeriod) HideHitMark();
    }

    /// One tap is for aiming, two at one place load the gun.
    void OnScreenClick(Vec3 screenPoint) override {
        if (GetTime().Now() - lastClickTime > DoubleTapMaxPeriod) {
            aimAssistManager->ClickedOnScreen(screenPoint);
        } else if (Distance(screenPoint, lastClickPosition) < DoubleTapMaxDistance) {
            inventoryManager->StartReloading();
        }
        lastClickPosition = screenPoint;
        lastClickTime = GetTime().Now();
    }
};

}  // namespace Vontra::Zan::Mission::Hud
