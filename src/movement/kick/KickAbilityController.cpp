#include <stdexcept>

#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "movement/ability/BaseAbility.h"
#include "services/achievements/IAchievementManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Ability::Kick {

namespace {

/// For one kind of entity.
struct KickParametrs {
    EntityType FIELD(TargetType);
    float FIELD(Damage);
    float FIELD(Force, 0, "N·s");
};

/// Between two kicks he needs a moment, whichever kicks they are.
struct KickRest final : System {
    float readyTime = 0;  // s

    static KickRest& Of(World& world) {
        KickRest* const known = world.Find<KickRest>();
        return known ? *known : world.AddSystem<KickRest>();
    }
};

enum class KickState { Waiting, FindClosestTarget, RotateToTarget, KickAnim, ApplyKick };

}  // namespace

struct KickAbilityParametrs final : BaseAbilityParametrs {
    RECORD()
    LayerMask FIELD(layerMaskForKick);
    float FIELD(cooldown, 1.6f, "s");
    std::vector<KickParametrs> FIELD(kickParametrs);
    std::string FIELD(hitEffect, "None", "VisualEffect");
    std::string FIELD(hitSound, "None", "SoundTypes");
};

/// Kicks what is in front of him: it takes harm, and flies.
class KickAbilityController final : public BaseAbility {
    RECORD()

    static constexpr const char* KickAnimation = "ForceKick";         // trigger and state
    static constexpr float RotateToTargetTime = 0.1f;                 // s
    static constexpr float AnimationWaitProcent = 0.26f;              // then his foot is out
    static constexpr float WaitAnimTime = 0.5f;                       // s
    static constexpr float KickLength = 1.6f, KickCastRadius = 0.2f;  // m
    static constexpr float GlobalCoolDown = 1.6f;                     // s

    Inject<IUniversalDialer> universalDialer;
    Inject<ICameraManager> cameraManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<Physics> physics;
    Inject<World> world;

    const KickAbilityParametrs* parametrs = nullptr;
    bool kickInput = false;
    KickState currentState = KickState::Waiting;
    float kickStartTime = 0, nextKickReadyTime = 0;  // s
    Vec3 targetToRotate;
    SimpleDirectedVFXParameters hitVFXParams;

    struct Target {
        int id = -1;
        Vec3 point;
    };

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        parametrs = dynamic_cast<const KickAbilityParametrs*>(abilityParametrs);
        if (parametrs) hitVFXParams.EffectType = parametrs->hitEffect;
    }
    void Deactivate(bool) override {
        kickInput = false;
        currentState = KickState::Waiting;
    }
    void SetInput(float value) override { kickInput = value >= 1; }
    bool IsCanUseAbility() const override {
        const bool isRested = Now() >= nextKickReadyTime && Now() >= KickRest::Of(*world).readyTime;
        return parametrs && currentState == KickState::Waiting && isRested &&
               currentActorProcessor->GetCurrentActor()->IsOnGround() &&
               playerManager->IsEnoughStaminaForAction(StaminaActionType::Kick);
    }

    void ProcessUpdate() override {
        switch (currentState) {
            case KickState::Waiting:
                if (kickInput && IsCanUseAbility()) Begin();
                break;
            case KickState::FindClosestTarget:
                FindClosestTarget();
                break;
            case KickState::RotateToTarget:
                RotateToTarget();
                break;
            case KickState::KickAnim:
                WaitForFoot();
                break;
            case KickState::ApplyKick:
                currentState = KickState::Waiting;
                ApplyKick();
        }
    }
    void Begin() {
        kickStartTime = Now();
        nextKickReadyTime = kickStartTime + parametrs->cooldown;
        KickRest::Of(*world).readyTime = kickStartTime + GlobalCoolDown;
        currentState = KickState::FindClosestTarget;
    }
    void Raise() {
        Presenter().GetAnimator().SetTrigger(KickAnimation);
        currentState = KickState::KickAnim;
    }

    Vec3 KneeHeight() const { return PlayersPose().Position() + Vec3(0, KickCastRadius, 0); }
    /// The nearest one that way.
    Target Sweep(Vec3 direction) const {
        const Vec3 from = KneeHeight(), head = Presenter().GetBodyPart(HumanBone::Head)->Pose().Position();
        const Queries::Filter filter(parametrs->layerMaskForKick, Triggers::Ignored);
        Target nearest;
        for (const Queries::Hit& hit : physics->CastAll(Capsule{from, head, KickCastRadius}, direction, KickLength,
                                                        filter.Except(Presenter().GetTransform()), 10)) {
            const int id = EntityIdOf(*hit.collider);
            if (id == -1) continue;
            if (nearest.id != -1 && Distance(from, hit.point) >= Distance(from, nearest.point)) continue;
            nearest = {id, hit.point};
        }
        return nearest;
    }
    void FindClosestTarget() {
        constexpr float Sight = 10;  // m
        const CameraRayResult focus = cameraManager->GetCameraFocus(Sight);
        const Vec3 way = focus.GotObject ? focus.Point - KneeHeight() : cameraManager->GetGameCameraForward();
        const Target target = Sweep(way.Flat().Normalized());
        if (target.id == -1) return Raise();
        targetToRotate = target.point;
        currentState = KickState::RotateToTarget;
    }
    void RotateToTarget() {
        const float share = Clamp01((Now() - kickStartTime) / RotateToTargetTime);
        if (share >= 1) return Raise();
        const Vec3 way = (targetToRotate - PlayersPose().Position()).Flat().Normalized();
        PlayersPose().SetForward(Lerp(PlayersPose().Forward(), way, share));
    }
    void WaitForFoot() {
        Animator& animator = Presenter().GetAnimator();
        const AnimatorStateInfo state = animator.State();
        if (state.tag != KickAnimation) {
            if (Now() - kickStartTime >= WaitAnimTime) animator.SetTrigger(KickAnimation);
        } else if (state.time >= AnimationWaitProcent) {
            animator.ResetTrigger(KickAnimation);
            currentState = KickState::ApplyKick;
        }
    }
    void ApplyKick() {
        achievementManager->SendEvent(AchievementType::UseKickAbility, 1);
        playerManager->ConfirmStaminaAction(StaminaActionType::Kick);
        gameplayTrackingManager->TrackEvent(TrackingId::Kick, 1);
        soundManager->Play("Attack/Melee", playerManager->GetPlayerPosition());
        const Vec3 way = PlayersPose().Forward().Flat().Normalized();
        const Target target = Sweep(way);
        if (target.id == -1) return;
        auto& holder = universalDialer->Dial<IKickableManager>(target.id);
        const KickParametrs* const kick = FindFor(holder.GetTargetType(), parametrs->kickParametrs);
        if (!kick) {
            throw std::runtime_error("Not found kick parameters for type: '" + ToText(holder.GetTargetType()) + "'.");
        }
        hitVFXParams.Set(target.point, way);
        vfxManager->PlayEffect(hitVFXParams);
        soundManager->Play(parametrs->hitSound, target.point);
        holder.Kick(target.id, kick->Damage, kick->Force, target.point, way);
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Kick
