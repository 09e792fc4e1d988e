#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "player/IPlayerManager.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::StandIns {

/// There is no player yet: he is where the camera walks, if the mission has one.
class PlayerManager final : public Component, public virtual IPlayerManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IPanelManager> panelManager;

    void PostResolved() override { panelManager->SetUpPlayerManager(*this); }
    bool IsAlive() const override { return true; }
    Vec3 GetPlayerPosition() const override {
        const Object* const camera = Owner().GetScene().Find("Player");
        return camera ? camera->Pose().Position() : Vec3();
    }
};

}  // namespace Vontra::StandIns
