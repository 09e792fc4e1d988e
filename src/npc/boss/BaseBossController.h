#pragma once

#include <optional>

#include "combat/weapon/Projectile.h"
#include "engine/math/Bounds.h"
#include "npc/QuestSpawns.h"
#include "npc/boss/BossInfo.h"
#include "npc/boss/BossPresenter.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Common::Pool {
class IPoolManager;
}
namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}
namespace Vontra::Zan::Global::VFX {
class IVFXManager;
}
namespace Vontra::Zan::Mission {
namespace Camera {
class ICameraManager;
}
namespace NPC {
class INPCManager;
class INPCSettings;
class INPCShootManager;
}  // namespace NPC
namespace Player {
class ICurrentActorProcessor;
class IPlayerManager;
}  // namespace Player
namespace RuntimeID {
class IRuntimeGeneratorID;
}
namespace TargetMark {
class ITargetMarkManager;
}
namespace VoidZone {
class IVoidZoneManager;
}
}  // namespace Vontra::Zan::Mission

namespace Vontra::Zan::Mission::Boss {

/// What a boss can do, however he moves.
class BaseBossController : public Tracked, public IProjectileCollisionReceiver {
public:
    /// Whom bosses need.
    struct Surroundings {
        World& world;
        NPC::INPCManager& npcManager;
        NPC::INPCSettings& npcSettings;
        NPC::INPCShootManager& shootManager;
        TargetMark::ITargetMarkManager& targetMarkManager;
        RuntimeID::IRuntimeGeneratorID& runtimeGeneratorID;
        Global::Sound::ISoundManager& soundManager;
        Global::VFX::IVFXManager& vfxManager;
        VoidZone::IVoidZoneManager& voidZoneManager;
        Player::IPlayerManager& playerManager;
        Player::ICurrentActorProcessor& currentActorProcessor;
        Camera::ICameraManager& cameraManager;
    };
    struct MovementCharacteristics {
        float Speed = 0;         ///< m/s; 0: as it is
        float Acceleration = 0;  ///< m/s²; 0: as it is
    };

    BaseBossController(const Surroundings& surroundings, BossStatus& status, std::vector<BossWeaponConfig> weapons,
                       BossTaskInfoContainer infoContainer);
    virtual ~BaseBossController() = default;

    virtual void SetPresenter(BossPresenter& presenter);
    virtual void ProcessUpdate();         ///< each frame
    virtual void ProcessFixedUpdate() {}  ///< each physics step
    virtual void BossDie();

    // Where he goes.
    virtual void SetMovementPoint(Vec3 point) { movementPoint = point; }
    Vec3 GetMovementPoint() const { return movementPoint; }
    void MoveToKeyPoint(int index);
    const std::vector<Spot>& GetKeyPoints() const { return info.keyPoints; }
    virtual void SetMovementSpeed(MovementCharacteristics) {}
    virtual void SetDefaultMovementSpeed() {}
    Vec3 GetBossPosition() const { return presenter->Pose().Position(); }
    void RotateOnTarget(const Object& target);

    // How he fights. Weapons have their numbers in his record.
    /// He swings, and it goes off in the midst of that. Not while he swings already.
    void StartUseWeapon(Object& target, Vec3 targetOffset, int weaponIndex);
    void CancelUseWeapon();
    /// At once.
    void AttackWithWeapon(int weaponIndex, const Object& target, Vec3 targetOffset);
    /// Hurts all in that box, which stands and turns with him. Whether the player is there.
    bool AOEAttack(const Bounds& bounds);
    void PlaceWeaponModelInHand(int weaponIndex);  ///< -1: nothing
    const NPCSpawnSet* GetNPCSpawnSetByIndex(int index) const;
    void SetInvulnerability(bool enable) { status.Invulnerability = enable; }

    /// Plays that until it gets another one, or none.
    void SetCustomAnimation(const Asset<AnimationClip>& clip, bool applyRootMotion = false);
    void SetAnimationTrigger(const std::string& trigger);

    const BossStatus& GetBossStatus() const { return status; }
    const Surroundings& Around() const { return around; }
    BossPresenter& Presenter() const { return *presenter; }
    double Now() const;

protected:
    Animator& GetAnimator() const { return presenter->GetAnimator(); }
    bool IsAttacking() const { return weaponForActionInUse != None; }

    const Surroundings around;
    BossStatus& status;
    Vec3 movementPoint;
    Ref<BossPresenter> presenter;

private:
    static constexpr int None = -1;

    struct ProcessedProjectile {
        Ref<Zan::Common::Weapon::Projectile> Projectile;
        int MarkID;
        ParentedVFXParameters VFXParameters = {};
        int SoundID;
    };

    void ProcessAction();
    void Perform(BossWeaponConfig& weapon, const Object& target, Vec3 targetOffset);
    Object& ShotOrigin(const BossWeaponConfig& weapon) const;
    void GrenadeStartDelay(Grenade& grenade) override;
    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override;

    std::vector<BossWeaponConfig> weaponConfigs;
    const BossTaskInfoContainer info;
    std::vector<ProcessedProjectile> processedProjectiles;  // that fly

    int weaponForActionInUse = None;  // while he swings
    Ref<Object> actionTarget;
    Vec3 actionTargetOffset;
    double startActionTime = 0;  // s
    bool actionPerformed = false;

    Asset<AnimationClip> currentCustomAnimation;
    bool isSecondCustomAnimation = false;  // they take turns, so that one goes over into the other
};

}  // namespace Vontra::Zan::Mission::Boss
