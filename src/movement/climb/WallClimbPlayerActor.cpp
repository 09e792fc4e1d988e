#include <cmath>
#include <stdexcept>

#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/climb/WallClimbAbilityParametrs.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::WallClimb {

class WallClimbPlayerActor final : public MovingPlayerActor, public virtual IWallClimbPlayerActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);

    Inject<IDefaultPlayerActor> defaultPlayerActor;

    const WallClimbAbilityParametrs* parametrs = nullptr;
    bool onSprint = false;
    float distanceToWall = 0;  // m
    Vec3 wallNormal;
    float sinceGrip = 0;               // m that he has climbed since he last took hold
    bool changingSideProcess = false;  // he goes round a corner ...
    float changingSideDirection = 1;   // ... to the right, or with -1 to the left
    CollisionDetection oldCollisionDetectionMode{};

    void Play() override {
        LogError(
            "Нельзя использовать данный метод на WallClimbPlayerActor, используйте "
            "Play(WallClimbAbilityParametrs)");
        throw std::logic_error("to climb he needs to know how");
    }
    void Play(const WallClimbAbilityParametrs& newParametrs) override {
        parametrs = &newParametrs;
        changingSideProcess = false;
        distanceToWall = parametrs->ClimbDistance;
        wallNormal = {};
        playerPresenter = &playerManager->GetCurrentPlayerPresenter();
        OwnBody().SetGravity(false);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        oldCollisionDetectionMode = OwnBody().Detection();
        OwnBody().SetDetection(CollisionDetection::Continuous);
        playerPresenter->SetAnimatorController(animatorController);
        playerPresenter->GetAnimator().rootMotion = false;
        playerPresenter->ShowWeapon(false);  // he needs both hands
        ObeyStick();
        Obey(InputType::Sprint, On<&WallClimbPlayerActor::OnSprint>(this), LastInput::Told);
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        OwnBody().SetDetection(oldCollisionDetectionMode);
        playerPresenter->ShowWeapon(true);
    }
    void StopClimbing() override {
        Stop();
        defaultPlayerActor->Play(true);
    }
    void OnSprint(float value) { onSprint = value == 1; }

    void WallInfo(Vec3 normal, float distance) override {
        wallNormal = normal;
        distanceToWall = distance;
    }
    void JumpOnRoof() override { OwnBody().SetVelocity(BodyPose().Up() * parametrs->JumpVelocity); }

    void ProcessFixedUpdate() override {
        if (wallNormal != Vec3()) Turn();
        Move();
    }
    void Turn() {
        constexpr float AngleMagnitudeThresholdLow = 15, AngleMagnitudeThresholdUp = 345;  // degrees
        const Quat rotation = BodyPose().Rotation();
        const Quat target = Quat::FromTo(-BodyPose().Forward(), wallNormal) * rotation;
        const float turn = std::abs(rotation.EulerAngles().y - target.EulerAngles().y);
        const bool isAtCorner = turn > AngleMagnitudeThresholdLow && turn < AngleMagnitudeThresholdUp;
        if (isAtCorner && !changingSideProcess) changingSideDirection = keyInput.x > 0 ? 1 : -1;
        changingSideProcess = isAtCorner;
        BodyPose().SetRotation(Slerp(rotation, target, Time::Step * parametrs->RotateSpeed));
    }
    void Move() {
        float vertical = keyInput.y, side = changingSideProcess ? changingSideDirection : keyInput.x;
        float verticalSpeed = parametrs->VerticalSpeed;
        if (onSprint) {
            vertical = 1;
            side = 0;
            verticalSpeed = parametrs->SprintVerticalSpeed;
            playerManager->ConfirmStaminaAction(StaminaActionType::Sprint);
        }
        const Vec3 up = BodyPose().Up();
        const Vec3 climbingAxis = Vec3(up.x, up.y, 0).Normalized();
        OwnBody().SetVelocity(
            BodyPose().Forward() * ((distanceToWall - parametrs->ClimbDistance) * parametrs->HorizontalSpeed) +
            climbingAxis * (vertical * verticalSpeed) + BodyPose().Right() * (side * parametrs->HorizontalSpeed));
        MakeNoise(Max(std::abs(vertical) * verticalSpeed, std::abs(side) * parametrs->HorizontalSpeed));
        Animator& animator = playerPresenter->GetAnimator();
        animator.SetFloat("Forward", onSprint ? 2 : vertical);
        animator.SetFloat("Side", side);
    }

    void MakeNoise(float speed) {
        constexpr float Reach = 0.75f;  // m
        sinceGrip += speed * Time::Step;
        if (sinceGrip < Reach) return;
        sinceGrip = 0;
        soundManager->Play("Power/Climb", GetPlayerPosition());
    }

    void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        FallWhenHit(ownerID, otherID, collision);
    }

    void PlayerStepOnJumper(Vec3) override {}
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        StopClimbing();
        return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
    }
};

}  // namespace Vontra::Zan::Mission::Ability::WallClimb
