#include <optional>

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/parachute/IParachutePlayerActor.h"
#include "movement/parachute/ParachuteInfo.h"
#include "movement/parachute/ParachuteMovementController.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/MovingPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"

namespace Vontra::Zan::Mission::Actor::ParachuteActor {

class ParachutePlayerActor final : public MovingPlayerActor,
                                   public virtual IParachutePlayerActor,
                                   public virtual IPostResolved {
    COMPONENT()
    AnimatorController FIELD(animatorController);

    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IFreeFallPlayerActor> freeFallPlayerActor;
    Inject<ISwimmingPlayerActor> swimmingPlayerActor;

    std::optional<ParachuteMovementController> controller;
    const ParachuteInfo* parachuteInfo = nullptr;  // the one that carries him
    Ref<Animator> parachuteAnimator;               // of its model
    int ambientHash = ISoundManager::NoPlayback, engineHash = ISoundManager::NoPlayback;

    const TypeList* PostResolveDependency() const override { return Dependencies<IPlayerManager>(); }
    void PostResolved() override {
        controller.emplace(GetWorld().Get<Physics>(), playerManager->GetGroundedLayerMask());
    }

    void Play() override {
        parachuteInfo = WornParachute();
        if (!parachuteInfo) return freeFallPlayerActor->Play();
        auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter = &presenter;
        presenter.SetAnimatorController(animatorController);
        Animator& animator = presenter.GetAnimator();
        constexpr float JumpParamValue = -9;  // m/s
        animator.rootMotion = false;
        animator.SetTrigger("Reset");
        animator.SetBool("OnGround", false);
        animator.SetFloat("Jump", JumpParamValue);
        presenter.ShowWeapon(false);
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);  // a wall that he grazes doesn't spin him
        cameraManager->SetMode(CameraBehaviourNames::ParachuteCameraName, FreeFallConfigType::Default);
        FitCamera();
        ObeyStick();
        OpenCanopy();
        StartSounds();
        controller->Init(OwnBody(), parachuteInfo->rotationOffset, statsManager->GetStatValue(StatTypes::AbilityGlide));
        achievementManager->SendEvent(AchievementType::UseParachute, 1);
        BecomeCurrent();
    }
    void Stop() override {
        if (!EndMode()) return;
        if (parachuteInfo) {
            if (parachuteAnimator) parachuteAnimator->SetBool("IsOpen", false);
            soundManager->Play(parachuteInfo->soundConfig.OpenSoundID, BodyPose().Position());
        }
        playerPresenter->ShowWeapon(true);
        controller->DeInit();
        soundManager->Stop(ambientHash);
        soundManager->Stop(engineHash);
    }

    const ParachuteInfo* WornParachute() const {
        return dynamic_cast<const ParachuteInfo*>(slotsManager->GetClothInSlot(ClothesSlot::BackPack));
    }
    void OpenCanopy() {
        const Object* const back = playerPresenter->GetModelHelper().GetPlaceholder(ClothesSlot::BackPack);
        parachuteAnimator = back ? FindComponentBelow<Animator>(*back, Inactive::Included) : nullptr;
        if (!parachuteAnimator) return;
        parachuteAnimator->SetController(parachuteInfo->animatorController);
        parachuteAnimator->SetBool("IsOpen", true);
    }
    void StartSounds() {
        const ParachuteSoundConfig& sounds = parachuteInfo->soundConfig;
        const Object& body = playerPresenter->GetTransform();
        ambientHash = soundManager->Play(sounds.AmbientSound, body);
        engineHash = soundManager->Play(sounds.EngineSound, body);
        soundManager->Play(sounds.OpenSoundID, body);
    }
    /// Other clothes, perhaps without a parachute: then there is nothing left to close.
    void OnRedressFinished() override {
        parachuteInfo = WornParachute();
        if (parachuteInfo) return OpenCanopy();
        HandOverTo(*freeFallPlayerActor);
    }

    void ProcessFixedUpdate() override {
        controller->MoveProcess({keyInput.y, keyInput.x, LookDirection()});
        constexpr float AnimationDampTime = 0.2f;  // s
        Animator& animator = playerPresenter->GetAnimator();
        animator.SetFloat("Forward", keyInput.y, AnimationDampTime, Time::Step);
        animator.SetFloat("Side", keyInput.x, AnimationDampTime, Time::Step);
        if (controller->IsOnGround()) return HandOverTo(*defaultPlayerActor);
        if (waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep()) HandOverTo(*swimmingPlayerActor);
    }
    void OnPlayerCollisionEnter(int, int, const Collision& collision) override {
        constexpr float MinVelocityToRagdoll = 15;  // m/s
        const float speed = collision.relativeVelocity.Length();
        if (speed < MinVelocityToRagdoll) return;
        HurtHimself(2 * speed);
        GoLimp();
    }
    void PlayerStepOnJumper(Vec3 force) override {
        HandOverTo(*defaultPlayerActor);
        defaultPlayerActor->PlayerStepOnJumper(force);
    }
};

}  // namespace Vontra::Zan::Mission::Actor::ParachuteActor
