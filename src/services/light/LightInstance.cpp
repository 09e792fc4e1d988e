#include "core/Manager.h"
#include "services/light/ILightManager.h"

namespace Vontra::Zan::Global::Light {

/// Its object shines, and is active, while lights of its type are on.
class LightInstance final : public Component, public virtual ILight, public virtual IPostResolved {
    COMPONENT()

    Inject<ILightManager> lightManager;

    LightType FIELD(lightType);

    void PostResolved() override { lightManager->RegisterLight(*this); }

    void ToggleLight(bool status) override { Owner().SetActive(status); }
    LightType GetLightType() const override { return lightType; }
};

}  // namespace Vontra::Zan::Global::Light
