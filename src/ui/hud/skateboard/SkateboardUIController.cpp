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

    void ToggleInteractButton(bool status) override {
        if (std::exchange(currentInteractButtonStatus, status) != status) view->ToggleInteractButton(status);
    }
    void ChangeInteractButtonType(InteractButtonType newType) override {
        if (newType == currentInteractButtonType) return;
        const InteractSprite& sprite = SpriteFor(newType, interactButtonSprites);
        view->SetInteractButtonSprite(sprite.Sprite, localizationManager->Translate(sprite.Label));
        currentInteractButtonType = newType;
    }
};

}  // namespace Vontra::Zan::Mission::Hud
