#pragma once

#include "combat/camera/ICameraManager.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/humanoid/ImpactTest.h"
#include "player/input/IInputManager.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "services/sound/ISoundManager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Player {

/// What the modes share in which his own body carries the player, but not on foot: he swims, falls, glides ...
class MovingPlayerActor : public BasePlayerActor {
public:
    Vec3 GetPlayerVelocity() const override { return OwnBody().Velocity(); }
    bool IsOnGround() const override { return false; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }

    void PlayerHit(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override;
    void PlayerExplode(Vec3 direction, DamageType damageType, float force, ForceMode forceMode) override;
    void PlayerDie() override { GoLimp(); }

protected:
    /// Ends the mode, if it runs.
    virtual void Stop() = 0;
    void HandOverTo(IPlayerActor& next);
    /// He goes on as fast as he is now.
    void HandOverAtSpeedTo(IPlayerActor& next);
    /// The hit before may have done that already.
    void GoLimp();
    /// He falls, or runs into something.
    void HurtHimself(float damage);

    /// Heavy things that are as fast, in m/s, count three times.
    static constexpr ForceCheckParametrs KnockDown{3, 2};
    /// What it does to him to bump into something. What is below him doesn't count.
    Impact ImpactOf(const Collision& collision) const;
    void HurtBy(int ownerID, int otherID, const Collision& collision, const Impact& impact);
    /// What a mode does on collisions unless it has reasons of its own: a hard one hurts him, and he falls.
    void FallWhenHit(int ownerID, int otherID, const Collision& collision);

    void Obey(InputType type, const ListenerOf<float>& action, LastInput lastInput = LastInput::Skipped);
    void ObeyStick();
    Vec3 LookDirection() const { return cameraManager->GetGameCameraRotation() * Vec3::Forward(); }
    /// The camera keeps all of him in the picture.
    void FitCamera() const;

    Body& OwnBody() const { return *playerPresenter->GetRigidbody(); }
    Transform& BodyPose() const { return playerPresenter->GetTransform().Pose(); }

    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IInputManager> inputManager;
    Inject<ICameraManager> cameraManager;
    Inject<IWaterManager> waterManager;
    Inject<ISoundManager> soundManager;
    HitDisplay hitDisplay;
    Vec2 keyInput;  ///< of the stick

private:
    void OnHorizontal(float value);
    void OnVertical(float value);
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
