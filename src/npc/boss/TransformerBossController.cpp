#include "npc/boss/TransformerBossController.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"

namespace Vontra::Zan::Mission::Boss {

void TransformerBossController::SetPresenter(BossPresenter& newPresenter) {
    BaseBossController::SetPresenter(newPresenter);
    newPresenter.GetAgent().speed = DefaultMovementSpeed;
}

void TransformerBossController::ProcessFixedUpdate() {
    NavAgent& agent = presenter->GetAgent();
    if (!agent.IsEnabled() || !agent.IsOnMesh()) return;
    const bool isMoving = !IsAttacking() && movementPoint != Vec3();
    agent.stopped = !isMoving;
    // How fast he is in his own eyes, since he may walk backwards.
    const Vec3 velocity = isMoving ? presenter->Pose().DirectionToLocal(agent.Velocity()) : Vec3();
    constexpr float Damping = 0.12f;  // s
    GetAnimator().SetFloat("Forward", velocity.z, Damping, Time::Step);
    GetAnimator().SetFloat("Side", velocity.x, Damping, Time::Step);
    Tread(velocity.Length() * Time::Step);
}

/// His steps are heard, and raise the dust.
void TransformerBossController::Tread(float way) {
    constexpr float Stride = 2.6f, Cloud = 1.3f;  // m
    stride += way;
    if (stride < Stride) return;
    stride = 0;
    around.soundManager.Play("BossSounds/Step", presenter->Owner());
    dust.Set(GetBossPosition(), Cloud);
    around.vfxManager.PlayEffect(dust);
}

void TransformerBossController::BossDie() {
    presenter->GetAgent().ClearPath();
    BaseBossController::BossDie();
}

void TransformerBossController::SetMovementPoint(Vec3 point) {
    if ((point - movementPoint).SquaredLength() < 1e-10f) return;
    NavAgent& agent = presenter->GetAgent();
    if ((!agent.IsEnabled() || !agent.IsOnMesh()) && !PutOnGround()) return;
    movementPoint = point;
    agent.stopped = false;
    agent.SetDestination(point);
}

/// His next state says how fast he is.
bool TransformerBossController::PutOnGround() {
    constexpr float Range = 10;  // m
    NavAgent& agent = presenter->GetAgent();
    const NavMesh* const mesh = around.world.Get<Navigation>().Mesh(agent.walker);
    const auto ground = mesh ? mesh->Nearest(GetBossPosition(), Range, agent.layers) : std::nullopt;
    if (!ground) return false;
    agent.speed = agent.turnSpeed = 0;
    presenter->Pose().SetPosition(*ground);
    agent.SetEnabled(true);
    return agent.Warp(*ground);
}

void TransformerBossController::SetMovementSpeed(MovementCharacteristics characteristics) {
    NavAgent& agent = presenter->GetAgent();
    if (characteristics.Speed != 0) agent.speed = characteristics.Speed;
    if (characteristics.Acceleration != 0) agent.acceleration = characteristics.Acceleration;
}

void TransformerBossController::SetDefaultMovementSpeed() {
    SetMovementSpeed({DefaultMovementSpeed, DefaultAcceleration});
}

}  // namespace Vontra::Zan::Mission::Boss
