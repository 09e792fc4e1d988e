#include "combat/explosion/IExplosionManager.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "movement/impactlanding/IImpactLandingPlayerActor.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"

namespace Vontra::Zan::Mission::Ability::ImpactLanding {

class ImpactLandingPlayerActor final : public MovingPlayerActor, public virtual IImpactLandingPlayerActor {
    COMPONENT()
    AnimatorController FIELD(animatorController);

    static constexpr float ImpactStartDistance = 7, GroundedDistance = 0.5f;  // m above the ground
    static constexpr float MaxStayGroundedTime = 0.3f;                        // s

    Inject<IDefaultPlayerActor> defaultActor;
    Inject<ISwimmingPlayerActor> swimmingActor;
    Inject<IExplosionManager> explosionManager;

    ExplosionType explosionType = ExplosionType::ImpactLanding;
    float distance = ImpactStartDistance;  // m to the ground
    float groundedTime = 0;                // s
    bool isGrounded = false;

    void SetExplosionType(ExplosionType exType) override { explosionType = exType; }

    void Play() override {
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        presenter.GetAnimator().rootMotion = false;
        distance = ImpactStartDistance;
        groundedTime = 0;
        isGrounded = false;
        BecomeCurrent();
    }
    void Stop() override { EndMode(); }

    void ProcessUpdate() override {
        Animator& animator = playerPresenter->GetAnimator();
        animator.SetFloat("ImpactDistance",
                          1 - (distance - GroundedDistance) / (ImpactStartDistance - GroundedDistance));
        animator.SetBool("Impact", isGrounded);
        if (!isGrounded) return;
        groundedTime += GetTime().Delta();
        if (groundedTime >= MaxStayGroundedTime) HandOverTo(*defaultActor);
    }
    void ProcessFixedUpdate() override {
        if (!isGrounded) FeelForGround();
        if (!IsStopped() && waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep()) HandOverTo(*swimmingActor);
    }
    void FeelForGround() {
        const Vec3 place = GetPlayerPosition();
        const auto ground =
            GetWorld().Get<Physics>().Raycast({place + Vec3(0, 0.1f, 0), -Vec3::Up()}, ImpactStartDistance,
                                              {playerManager->GetGroundedLayerMask(), Triggers::Ignored});
        const bool isCaught = OwnBody().Velocity().Length() < 0.1f;  // between two things, with nothing right below him
        if (!ground && !isCaught) return;
        if (ground) distance = ground->distance;
        isGrounded = isCaught || distance <= GroundedDistance;
        if (!isGrounded) return;
        constexpr Vec3 AboveGround(0, 0.5f, 0);  // m: in it, the ground would save everybody
        explosionManager->InitExplosion(playerManager->GetPlayerID(), explosionType, place + AboveGround,
                                        {playerPresenter->GetMainCollider()});
        OwnBody().SetVelocity({});
    }

    bool IsOnGround() const override { return isGrounded; }
    void PlayerStepOnJumper(Vec3) override {}
};

}  // namespace Vontra::Zan::Mission::Ability::ImpactLanding
