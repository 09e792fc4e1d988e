#include "core/Manager.h"
#include "services/light/ILightManager.h"

namespace Vontra::StandIns {

/// No menu can be opened over the game yet: the location's light is on as long as the mission lasts.
class MissionLight final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<ILightManager> lightManager;

    void PostResolved() override { lightManager->SwitchLight(LightType::Location); }
    void OnDestroyed() override { lightManager->SwitchLight(LightType::Menu); }
};

}  // namespace Vontra::StandIns
