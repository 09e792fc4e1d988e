#include "core/Manager.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"

namespace Vontra::Zan::Mission::Player {

/// Stands in for the player: eyes that walk through the street on the usual keys.
class WalkingCamera final : public Component {
    COMPONENT()

    float FIELD(walkSpeed, 4, "m/s");
    float FIELD(runSpeed, 9, "m/s");
    float FIELD(turnSpeed, 0.12f, "degrees a pixel");
    float FIELD(eyeHeight, 1.65f, "m");

    Input* input = nullptr;
    float heading = 0, pitch = 0;  // degrees

    void OnEnabled() override {
        input = &GetWorld().Get<Input>();
        input->SetMouseCaptured(true);
        heading = Pose().Rotation().EulerAngles().y;
    }
    void OnDisabled() override { input->SetMouseCaptured(false); }

    void OnFrame() override {
        if (GetTime().Scale() == 0) return;
        const Vec2 turn = input->MouseMovement() * turnSpeed;
        heading += turn.x;
        pitch = Clamp(pitch - turn.y, -80.0f, 80.0f);
        Pose().SetRotation(Quat::Euler(pitch, heading, 0));
        Walk(GetTime().Delta());
    }

    void Walk(float delta) {
        const auto axis = [this](Key less, Key more) {
            return static_cast<float>(input->IsHeld(more)) - static_cast<float>(input->IsHeld(less));
        };
        const Vec2 stick = Vec2(axis(Key::A, Key::D), axis(Key::S, Key::W)) + input->Stick(PadStick::Left);
        if (stick.SquaredLength() == 0) return;
        const float speed = input->IsHeld(Key::LeftShift) ? runSpeed : walkSpeed;
        const Vec3 way = Quat::Euler(0, heading, 0) * Vec3(stick.x, 0, stick.y).Normalized() * (speed * delta);
        const Vec3 feet = Pose().Position() - Vec3(0, eyeHeight, 0);
        const NavMesh* const ground = GetWorld().Get<Navigation>().Mesh();
        Pose().SetPosition((ground ? ground->Step(feet, feet + way) : feet + way) + Vec3(0, eyeHeight, 0));
    }
};

}  // namespace Vontra::Zan::Mission::Player
