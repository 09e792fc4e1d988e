#include "combat/camera/ICameraManager.h"
#include "core/container/SceneContext.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/ModelView.h"

namespace Vontra::StandIns {

/// Stands in for the player: a man who goes where the camera looks, on the usual keys.
class Stroller final : public Component {
    COMPONENT()

    float FIELD(turnSpeed, 540, "degrees/s");

    void OnStarted() override {
        Material& look = FindComponent<ModelView>(Owner())->Properties();
        look.SetColor("_Color", Color(1, 1, 1));
        Cameras().SetTransparencyAffectedMaterials({look});
    }
    ICameraManager& Cameras() const { return SceneContext::Instance(GetWorld()).GetBean<ICameraManager>(); }

    void OnStep() override {
        const Input& input = GetWorld().Get<Input>();
        const auto axis = [&](Key less, Key more) {
            return static_cast<float>(input.IsHeld(more)) - static_cast<float>(input.IsHeld(less));
        };
        const Vec2 stick = Vec2(axis(Key::A, Key::D), axis(Key::S, Key::W)) + input.Stick(PadStick::Left);
        float pace = 0;
        if (stick.Length() > 0.1f) {
            const Quat view = Cameras().GetGameCameraRotation();
            const Quat heading = Quat::Euler(0, view.EulerAngles().y, 0) * Quat::Look({stick.x, 0, stick.y});
            Pose().SetRotation(RotateTowards(Pose().Rotation(), heading, turnSpeed * Time::Step));
            pace = input.IsHeld(Key::LeftShift) ? 1.2f : 1;
        }
        FindComponent<Animator>(Owner())->SetFloat("Forward", pace, 0.1f, Time::Step);
    }
};

}  // namespace Vontra::StandIns
