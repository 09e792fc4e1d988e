#include "engine/objects/ObjectReader.h"
#include "engine/ui/Image.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/ISkateboardUIController.h"
#include "ui/hud/ISkateboardView.h"

namespace Vontra::Zan::Mission::Hud {

class SkateboardView final : public BaseView, public virtual ISkateboardView {
    COMPONENT()

    Inject<ISkateboardUIController> controller;

    Ref<Object> PART(interactButton);
    Ref<Image> PART(interactIcon);

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
    void ToggleInteractButton(bool status) override { interactButton->SetActive(status); }
    void SetInteractButtonSprite(const std::string& drawing) override { interactIcon->SetDrawing(drawing); }
};

}  // namespace Vontra::Zan::Mission::Hud
