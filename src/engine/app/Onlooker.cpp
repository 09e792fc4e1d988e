#include "engine/app/Onlooker.h"

#include "engine/render/camera/Camera.h"

namespace engine {

void Onlooker::Watch(const Object& object, Vec3 from, Camera& instead) {
    constexpr float NearPlane = 0.1f, FieldOfView = 40;
    watched = &object;
    replaced = &instead;
    distance = object.Pose().Rotation() * from;
    auto& camera = Owner().Add<Camera>();
    camera.SetPlanes(NearPlane, instead.FarPlane());
    camera.SetFieldOfView(FieldOfView);
    camera.SetLayers(instead.Layers());
    instead.SetEnabled(false);
    OnAfterFrame();
}

void Onlooker::OnAfterFrame() {
    constexpr Vec3 Middle(0, 0.9f, 0);  // of someone who stands
    if (!watched) return;
    Pose().SetPosition(watched->Pose().Seen().origin + distance);
    Pose().SetForward(Middle - distance);
}

void Onlooker::OnDestroyed() {
    if (replaced) replaced->SetEnabled(true);
}

}  // namespace engine
