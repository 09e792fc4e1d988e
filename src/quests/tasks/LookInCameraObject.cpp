#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"

namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements {

/// Turns a marker to the camera, and keeps it upright.
class LookInCameraObject final : public Component {
    COMPONENT()
    Inject<ICameraManager> cameraManager;

    void OnFrame() override {
        const Vec3 way = (cameraManager->GetGameCameraPosition() - Pose().Position()).Flat();
        if (way != Vec3()) Pose().SetRotation(Quat::Look(way));
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements
