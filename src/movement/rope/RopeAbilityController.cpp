#include <stdexcept>

#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "movement/ability/BaseAbility.h"
#include "movement/rope/IRopeFlyActor.h"
#include "movement/rope/RopeAbilityParametrs.h"
#include "movement/rope/RopeVisualController.h"
#include "services/achievements/IAchievementManager.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::Ability::Rope {

namespace {

enum class ShootRopeState { Waiting, ShootRopeAnim, ApplyShootRope };

}  // namespace

/// Shoots a rope: what it meets comes to him, and where it meets a wall he flies there.
class RopeAbilityController final : public BaseAbility {
    RECORD()

    static constexpr const char* ShootRopeAnimation = "ShootRope";  // trigger and state
    static constexpr float WaitAnimTime = 0.5f;                     // s
    static constexpr float ShootRopeCooldown = 1.5f;                // s

    Inject<ICameraManager> cameraManager;
    Inject<IPoolManager> poolManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IAchievementManager> achievementManager;
    Inject<ISoundManager> soundManager;

    const RopeAbilityParametrs* parametrs = nullptr;
    Ref<RopeVisualController> rope;
    bool shootRopeInput = false;
    ShootRopeState currentState = ShootRopeState::Waiting;
    float shootRopeStartTime = -ShootRopeCooldown;  // s

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        parametrs = dynamic_cast<const RopeAbilityParametrs*>(abilityParametrs);
    }
    void Activate() override {
        if (parametrs) {
            rope = poolManager->GetFromPool<RopeVisualController>(parametrs->ropeVisualControllerPrefab);
            rope->Disable();
        }
    }
    void Deactivate(bool) override {
        if (rope) {
            rope->Disable();
            poolManager->ReturnToPool(rope.Get());
            rope = {};
        }
        shootRopeInput = false;
        SetInRopeState(false);
        currentState = ShootRopeState::Waiting;
    }
    void SetInput(float value) override { shootRopeInput = value >= 1; }

    void SetInRopeState(bool state) const {
        if (auto* const start = CurrentActorAs<IAvailableToRopeShootActor>()) start->SetInRopeState(state);
    }
    bool CanActorShoot() const {
        const auto* const start = CurrentActorAs<IAvailableToRopeShootActor>();
        return start && start->IsCanStartRopeShoot();
    }
    bool IsCanUseAbility() const override {
        return rope && Now() - shootRopeStartTime >= ShootRopeCooldown &&
               playerManager->IsEnoughStaminaForAction(StaminaActionType::Rope) && CanActorShoot();
    }

    void ProcessUpdate() override {
        Animator& animator = Presenter().GetAnimator();
        if (currentState == ShootRopeState::Waiting && shootRopeInput && IsCanUseAbility()) {
            animator.SetTrigger(ShootRopeAnimation);
            shootRopeStartTime = Now();
            currentState = ShootRopeState::ShootRopeAnim;
            SetInRopeState(true);
        } else if (currentState == ShootRopeState::ShootRopeAnim) {
            if (animator.State().tag == ShootRopeAnimation) {
                currentState = ShootRopeState::ApplyShootRope;
            } else if (Now() - shootRopeStartTime >= WaitAnimTime) {
                animator.ResetTrigger(ShootRopeAnimation);
                currentState = ShootRopeState::Waiting;
                SetInRopeState(false);
            }
        } else if (currentState == ShootRopeState::ApplyShootRope) {
            currentState = ShootRopeState::Waiting;
            Shoot();
        }
    }

    /// The muzzle of what he holds, or his hand.
    Object& Source() const {
        Object* const muzzle = Presenter().GetMuzzleTransform();
        return muzzle ? *muzzle : *Presenter().GetBodyPart(HumanBone::RightHand);
    }
    void Shoot() {
        Object& source = Source();
        const CameraRayResult focus = cameraManager->GetCameraFocus();
        const EntityType type = universalDialer->Dial<IRopeDraggableManager>(focus.HittedId).GetTargetType();
        const RopeParametrs* const reach = FindFor(type, parametrs->ropeParametrs);
        if (!reach) {
            SetInRopeState(false);
            throw std::runtime_error("Not found rope parameters for type: '" + ToText(type) + "'.");
        }
        achievementManager->SendEvent(AchievementType::UseRopeAbility, 1);
        soundManager->Play("Power/Rope", source);
        const bool isInReach = Distance(source.Pose().Position(), focus.Point) <= reach->maxRopeDistance;
        if (!focus.GotObject || !focus.ObjectCollider || !isInReach) return Miss(source, reach->maxRopeDistance);
        TurnTo(focus.Point);
        playerManager->ConfirmStaminaAction(StaminaActionType::Rope);
        Object& target = focus.ObjectCollider->Owner().Root();
        const Vec3 offset = focus.Point - target.Pose().Position();
        if (focus.HittedId == CameraRayResult::Nobody) {
            rope->ShootRopeFly(source, target, offset, [this, focus] { FlyTo(focus.Point, focus.Normal); });
        } else {
            const Vec3 way = (source.Pose().Position() - focus.Point).Normalized();
            rope->ShootRopeDrag(source, target, offset,
                                [this, id = focus.HittedId, way, force = reach->force] { Pull(id, way, force); });
        }
    }
    void Miss(Object& source, float length) {
        const Vec3 point = cameraManager->GetShootRay().At(length);
        TurnTo(point);
        rope->ShootRopeFailed(source, point);
        SetInRopeState(false);
    }
    void TurnTo(Vec3 point) const { PlayersPose().SetForward((point - PlayersPose().Position()).Flat()); }

    void Pull(int id, Vec3 direction, float force) {
        rope->SetTarget(universalDialer->Dial<IRopeDraggableManager>(id).Drag(id, direction, force));
        SetInRopeState(false);
    }
    void FlyTo(Vec3 point, Vec3 normal) {
        constexpr float Ceiling = 0.5f;  // dot product
        if (CanActorShoot() && Dot(normal, -Vec3::Up()) <= Ceiling) {
            const auto letGo = [line = rope] {
                if (line) line->Disable();
            };
            return CurrentActorAs<IAvailableToRopeShootActor>()->StartRopeShoot(point, letGo);
        }
        rope->Disable();
        SetInRopeState(false);
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Rope
