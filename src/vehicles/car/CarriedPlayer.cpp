#include "vehicles/car/CarriedPlayer.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/presenters/IPlayerPresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::Vehicle::CarriedPlayer {

namespace {

void SetOnHisOwn(IPlayerPresenter& player, bool isOnHisOwn) {
    player.GetAnimator().rootMotion = isOnHisOwn;
    if (Body* const body = player.GetRigidbody()) body->SetKinematic(!isOnHisOwn);
    if (NavAgent* const agent = player.GetNavMeshAgent()) agent->SetEnabled(false);
    for (Collider* const collider : player.GetPlayerColliders(true)) collider->SetEnabled(isOnHisOwn);
}

}  // namespace

void Carry(IPlayerPresenter& player, Object& vehicle) {
    SetOnHisOwn(player, false);
    player.GetTransform().SetParent(&vehicle);
}

void Release(IPlayerPresenter& player) {
    Object& body = player.GetTransform();
    body.SetParent(nullptr);
    body.Pose().SetRotation(Quat::Euler(0, body.Pose().Rotation().EulerAngles().y, 0));
    SetOnHisOwn(player, true);
}

void Put(IPlayerPresenter& player, const Object& from, const Object& to, float share) {
    player.GetTransform().Pose().SetPose(Lerp(from.Pose().Position(), to.Pose().Position(), share),
                                         Slerp(from.Pose().Rotation(), to.Pose().Rotation(), share));
}

void ToggleAccessories(IPlayerPresenter& player, const VehicleInfo& info, bool shown) {
    if (info.HidePlayerHat) player.ToggleHatAccessory(shown);
    if (info.HidePlayerBackpack) player.ToggleBackpackAccessory(shown);
    if (info.hidePlayerSkateboard) player.ToggleSkateboardAccessory(shown);
}

}  // namespace Vontra::Zan::Mission::Vehicle::CarriedPlayer
