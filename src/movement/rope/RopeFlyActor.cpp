#include <stdexcept>

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "movement/rope/IRopeFlyActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/actors/PlayerActorUtils.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"

namespace Vontra::Zan::Mission::Ability::Rope {

class RopeFlyActor final : public MovingPlayerActor, public virtual IRopeFlyActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);
    Vec3 FIELD(playerCapsuleCenter, {0, 0.9f, 0}, "m");  ///< of him, from his feet: what flies to the target
    float FIELD(flySpeed, 15, "m/s");
    float FIELD(maxTimeWithoutProgress, 2, "s");
    float FIELD(stopDistance, 0.2f, "m");
    bool FIELD(stopOnCollision);  ///< also with what could give way

    Inject<IDefaultPlayerActor> defaultActor;

    Vec3 targetPoint, lastVelocity;
    Action<void()> onEndedAction;
    float smallestDist = 0;     // m
    float noProgressTimer = 0;  // s
    CollisionDetection oldCollisionDetectionMode{};

    void Play() override {
        LogError(
            "Нельзя использовать данный метод на RopeFlyActor, используйте Play(Vector3 target, Action "
            "endAction)");
        throw std::logic_error("a rope leads somewhere");
    }
    void Play(Vec3 target, Action<void()> endAction) override {
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        presenter.GetAnimator().rootMotion = false;
        targetPoint = target;
        smallestDist = Distance(playerManager->GetPlayerPosition(), target);
        noProgressTimer = 0;
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
        oldCollisionDetectionMode = OwnBody().Detection();
        OwnBody().SetDetection(CollisionDetection::Continuous);
        PlayerActorUtils::LieOnAir(presenter, true);
        cameraManager->SetMode(CameraBehaviourNames::RopeFlyCameraName, ThirdPersonConfigType::Default);
        cameraManager->SetFollowTarget(presenter.GetBodyPart(HumanBone::Hips), false);
        FitCamera();
        onEndedAction = std::move(endAction);
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        Rise();
        OwnBody().SetVelocity({});
        OwnBody().SetDetection(oldCollisionDetectionMode);
        PlayerActorUtils::LieOnAir(*playerPresenter, false);
        const Action<void()> ended = std::exchange(onEndedAction, {});
        ended();
    }
    void Rise() const { BodyPose().SetPosition(BodyPose().Position() + Vec3::Up()); }
    void EndFlight() {
        Stop();
        defaultActor->Play(true);
    }

    void ProcessFixedUpdate() override {
        const Vec3 way = targetPoint - (BodyPose().Position() + playerCapsuleCenter);
        const float distance = way.Length();
        lastVelocity = way.Normalized() * flySpeed;
        OwnBody().SetVelocity(lastVelocity);
        BodyPose().SetForward(way);
        if (distance <= stopDistance) return EndFlight();
        if (distance < smallestDist) {
            smallestDist = distance;
            noProgressTimer = 0;
        } else {
            noProgressTimer += Time::Step;
        }
        if (noProgressTimer >= maxTimeWithoutProgress) EndFlight();
    }

    void OnPlayerCollisionEnter(int, int otherID, const Collision& collision) override {
        constexpr float MinDotProdToCollide = -0.2f;
        float against = 1;
        for (const CollisionPoint& each : collision.points) {
            against = Min(against, Dot(each.normal, lastVelocity.Normalized()));
        }
        if (against >= MinDotProdToCollide) return;
        if (otherID == -1) {
            Rise();  // over the edge that he is at
        } else if (stopOnCollision) {
            BodyPose().SetPosition(BodyPose().Position() + collision.points.front().normal);
        } else {
            return;
        }
        EndFlight();
    }

    Vec3 GetPlayerVelocity() const override { return lastVelocity; }
    void PlayerStepOnJumper(Vec3) override {}
    bool TeleportPlayer(Vec3 pos, Quat rot, bool) override {
        Stop();
        const bool isThere = PlayerActorUtils::TeleportPlayer(playerPresenter.Get(), pos, rot);
        defaultActor->Play();
        return isThere;
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Rope
