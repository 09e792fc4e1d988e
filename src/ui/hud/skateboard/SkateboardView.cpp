#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/skateboard/ISkateboardUIController.h"
#include "ui/hud/skateboard/ISkateboardView.h"

namespace Vontra::Zan::Mission::Hud {

class SkateboardView final : public BaseView, public virtual ISkateboardView {
    COMPONENT()

    Inject<ISkateboardUIController> controller;

    Ref<Object> PART(interactButton);
    Ref<Image> PART(interactIcon);
    Ref<Text> PART(interactText);

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
    void ToggleInteractButton(bool status) override { interactButton->SetActive(status); }
    void SetInteractButtonSprite(const std::string& drawing, const std::string& text) override {
        interactIcon->SetDrawing(drawing);
        interactText->SetText(text);
    }
};

}  // namespace Vontra::Zan::Mission::Hud
