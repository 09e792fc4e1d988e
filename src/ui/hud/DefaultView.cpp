#include <stdexcept>

#include "engine/input/Pointer.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "player/inventory/IInventoryManager.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/IDefaultUIController.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::Zan::Mission::Hud {

namespace {

struct RightControll {
    RightControllPanelType FIELD(Type);
    Ref<Object> FIELD(Panel);
    bool FIELD(SprintStatus, true);
};

}  // namespace

/// The controls that nobody sees on a desktop work all the same, by their keys.
class DefaultView final : public BaseView, public virtual IDefaultView {
    COMPONENT()

    Inject<IDefaultUIController> controller;
    Inject<IInventoryManager> inventoryManager;

    Ref<Object> FIELD(sprintButton);
    Ref<Object> FIELD(shootButton);
    Ref<Object> FIELD(interactButton);
    Ref<Image> FIELD(interactIcon);
    Ref<Text> PART(interactText);
    Ref<Object> PART(quietInteract);  // for what he can do at any time: it stays out of his sight
    Ref<Image> PART(quietIcon);
    Ref<Object> FIELD(aerostatBindButton);
    Ref<Object> FIELD(aerostatUnbindButton);
    Ref<Object> FIELD(jumpInWaterButton);
    Ref<Object> FIELD(parachuteButton);
    Ref<Object> FIELD(jetpackButton);
    Ref<Object> FIELD(selfieStickButton);
    std::vector<RightControll> FIELD(rightControllPanels);

    Ref<Object> FIELD(crosshair);  // its parts are its children
    Ref<CanvasGroup> FIELD(hitMark);
    Color FIELD(normalHitColor, Color::Hex(0xf5f2ea));
    Color FIELD(criticalHitColor, Color::Hex(0xff4a45));

    static constexpr float MinDistanceToDrag = 10;  // px

    bool canInteract = false;
    std::vector<Vec2> crosshairPartsDefaultPostions;
    const RightControll* currentRightControllPanel = nullptr;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }

    void PostResolved() override {
        BaseView::PostResolved();
        for (const RightControll& each : rightControllPanels) each.Panel->SetActive(false);
        for (const Object* const part : crosshair->Children()) {
            crosshairPartsDefaultPostions.push_back(FindComponent<RectTransform>(*part)->AnchoredPosition());
        }
        ToggleParachuteButton(false);
    }

    void ChangeRightContollPanel(RightControllPanelType type) override {
        if (currentRightControllPanel && currentRightControllPanel->Type == type) return;
        if (currentRightControllPanel) currentRightControllPanel->Panel->SetActive(false);
        currentRightControllPanel = nullptr;
        for (const RightControll& each : rightControllPanels) {
            if (each.Type != type) continue;
            each.Panel->SetActive(true);
            sprintButton->SetActive(each.SprintStatus);
            currentRightControllPanel = &each;
            return;
        }
        throw std::logic_error("Not found right controll panel for type '" + ToText(type) + "'.");
    }

    void ToggleInteractButton(bool status) override {
        canInteract = status;
        const bool isQuiet = interactText->GetText().empty();
        interactButton->SetActive(status && !isQuiet);
        quietInteract->SetActive(status && isQuiet);
    }
    void SetInteractButtonSprite(const std::string& drawing, const std::string& text) override {
        interactIcon->SetDrawing(drawing);
        quietIcon->SetDrawing(drawing);
        interactText->SetText(text);
        ToggleInteractButton(canInteract);
    }
    void ToggleAerostatBind(bool status) override { aerostatBindButton->SetActive(status); }
    void ToggleAerostatUnbind(bool status) override { aerostatUnbindButton->SetActive(status); }
    void ToggleJumpInWaterButton(bool status) override { jumpInWaterButton->SetActive(status); }
    void ToggleParachuteButton(bool status) override { parachuteButton->SetActive(status); }
    void ToggleJetpackButton(bool status) override { jetpackButton->SetActive(status); }
    void ToggleSelfieStickButton(bool status) override { selfieStickButton->SetActive(status); }
    void SetShootButtonState(bool state) override { shootButton->SetActive(state); }

    void ToggleCrosshair(bool status) override { crosshair->SetActive(status); }
    void SetCrosshairScatter(float value) override {
        for (size_t i = 0; i < crosshairPartsDefaultPostions.size(); ++i) {
            FindComponent<RectTransform>(*crosshair->Children()[i])
                ->SetAnchoredPosition(crosshairPartsDefaultPostions[i] * (1 + value));
        }
    }
    void ControllHitMark(bool status, float alpha, bool isCritical) override {
        hitMark->Owner().SetActive(status);
        hitMark->SetAlpha(alpha);
        for (const Object* const part : hitMark->Owner().Children()) {
            FindComponent<Image>(*part)->SetColor(isCritical ? criticalHitColor : normalHitColor);
        }
    }

    void HANDLER(ReloadClicked)() { inventoryManager->StartReloading(); }
    /// A finger that only taps; keys and mouse have no fingers.
    void HANDLER(PadReleased)(Pointer& pointer) {
        const bool isDrag = pointer.dragging && Distance(pointer.position, pointer.pressPosition) > MinDistanceToDrag;
        if (pointer.id >= 0 && !isDrag) controller->OnScreenClick({pointer.position.x, pointer.position.y, 0});
    }
};

}  // namespace Vontra::Zan::Mission::Hud
