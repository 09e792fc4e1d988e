#include <memory>

#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/humanoid/ImpactTest.h"
#include "player/humanoid/Steering.h"
#include "player/presenters/PlayerModelHelper.h"
#include "player/presenters/RagdollPlayerPresenter.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "player/ragdoll/PlayerRagdollController.h"
#include "services/sound/ISoundManager.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::Zan::Mission::Actor::RagdollActor {

class RagdollPlayerActor final : public BasePlayerActor, public virtual IRagdollPlayerActor {
    COMPONENT()

    static constexpr ForceCheckParametrs KnockDown{3, 2};

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ISoundManager> soundManager;
    Inject<ICameraManager> cameraManager;
    Inject<IInputManager> inputManager;
    Inject<IDefaultView> defaultView;

    std::unique_ptr<PlayerRagdollController> ragdollController;  // one for each fall
    IPlayerActor* nextActor = nullptr;                           // once he stands; null: on foot
    Ref<PlayerModelHelper> modelHelper;
    HitDisplay hitDisplay;
    Vec2 keyInput;
    double lastForceTime = -1e9, lastCollisionDamageTime = -1e9;  // s
    double lastFall = 0;                                          // s, or when he last began to roll

    Object& Bone(HumanBone bone) const { return *modelHelper->GetBoneTransform(bone); }
    Transform& Hips() const { return Bone(HumanBone::Hips).Pose(); }
    Body& BodyOf(HumanBone bone) const { return *FindComponent<Body>(Bone(bone)); }

    void Play() override {
        auto& presenter = playerManager->ChangePlayerPresenter<RagdollPlayerPresenter>();
        playerPresenter = &presenter;
        cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName, ThirdPersonConfigType::Ragdoll);
        cameraManager->SetFollowTarget(&presenter.GetCameraTarget(), false);
        modelHelper = &presenter.GetModelHelper();
        ragdollController = std::make_unique<PlayerRagdollController>(
            *this, presenter.GetAnimator(), presenter.GetTransform(), *modelHelper, presenter.GetCameraTarget(),
            playerManager->GetGroundedLayerMask());
        subscriptions.Subscribe(*inputManager, InputType::HorizontalMove, On<&RagdollPlayerActor::OnHorizontal>(this),
                                LastInput::Told);
        subscriptions.Subscribe(*inputManager, InputType::VerticalMove, On<&RagdollPlayerActor::OnVertical>(this),
                                LastInput::Told);
        if (playerManager->IsAlive()) {
            defaultView->Open();
            defaultView->ChangeRightContollPanel(RightControllPanelType::Ragdoll);
        }
        nextActor = nullptr;
        lastFall = GetTime().Now();
        BecomeCurrent();
    }
    void Play(IPlayerActor& actorAfterStandUp, Vec3 velocity) override {
        constexpr float RagdollImpulseMultiplier = 4;
        Play();
        nextActor = &actorAfterStandUp;
        Body& hips = BodyOf(HumanBone::Hips);
        hips.AddForce(velocity * (hips.Mass() * RagdollImpulseMultiplier), ForceMode::Impulse);
    }
    void Stop() {
        if (!EndMode()) return;
        ragdollController.reset();
        modelHelper = {};
    }

    void OnHorizontal(float value) { keyInput.x = WithDeadZone(value); }
    void OnVertical(float value) { keyInput.y = WithDeadZone(value); }

    void ProcessUpdate() override { ragdollController->ProcessUpdate(); }
    void ProcessFixedUpdate() override {
        Roll();
        ragdollController->ProcessFixedUpdate();
    }
    void ProcessLateUpdate() override { ragdollController->ProcessLateUpdate(); }

    /// The stick turns him over, and makes him jerk. Then he lies still, or he would never get up while it is held.
    void Roll() {
        constexpr float MovementForceMultiplier = 5;     // m/s
        constexpr float MovementTorqueMultiplier = 200;  // radians/s²
        constexpr float FastestRoll = 10;                // radians/s; beyond it his joints tear him about
        constexpr double MovementForceTimeout = 1;       // s
        constexpr float Falls = 3;                       // m/s
        constexpr double RollsOn = 1.5;                  // s
        const double now = GetTime().Now();
        if (GetPlayerVelocity().y < -Falls) lastFall = now;
        if (now - lastFall > RollsOn) return;
        const Vec3 up = Hips().Up();
        if (keyInput.x != 0) {
            const Vec3 turn = up * -keyInput.x;
            ForEachBody([&](Body& body) {
                if (Dot(body.AngularVelocity(), turn) > FastestRoll) return;
                body.AddTorque(turn * MovementTorqueMultiplier, ForceMode::Acceleration);
            });
        }
        if (keyInput.y == 0 || now - lastForceTime < MovementForceTimeout) return;
        lastForceTime = now;
        for (const HumanBone bone : {HumanBone::Hips, HumanBone::Chest}) {
            BodyOf(bone).AddForce(up * (keyInput.y * MovementForceMultiplier), ForceMode::VelocityChange);
        }
    }
    template <class Use>
    void ForEachBody(Use use) const {
        for (Body* const body : modelHelper->Rigidbodies()) use(*body);
    }

    bool IsRagdollCanWakeUp() const override { return playerManager->IsAlive(); }
    void RagdollEndStandUp() override {
        IPlayerActor* const next = nextActor;
        Stop();
        if (next) {
            next->Play();
        } else {
            defaultPlayerActor->Play(true);
        }
    }
    void RagdollFailWakeupAttempt() override {
        constexpr float HardWakeupAttemptForceMultiplier = 6;  // m/s
        constexpr float DamageForHardWakeupAttempt = 15;
        if (keyInput != Vec2()) {
            lastFall = GetTime().Now();  // he rolls out from under it
            return;
        }
        const Vec3 up = Hips().Up();
        ForEachBody(
            [&](Body& body) { body.AddForce(up * HardWakeupAttemptForceMultiplier, ForceMode::VelocityChange); });
        HurtHimself(DamageForHardWakeupAttempt, up);
    }
    void HurtHimself(float damage, Vec3 direction) {
        playerManager->Hit(playerManager->GetPlayerID(), -1, damage, DamageType::Simple, GetPlayerPosition(), direction,
                           BodyPartType::Body);
    }

    void OnPlayerCollisionEnter(int, int, const Collision& collision) override {
        if (collision.otherBody && IsEnoughForceForRagdoll(collision, Hips().Forward(), KnockDown).knocksDown) {
            ragdollController->SetStandUpState(false);
            soundManager->Play("Hit/Melee/Body", Hips().Position());
        }
        constexpr float MinVelocityToDamanageLanding = 9;       // m/s
        constexpr float LandingDamagePercentForSpeed = 0.025f;  // of his health, for each m/s
        constexpr double CollisionDamageCooldown = 0.5;         // s
        const float speed = collision.relativeVelocity.y;
        const double now = GetTime().Now();
        const bool isLying = ragdollController->GetCurrentState() == RagdollState::Ragdoll;
        if (speed <= MinVelocityToDamanageLanding || !isLying) return;
        if (now - lastCollisionDamageTime <= CollisionDamageCooldown) return;
        lastCollisionDamageTime = now;
        HurtHimself(speed * LandingDamagePercentForSpeed * playerManager->GetPlayerMaxHP(), -Vec3::Up());
    }

    void PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        hitDisplay.Show(damageType, hitPos, hitDir);
    }
    void PlayerExplode(Vec3 direction, DamageType, float force, ForceMode forceMode) override {
        ragdollController->SetStandUpState(false);
        lastFall = GetTime().Now();
        const float lacking = forceMode == ForceMode::Impulse ? LackingShare(direction * force) : 1;
        const auto bodies = static_cast<float>(modelHelper->Rigidbodies().size());
        ForEachBody([&](Body& body) { body.AddForce(direction * (force * lacking / bodies), forceMode); });
    }
    /// Of an impulse, in N s: he flies no farther by several blasts at once than by the strongest of them.
    float LackingShare(Vec3 impulse) const {
        if (impulse == Vec3()) return 0;
        Vec3 momentum;
        ForEachBody([&](const Body& body) { momentum += body.Velocity() * body.Mass(); });
        return 1 - Clamp01(Dot(momentum, impulse) / impulse.SquaredLength());
    }
    void PlayerDie() override { ragdollController->SetStandUpState(false); }
    void PlayerResurrect() override {
        Stop();
        defaultPlayerActor->Play();
    }
    void PlayerStepOnJumper(Vec3 force) override {
        constexpr float JumperTorque = 10;  // radians/s
        ForEachBody([&](Body& body) { body.SetVelocity(force); });
        BodyOf(HumanBone::Hips).AddTorque(Hips().Up() * -JumperTorque, ForceMode::VelocityChange);
    }

    Vec3 GetPlayerPosition() const override { return Hips().Position(); }
    Quat GetPlayerRotation() const override { return Hips().Rotation(); }
    Vec3 GetPlayerVelocity() const override { return BodyOf(HumanBone::Hips).Velocity(); }
    Object* GetNPCTargetTransform() const override { return &Bone(HumanBone::Hips); }
    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsOnGround() const override { return GetPlayerVelocity().y < 0.1f; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return false; }
    bool IsCanTeleportPlayer(Vec3, Quat, bool isForceTeleport) const override { return isForceTeleport && modelHelper; }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        if (!IsCanTeleportPlayer(pos, rot, isForceTeleport)) return false;
        playerPresenter->GetTransform().Pose().SetPose(pos, rot);
        Hips().SetPose(pos, rot);
        return true;
    }
};

}  // namespace Vontra::Zan::Mission::Actor::RagdollActor
