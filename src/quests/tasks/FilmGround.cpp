#include "combat/universaldialing/AreaCleaner.h"
#include "core/Manager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/camera/Camera.h"
#include "vehicles/vehicle/IVehicleManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// What lies before a film's camera. Whoever strolls or drives there at a cut is gone; until the next one others walk
/// round it, or wait.
class FilmGround final : public Component, public virtual IPostResolved {
    COMPONENT()
    Ref<engine::Camera> FIELD(camera);
    LayerMask FIELD(people);

    Inject<IUniversalDialer> universalDialer;
    InjectAll<IVehicleManager> vehicleManagers;
    AreaCleaner areaCleaner;
    Ref<BoxCollider> ground;
    Vec3 lastPlace, lastMiddle;  // of the picture

    void PostResolved() override {
        areaCleaner.SetLayerMask(people);
        ground = FindComponent<BoxCollider>(Owner());
    }
    void OnAfterFrame() override {
        constexpr float Jump = 1.5f, FarAhead = 10;  // m; no camera moves so far within a frame
        if (!camera->IsEnabled()) return;            // it isn't at its place yet
        const Vec3 place = camera->Pose().Position(), middle = place + camera->Pose().Forward() * FarAhead;
        const bool isCut = Distance(place, lastPlace) > Jump || Distance(middle, lastMiddle) > Jump;
        lastPlace = place;
        lastMiddle = middle;
        if (isCut) Clear();
    }
    void Clear() {
        const Quat ahead = Quat::Look(camera->Pose().Forward().Flat());
        Pose().SetPose(camera->Pose().Position(), ahead);
        const Matrix& place = Pose().ToWorld();
        const Bounds box{ground->Center(), ground->Size() / 2};
        areaCleaner.Clear({place.Point(box.center), box.half}, ahead, *universalDialer, false);
        for (IVehicleManager& each : vehicleManagers) each.RemoveStrangers(box, place);
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
