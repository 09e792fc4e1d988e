#pragma once

#include <cmath>

#include "combat/camera/CameraArm.h"
#include "combat/camera/SimpleCameraInterpolation.h"
#include "combat/camera/behaviour/CameraBehaviour.h"
#include "engine/math/Curve.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Turned by the player, and held behind its target by an arm.
class InputCamera : public CameraBehaviour {
public:
    void OnActivate(Object*) override {
        LookAlong(dummy->GetPosture().rotation);
        arm.Reset();
        autoRotationSpeed = 0;
    }
    std::optional<Vec3> GetPivot() const override { return arm.Pivot(); }

protected:
    static constexpr float InputThreshold = 1e-4f;

    static bool HasInput(const CameraLook& look) {
        return Max(std::fabs(look.input.x), std::fabs(look.input.y)) > InputThreshold || look.turn != Vec2();
    }

    // How fast it turns, by the size of the input. The usual ones are straight, and turn up and down as fast as round:
    // the manager makes 2.15 of an input of 1 up. They go on to the largest input that there is, at twice the
    // sensitivity.
    Curve FIELD(xSpeed, Curve::Linear({{0, 0}, {4.3f, 251.3f}}), "radians/s");  ///< up and down
    Curve FIELD(ySpeed, Curve::Linear({{0, 0}, {2, 251.3f}}), "radians/s");     ///< round
    float FIELD(speedMultiplier, 1);
    // How far it looks down and up.
    float FIELD(yLimitMax, 65, "degrees", {-90, 90});
    float FIELD(yLimitMin, -50, "degrees", {-90, 90});

    /// The turn that the player wants in this step: x down, y to the right, in degrees.
    Vec2 TurnOf(const CameraLook& look, float deltaTime) const {
        const auto by = [&](const Curve& speed, float input) {
            return std::copysign(speed.Evaluate(std::fabs(input)), input) * speedMultiplier * deltaTime * ToDegrees;
        };
        return look.turn + Vec2(by(xSpeed, look.input.y), -by(ySpeed, look.input.x));
    }
    void TurnByInput(const CameraLook& look, float deltaTime) {
        const Vec2 turn = TurnOf(look, deltaTime);
        pitch = Clamp(pitch + turn.x, yLimitMin, yLimitMax);
        yaw = WrapAngle(yaw + turn.y);
    }

    Quat Rotation() const { return Quat::Euler(pitch, yaw, 0); }
    void LookAlong(Quat rotation) {
        const Vec3 angles = rotation.EulerAngles();
        pitch = DeltaAngle(0, angles.x);
        yaw = angles.y;
    }
    /// Turns by itself, the slower the less is left. Its speed changes gently, or the view would be whipped round.
    void TurnTo(Vec3 direction, float rate, float deltaTime) {
        const float rest = Angle(Rotation() * Vec3::Forward(), direction);
        const float wanted = Min(rest * rate, FastestAutoRotation);
        const float change = wanted > autoRotationSpeed ? AutoRotationGain : AutoRotationLoss;
        autoRotationSpeed = MoveTowards(autoRotationSpeed, wanted, change * deltaTime);
        TurnOn(direction, deltaTime);
    }
    /// It runs out as gently, unless the player takes over.
    void RestFromTurning(const CameraLook& look, float deltaTime) {
        autoRotationSpeed = HasInput(look) ? 0 : Max(0, autoRotationSpeed - AutoRotationGain * deltaTime);
        if (autoRotationSpeed > 0) TurnOn(autoRotationGoal, deltaTime);
    }

    /// Stands there and looks as it has turned.
    CameraPosture HoldBehind(Vec3 body, Vec3 pivot, float distance, float right, float deltaTime) {
        const CameraPosture posture{arm.Reach(*dummy, {body, pivot, Rotation(), distance, right}, deltaTime),
                                    Rotation()};
        dummy->SetPosture(posture);
        return posture;
    }

    /// What it shows on its way there from another target.
    CameraPosture ComeFrom(const CameraPosture& currentPosture, const CameraPosture& wanted, float deltaTime) {
        CameraPosture posture = interpolationer.Interpolate(currentPosture, wanted, deltaTime);
        if (!interpolationer.IsInterpolationFinish()) posture.position = arm.NearestTo(posture.position, *dummy);
        return posture;
    }
    SimpleCameraInterpolation interpolationer;

    float pitch = 0, yaw = 0;  // degrees

private:
    static constexpr float FastestAutoRotation = 150;                       // degrees/s
    static constexpr float AutoRotationGain = 300, AutoRotationLoss = 800;  // degrees/s²

    void TurnOn(Vec3 direction, float deltaTime) {
        autoRotationGoal = direction;
        const float rest = Angle(Rotation() * Vec3::Forward(), direction);
        if (rest > 0)
            LookAlong(Slerp(Rotation(), Quat::Look(direction), Clamp01(autoRotationSpeed * deltaTime / rest)));
    }

    CameraArm arm;
    float autoRotationSpeed = 0;  // degrees/s
    Vec3 autoRotationGoal;        // a direction
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
