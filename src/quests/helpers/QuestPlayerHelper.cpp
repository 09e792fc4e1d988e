#include "quests/helpers/QuestPlayerHelper.h"

#include "combat/camera/CameraFocusParameters.h"
#include "combat/universaldialing/AreaCleaner.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "quests/helpers/QuestReferencesContainer.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

static constexpr std::string_view Blow = "Blow";

void QuestPlayerHelper::EquipQuestWeapons(const std::vector<QuestWeaponStuff>& weaponsStuff, int selectIndex) {
    inventoryManager->EquipQuestWeapons(weaponsStuff, selectIndex);
}
void QuestPlayerHelper::EquipQuestWeapon(const QuestWeaponStuff& weaponStuff) { EquipQuestWeapons({weaponStuff}, 0); }
void QuestPlayerHelper::UnequipQuestWeapon() { inventoryManager->UnequipQuestWeapons(); }

void QuestPlayerHelper::ChangeFreezeHpPoints(bool status) {
    playerManager->FreezeHp(status);
    isFreezeHpPoints = status;
}

void QuestPlayerHelper::StopPlayer() {
    Body* const body = playerManager->GetCurrentPlayerPresenter().GetRigidbody();
    if (body) body->SetVelocity({});
}

void QuestPlayerHelper::PutOnFoot() {
    if (IPlayerActorWithVehicle* const driver = currentActorProcessor->GetCurrentActorWithVehicle()) {
        driver->GetOutFromVehicle(true);
        playerManager->GetCurrentPlayerPresenter().GetAnimator().CutPose();  // he would still sit for a moment
    }
    StopPlayer();
}

bool QuestPlayerHelper::TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) {
    constexpr float CleaningRadiusForPlayerTeleportation = 2;  // m
    QuestReferences->SpawnCleaner->Clear(pos, CleaningRadiusForPlayerTeleportation, true);
    if (isForceTeleport) PutOnFoot();
    if (!playerManager->TeleportPlayer(pos, rot, isForceTeleport)) return false;
    cameraManager->FocusOnTarget({.TargetDirection = rot * Vec3::Forward()});
    return true;
}
bool QuestPlayerHelper::IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const {
    return playerManager->IsCanTeleportPlayer(pos, rot, isForceTeleport);
}

void QuestPlayerHelper::GetOffBoard() {
    if (!dynamic_cast<ISkateBoardPlayerActor*>(currentActorProcessor->GetCurrentActor())) return;
    StopPlayer();
    const Vec3 ahead = (currentActorProcessor->GetPlayerRotation() * Vec3::Forward()).Flat();
    playerManager->TeleportPlayer(currentActorProcessor->GetPlayerPosition(), Quat::Look(ahead), false);
}

bool QuestPlayerHelper::IsSteady(bool mayGoOn) const {
    constexpr float Drift = 1.5f;  // m/s, of who hovers or treads water
    const IPlayerActor* const actor = currentActorProcessor->GetCurrentActor();
    if (currentActorProcessor->IsCurrentActorHasVehicle()) return currentActorProcessor->IsPlayerCarDrive();
    if (dynamic_cast<const IRagdollPlayerActor*>(actor)) return false;
    if (!dynamic_cast<const IDefaultPlayerActor*>(actor)) {
        const Vec3 velocity = actor->GetPlayerVelocity();
        return velocity.Length() < Drift || (mayGoOn && velocity.y > -Drift);
    }
    const Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    const std::string_view tag = animator.State().tag;
    return !animator.IsGoingOver() && !animator.IsInTransition() && (tag.empty() || tag == Blow);
}
void QuestPlayerHelper::StandUpright() {
    if (!dynamic_cast<const IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor())) return;
    Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    if (animator.State().name == "Move") return;  // else he may bend over, out of breath, too
    animator.Play("Move");
    animator.CutPose();
}

void QuestPlayerHelper::ResetHelper() {
    UnequipQuestWeapon();
    if (isFreezeHpPoints) ChangeFreezeHpPoints(false);
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
