#include "engine/render/camera/Camera.h"

#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/render/Graphics.h"
#include "engine/render/textures/Texture.h"

namespace engine {

DEFINE_COMPONENT(Camera)

Camera* Camera::Main(const World& world) {
    const Object* const object = FindShown(world, "GameCamera");
    return object ? FindComponent<Camera>(*object) : nullptr;
}

View Camera::GetView() const {
    const Vec2 size = target ? Vec2(static_cast<float>(target->Width()), static_cast<float>(target->Height()))
                             : GetGraphics().ScreenSize();
    float lens = fieldOfView;
    // Windows narrower than 5:4 show as much across as those, or people would stand beside the picture.
    if (const float widening = 1.25f * size.y / size.x; !target && widening > 1) {
        lens = 2 * std::atan(std::tan(lens * ToRadians / 2) * widening) * ToDegrees;
    }
    return {Pose().Position(), Pose().Rotation(), lens, orthographicSize, nearPlane, farPlane, size.x, size.y};
}

View Camera::GetSeenView() const {
    View view = GetView();
    const Matrix place = Pose().Seen();
    view.position = place.origin;
    view.rotation = Quat::Look(place.forward, place.up);
    return view;
}

void Camera::Show(Stage& stage) { filming.emplace(stage); }

void Camera::Refresh() {
    using Ground = StageCamera::Ground;
    filming->view = GetSeenView();
    filming->ground = clear == ClearFlags::SkyBox  ? Ground::Sky
                      : clear == ClearFlags::Color ? Ground::Color
                                                   : Ground::Earlier;
    filming->color = background;
    filming->target = target;
    filming->isLazy = isLazy;
    filming->subject = subject;
    filming->subjectShare = subjectShare;
    filming->hollowLayers = hollowLayers.Bits();
    filming->slimLayers = slimLayers.Bits();
    filming->order = order;
    filming->layers = layers.Bits();
    filming->plain = plain;
    RefreshLater();  // whatever changes, the next picture shows it
}

}  // namespace engine
