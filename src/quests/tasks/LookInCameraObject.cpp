#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements {

/// Turns a marker to the camera, and keeps it upright. It shrinks as the camera comes near: it would hide what lies
/// behind.
class LookInCameraObject final : public Component {
    COMPONENT()
    float FIELD(fullFrom, 3.5f, "m");  // the camera's distance from which on it has its full size

    Inject<ICameraManager> cameraManager;

    void OnFrame() override {
        const Vec3 way = (cameraManager->GetGameCameraPosition() - Pose().Position()).Flat();
        if (way != Vec3()) Pose().SetRotation(Quat::Look(way));
        constexpr float Smallest = 1.5f;  // m
        const float size = Clamp((way.Length() - Smallest) / (fullFrom - Smallest), 0.01f, 1.0f);
        Pose().SetLocalScale({size, size, size});
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements
