#include "combat/camera/ICameraManager.h"
#include "combat/shoot/ShootUtils.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "movement/ability/BaseAbility.h"
#include "movement/drone/DronePresenter.h"
#include "npc/shoot/INPCShootManager.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "player/input/IInputManager.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::Ability::Drone {

struct DroneAbilityParametrs final : BaseAbilityParametrs {
    RECORD()
    std::string FIELD(WeaponName, "Weapon/Vehicle/GravokMiniGun", "Weapon");
    Template FIELD(DronePresenter);
    std::vector<Vec3> FIELD(FollowOffsets, {{0, 2, 0}},
                            "m");       ///< to the player's right, up, ahead; it shoots from the first
    Vec3 FIELD(CameraOffset, {}, "m");  ///< the same of the camera: where it leaves to
    float FIELD(MoveSpeed, 8, "m/s", {0, 100});
    float FIELD(RotateSpeed, 6, "1/s", {0, 50});
    float FIELD(ChangePositionPeriod, 5, "s", {0.1, 1000});  ///< give or take a fifth, like the next one
    float FIELD(FlipPeriod, 12, "s", {0.1, 1000});
    float FIELD(AppearanceDelay, 1, "s");
    float FIELD(DisappearanceDelay, 1.5f, "s");
    float FIELD(ShootAnimationLength, 0.2f, "s", {0.01, 10});
    float FIELD(ShootStateTime, 2, "s");
};

/// It flies beside the player, and shoots where he does.
class DroneAbilityController final : public BaseAbility {
    RECORD()

    static constexpr float MaxRayLength = 100;  // m

    Inject<IPoolManager> poolManager;
    Inject<ICameraManager> cameraManager;
    Inject<IInputManager> inputManager;
    Inject<NPC::INPCShootManager> npcShootManager;
    Inject<IShootParametrs> shootParametrs;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISoundManager> soundManager;
    Inject<Physics> physics;
    Inject<Random> random;

    const DroneAbilityParametrs* parametrs = nullptr;
    Ref<DronePresenter> drone;
    NPC::NPCWeaponConfig weaponConfig;
    Vec3 followOffset;          // m, of whom it follows:
    bool followPlayer = false;  // the player, or the camera
    bool isHere = false;        // it has come, and not yet gone
    bool isComing = false, isLeaving = false;
    bool shooting = false, shootInput = false;
    float changePositionTimer = 0, flipTimer = 0, shootStateTimer = 0;  // s that are left
    float appearanceTimer = 0, disappearanceTimer = 0;                  // s that have passed
    int soundID = ISoundManager::NoPlayback;

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        parametrs = &dynamic_cast<const DroneAbilityParametrs&>(*abilityParametrs);
        playerManager->AddListener<PlayerTeleportedEvent>(On<&DroneAbilityController::OnTeleport>(this));
        inputManager->SubscribeToInputEvent(InputType::Shoot, On<&DroneAbilityController::OnShoot>(this));
    }
    void OnShoot(float value) { shootInput = value > 0; }
    void OnTeleport(const PlayerEventParametrs& teleport) {
        if (drone) drone->Pose().SetPosition(teleport.TeleportParametrs.NewPosition + followOffset);
    }

    void Activate() override {
        if (!drone) {
            drone = poolManager->GetFromPool<DronePresenter>(parametrs->DronePresenter);
            drone->Owner().SetActive(false);  // until it is there
        }
        const auto& weapon = databaseManager->GetInfo<WeaponInfo>(parametrs->WeaponName);
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(&weapon);
        const bool shoots = weapon.weaponType == WeaponType::Range || weapon.weaponType == WeaponType::Projectile;
        drone->SetShootAnimationSpeed(shoots && gun ? gun->Range().fireRate : 1, parametrs->ShootAnimationLength);
        weaponConfig = NPC::NPCWeaponConfig(&weapon);
        changePositionTimer = Scatter(parametrs->ChangePositionPeriod);
        flipTimer = Scatter(parametrs->FlipPeriod);
        isHere = false;
        isComing = true;
        isLeaving = false;
    }
    void Deactivate(bool completely) override {
        followPlayer = shooting = isComing = false;
        isLeaving = true;
        appearanceTimer = disappearanceTimer = 0;
        ChooseFollow();
        if (!completely) return;
        Vanish();
        inputManager->UnsubscribeFromInputEvent(InputType::Shoot, On<&DroneAbilityController::OnShoot>(this));
        playerManager->RemoveListener<PlayerTeleportedEvent>(On<&DroneAbilityController::OnTeleport>(this));
    }
    void Vanish() {
        isLeaving = isHere = false;
        soundManager->Stop(std::exchange(soundID, ISoundManager::NoPlayback));
        if (drone) poolManager->ReturnToPool(drone.Get());
        drone = {};
    }

    float Scatter(float period) const { return period + random->Range(-period / 5, period / 5); }
    void ChooseFollow() {
        const std::vector<Vec3>& offsets = parametrs->FollowOffsets;
        const int count = static_cast<int>(offsets.size());
        followOffset = !followPlayer ? parametrs->CameraOffset : offsets.at(shooting ? 0 : random->Range(0, count));
    }

    void ProcessUpdate() override {
        const float delta = time->Delta();
        if (isHere) {
            ProcessShooting(delta);
            if (!shooting) Idle(delta);
        } else if (isComing) {
            appearanceTimer += delta;
            if (appearanceTimer >= parametrs->AppearanceDelay) Appear();
        }
    }
    void Appear() {
        constexpr float BehindCamera = 2;  // m
        appearanceTimer = 0;
        isComing = false;
        followPlayer = isHere = true;
        drone->Pose().SetPose(
            cameraManager->GetGameCameraPosition() - cameraManager->GetGameCameraForward() * BehindCamera,
            cameraManager->GetGameCameraRotation());
        drone->Owner().SetActive(true);
        if (soundID == ISoundManager::NoPlayback) soundID = soundManager->Play("Power/Drone", drone->Owner());
        ChooseFollow();
    }
    void ProcessShooting(float delta) {
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(weaponConfig.Weapon);
        if (shootInput && gun && time->Now() - weaponConfig.LastShootTime > ShootUtils::GetAttackDelay(*gun)) Shoot();
        if (shooting && (shootStateTimer -= delta) <= 0) shooting = false;
    }
    void Shoot() {
        if (!std::exchange(shooting, true)) ChooseFollow();
        shootStateTimer = parametrs->ShootStateTime;
        drone->ShootAnim();
        const Ray sight = cameraManager->GetShootRay();
        const auto hit = physics->Raycast(sight, MaxRayLength, shootParametrs->GetShootLayerMask());
        const Vec3 aim = hit ? hit->point : sight.At(MaxRayLength);
        Object& muzzle = drone->GetMuzzle();
        const Vec3 from = muzzle.Pose().Position();
        npcShootManager->NPCShoot(playerManager->GetPlayerID(), weaponConfig, muzzle, from, (aim - from).Normalized());
        weaponConfig.LastShootTime = time->Now();
    }
    void Idle(float delta) {
        if ((changePositionTimer -= delta) <= 0) {
            changePositionTimer = Scatter(parametrs->ChangePositionPeriod);
            ChooseFollow();
        }
        if ((flipTimer -= delta) <= 0) {
            flipTimer = Scatter(parametrs->FlipPeriod);
            drone->Flip();
        }
    }

    void ProcessFixedUpdate() override {
        if (isHere) Follow();
    }
    void Follow() const {
        const Transform& leader = followPlayer ? PlayersPose() : cameraManager->GetGameCameraTransform().Pose();
        Transform& pose = drone->Pose();
        const Vec3 place = leader.Position() + leader.DirectionToWorld(followOffset);
        pose.SetPosition(MoveTowards(pose.Position(), place, parametrs->MoveSpeed * Time::Step));
        pose.SetRotation(
            Slerp(pose.Rotation(), cameraManager->GetGameCameraRotation(), parametrs->RotateSpeed * Time::Step));
    }

    void InactiveUpdate() override {
        if (isLeaving && (disappearanceTimer += time->Delta()) >= parametrs->DisappearanceDelay) Vanish();
    }
    void InactiveFixedUpdate() override {
        if (isLeaving && isHere) Follow();
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Drone
