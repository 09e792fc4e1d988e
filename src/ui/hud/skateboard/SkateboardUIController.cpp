#include "core/Manager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/InteractSprite.h"
#include "ui/hud/skateboard/ISkateboardUIController.h"
#include "ui/hud/skateboard/ISkateboardView.h"

namespace Vontra::Zan::Mission::Hud {

class SkateboardUIController final : public BaseUIController,
                                     public virtual ISkateboardUIController,
                                     public virtual IPostResolved {
    COMPONENT()

    Inject<ISkateboardView> view;
    Inject<ILocalizationManager> localizationManager;

    std::vector<InteractSprite> FIELD(interactButtonSprites);

    bool currentInteractButtonStatus = false;
    InteractButtonType currentInteractButtonType = InteractButtonType::None;

    const TypeList* PostResolveDependency() const override { return Dependencies<ISkateboardView>(); }
    void PostResolved() override { view->ToggleInteractButton(true); }
    /// Also after a visit to the options, where he may have chosen another language.
    void OnOpen() override {
        BaseUIController::OnOpen();
        if (currentInteractButtonType != InteractButtonType::None) Show(currentInteractButtonType);
    }

    void ToggleInteractButton(bool status) override {
        if (std::exchange(currentInteractButtonStatus, status) != status) view->ToggleInteractButton(status);
    }
    void ChangeInteractButtonType(InteractButtonType newType) override {
        if (newType != currentInteractButtonType) Show(newType);
    }
    void Show(InteractButtonType newType) {
        const InteractSprite& sprite = SpriteFor(newType, interactButtonSprites);
        view->SetInteractButtonSprite(sprite.Sprite, localizationManager->Translate(sprite.Label));
        currentInteractButtonType = newType;
    }
};

}  // namespace Vontra::Zan::Mission::Hud
