#include "engine/render/StagePart.h"

#include "engine/objects/World.h"
#include "engine/render/Graphics.h"

namespace engine {

Graphics& StagePart::GetGraphics() const {
    if (!graphics) graphics = &GetWorld().Get<Graphics>();
    return *graphics;
}

void StagePart::RefreshLater() {
    if (IsRunning()) GetGraphics().RefreshLater(*this);
}

void StagePart::OnEnabled() {
    Show(GetGraphics().GetStage());
    GetGraphics().RefreshLater(*this);
}

void StagePart::OnDisabled() {
    GetGraphics().ForgetRefresh(*this);
    Hide();
}

}  // namespace engine
