#pragma once

#include <optional>
#include <vector>

#include "combat/universaldialing/DamageType.h"
#include "combat/weapon/MeleeFightMoveInfo.h"
#include "engine/base/Tracked.h"
#include "engine/physics/LayerMask.h"

namespace engine {
class Animator;
class Body;
class Object;
class World;
}  // namespace engine
namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}
namespace Vontra::Zan::Common::Weapon {
class IWeapon;
}
namespace Vontra::Zan::Mission::Common {
class ModelHelper;
}
namespace Vontra::Zan::Mission::UniversalDialing {
class IUniversalDialer;
}

namespace Vontra::Zan::Mission::NPC {

/// Strikes with fists, or with what is no gun: steps up to the target, strikes, waits for the blow to end. Its owner
/// calls it each step in place of the movement.
class HumanoidFightController {
public:
    struct Surroundings {
        World& world;
        UniversalDialing::IUniversalDialer& dialer;
        Global::Sound::ISoundManager& soundManager;
        LayerMask groundLayerMask;
    };
    explicit HumanoidFightController(const Surroundings& surroundings) : around(surroundings) {}
    virtual ~HumanoidFightController() = default;

    void Init(Body& rigidbody, Animator& animator, int presenterID, Common::ModelHelper& newModelHelper);
    void SetMeleeFightMoveInfos(std::vector<Asset<MeleeFightMoveInfo>> moves) { movesFightInfos = std::move(moves); }
    /// It has to live as long as it is used.
    void SetWeapon(const Zan::Common::Weapon::IWeapon* weapon) { curWeapon = weapon; }
    void SetTarget(int id) { currentTarget = id; }
    std::optional<int> GetCurrentTarget() const { return currentTarget; }

    void MoveProcess();
    bool IsProcessed() const { return isProcessed; }
    bool IsChase() const { return isProcessed && state == PlayerState::Chase; }
    void Release();
    /// Also forgets whom he fights.
    void Reset();

protected:
    virtual void UpdateAim();
    virtual Object* GetTargetTransform() const = 0;  ///< or null
    virtual void SelectTarget() {}
    /// `aggroOnly`: the target learns that he comes.
    virtual void HitTarget(bool aggroOnly);
    /// Once in each blow: at whatever else is there.
    virtual void TryOtherHit();

    struct Blow {
        float damage;
        DamageType damageType;
        Vec3 position, direction;
    };
    Blow MakeBlow() const;
    void Strike(int targetID, const Blow& blow) const;
    Object& Self() const;
    int ID() const { return id; }
    double Now() const;
    const Surroundings& Around() const { return around; }
    Animator& GetAnimator() const;

    std::optional<int> currentTarget;
    bool isTargetHitted = false, isTryOtherHit = false;

private:
    enum class PlayerState { Chase, ChaseComplete, Idle, Kick };

    void StartBlow();
    void ChooseMove();
    bool IsReadyToStrike();
    void Kick();
    void TurnToTarget();
    void CheckGround();

    Surroundings around;
    const Zan::Common::Weapon::IWeapon* curWeapon = nullptr;
    std::vector<Asset<MeleeFightMoveInfo>> movesFightInfos;
    Asset<MeleeFightMoveInfo> currentMoveInfo;
    int moveIndex = -1;

    Ref<Body> controlledRigidbody;
    Ref<Animator> controlledAnimator;
    Ref<Common::ModelHelper> modelHelper;
    int id = -1;

    PlayerState state = PlayerState::Chase;
    bool isProcessed = false, canTouchTarget = false, onGround = true;
    int hitID = 0;                                        // 0 or 1: which of two punches plays
    float chaseTime = 0, forwardTimer = 0, kickTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
