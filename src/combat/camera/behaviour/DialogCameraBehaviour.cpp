#include "combat/camera/behaviour/CutCamera.h"
#include "npc/pedestrians/IPedestrianHolder.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// The face of someone who speaks, however big he is. Whoever strolls beside it is gone.
class DialogCameraBehaviour final : public CutCamera {
    COMPONENT()

    Vec3 FIELD(Offset, {}, "m");
    float FIELD(Distance, 1, "m");

    Inject<IPedestrianHolder> pedestrians;

    std::string GetName() const override { return CameraBehaviourNames::DialogCameraName; }
    bool IsModeForPlayer() const override { return false; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook&, float) override {
        const Quat rotation = Quat::Look(-(target.Pose().Forward() + Vec3::Up() * 0.5f));
        const float size = target.Pose().LocalScale().y;
        const Vec3 face = PlaceOf(target) + FlatOffset(rotation, Offset * size);
        const Vec3 place = face - rotation * Vec3::Forward() * Distance * size;
        SendAway((face + place) / 2);
        // Who is big, or drives, is filmed from where a wall may be. Before who stands one looks out of that wall.
        return size > 1 ? PulledIn({place, rotation}, face) : CameraPosture{place, rotation};
    }
    void SendAway(Vec3 middle) const {
        constexpr float Radius = 3;  // m
        std::vector<int> strangers;
        for (const auto& each : pedestrians->All()) {
            const bool isStranger = !each->IsGuard && each->RemovableInActiveSector;
            const bool isNear = (each->Position() - middle).Length() < Radius;
            if (isStranger && isNear) strangers.push_back(each->Status->NPCID);
        }
        for (const int id : strangers) pedestrians->Remove(id);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
