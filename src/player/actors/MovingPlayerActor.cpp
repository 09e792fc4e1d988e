#include "player/actors/MovingPlayerActor.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "player/humanoid/Steering.h"

namespace Vontra::Zan::Mission::Player {

void MovingPlayerActor::HandOverTo(IPlayerActor& next) {
    Stop();
    next.Play();
}

void MovingPlayerActor::HandOverAtSpeedTo(IPlayerActor& next) {
    const Vec3 velocity = GetPlayerVelocity();
    HandOverTo(next);
    if (Body* const body = playerManager->GetCurrentPlayerPresenter().GetRigidbody()) body->SetVelocity(velocity);
}

void MovingPlayerActor::GoLimp() {
    if (!IsStopped()) HandOverTo(*ragdollPlayerActor);
}

void MovingPlayerActor::HurtHimself(float damage) {
    playerManager->Hit(playerManager->GetPlayerID(), -1, damage, DamageType::Simple, GetPlayerPosition(), -Vec3::Up(),
                       BodyPartType::Body);
}

Impact MovingPlayerActor::ImpactOf(const Collision& collision) const {
    constexpr float DotOfGround = 0.9f;
    if (Dot(collision.points.front().normal, Vec3::Up()) >= DotOfGround) return {};
    return IsEnoughForceForRagdoll(collision, BodyPose().Forward(), KnockDown);
}

void MovingPlayerActor::HurtBy(int ownerID, int otherID, const Collision& collision, const Impact& impact) {
    playerManager->Hit(ownerID, otherID, impact.relativeSpeed, DamageType::Collision, collision.points.front().point,
                       collision.relativeVelocity.Normalized(), BodyPartType::Body);
}

void MovingPlayerActor::FallWhenHit(int ownerID, int otherID, const Collision& collision) {
    const Impact impact = ImpactOf(collision);
    if (!impact.knocksDown) return;
    HurtBy(ownerID, otherID, collision, impact);
    GoLimp();
}

void MovingPlayerActor::PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
    hitDisplay.Show(damageType, hitPos, hitDir);
}

void MovingPlayerActor::PlayerExplode(Vec3 direction, DamageType damageType, float force, ForceMode forceMode) {
    GoLimp();
    ragdollPlayerActor->PlayerExplode(direction, damageType, force, forceMode);
}

void MovingPlayerActor::Obey(InputType type, const ListenerOf<float>& action, LastInput lastInput) {
    subscriptions.Subscribe(*inputManager, type, action, lastInput);
}

void MovingPlayerActor::ObeyStick() {
    keyInput = {};
    Obey(InputType::HorizontalMove, On<&MovingPlayerActor::OnHorizontal>(this), LastInput::Told);
    Obey(InputType::VerticalMove, On<&MovingPlayerActor::OnVertical>(this), LastInput::Told);
}

void MovingPlayerActor::OnHorizontal(float value) { keyInput.x = WithDeadZone(value); }
void MovingPlayerActor::OnVertical(float value) { keyInput.y = WithDeadZone(value); }

void MovingPlayerActor::FitCamera() const {
    const Bounds bounds = playerPresenter->GetMainCollider()->WorldBounds();
    cameraManager->SetFollowTargetBounds(BodyPose().PointToLocal(bounds.center), bounds.half * 2);
}

}  // namespace Vontra::Zan::Mission::Player
