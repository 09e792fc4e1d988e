#include "combat/camera/IGameCamera.h"
#include "core/container/SceneContext.h"
#include "engine/animation/Animator.h"
#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"

namespace Vontra::StandIns {

/// Stands in for the player: a man who goes where the camera looks, as the controls say.
class Stroller final : public Component {
    COMPONENT()

    float FIELD(turnSpeed, 540, "degrees/s");

    void OnStep() override {
        const Input& input = GetWorld().Get<Input>();
        const Bindings& controls = GetWorld().Get<Widgets>().GetBindings();
        const Vec2 stick = controls.Get("Move").Direction(input);
        float pace = 0;
        if (stick.Length() > 0.1f) {
            const Quat view = SceneContext::Instance(GetWorld()).GetBean<IGameCamera>().GetGameCameraRotation();
            const Quat heading = Quat::Euler(0, view.EulerAngles().y, 0) * Quat::Look({stick.x, 0, stick.y});
            Pose().SetRotation(RotateTowards(Pose().Rotation(), heading, turnSpeed * Time::Step));
            pace = controls.Get("Sprint").IsHeld(input) ? 1.2f : 1;
        }
        FindComponent<Animator>(Owner())->SetFloat("Forward", pace, 0.1f, Time::Step);
    }
};

}  // namespace Vontra::StandIns
