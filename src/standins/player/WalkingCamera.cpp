#include "core/Manager.h"
#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"

namespace Vontra::Zan::Mission::Player {

/// Stands in for the player: eyes that walk through the street as the controls say.
class WalkingCamera final : public Component {
    COMPONENT()

    float FIELD(walkSpeed, 4, "m/s");
    float FIELD(runSpeed, 9, "m/s");
    float FIELD(turnSpeed, 0.12f, "degrees a pixel");
    float FIELD(eyeHeight, 1.65f, "m");

    const Input* input = nullptr;
    const Bindings* controls = nullptr;
    float heading = 0, pitch = 0;  // degrees

    void OnEnabled() override {
        input = &GetWorld().Get<Input>();
        controls = &GetWorld().Get<Widgets>().GetBindings();
        heading = Pose().Rotation().EulerAngles().y;
    }

    void OnFrame() override {
        if (GetTime().Scale() == 0) return;
        const Vec2 turn = controls->Get("Look").Stroke(*input, GetTime().Delta()) * turnSpeed;
        heading += turn.x;
        pitch = Clamp(pitch - turn.y, -80.0f, 80.0f);
        Pose().SetRotation(Quat::Euler(pitch, heading, 0));
        Walk(GetTime().Delta());
    }

    void Walk(float delta) {
        const Vec2 stick = controls->Get("Move").Direction(*input);
        if (stick.SquaredLength() == 0) return;
        const float speed = controls->Get("Sprint").IsHeld(*input) ? runSpeed : walkSpeed;
        const Vec3 way = Quat::Euler(0, heading, 0) * Vec3(stick.x, 0, stick.y) * (speed * delta);
        const Vec3 feet = Pose().Position() - Vec3(0, eyeHeight, 0);
        const NavMesh* const ground = GetWorld().Get<Navigation>().Mesh();
        Pose().SetPosition((ground ? ground->Step(feet, feet + way) : feet + way) + Vec3(0, eyeHeight, 0));
    }
};

}  // namespace Vontra::Zan::Mission::Player
