#include "combat/targetmark/HealthBarMarkController.h"

#include "combat/targetmark/TargetMarkObject.h"
#include "combat/universaldialing/EntityId.h"
#include "player/actors/IHealthBarTargetControllActor.h"

namespace Vontra::Zan::Mission::TargetMark {

void HealthBarMarkController::ProcessFixedUpdate(double now) {
    if (const int target = FindTarget(); target != Nobody) {
        lastSeen = now;
        return PointOnTarget(target);
    }
    if (markedID == Nobody) return;
    if (now - lastSeen <= LostTargetTimeout && IsTargetID(markedID, false)) return PointOnTarget(markedID);
    targetMarkManager->RemoveTargetMark(idForMark);
    markedID = Nobody;
}

int HealthBarMarkController::FindTarget() const {
    const auto* const actor =
        dynamic_cast<const IHealthBarTargetControllActor*>(currentActorProcessor->GetCurrentActor());
    if (actor) {
        const std::optional<int> wanted = actor->IsHaveSpecificHealthBarTarget();
        if (wanted && IsTargetID(*wanted, actor->NeedCheckHealthBarTargetVision())) return *wanted;
        if (!actor->NeedProcessHealthBarByCameraFocus()) return Nobody;
    }
    const int focused = cameraManager->GetCameraFocus().HittedId;
    return IsTargetID(focused, false) ? focused : Nobody;
}

bool HealthBarMarkController::IsTargetID(int id, bool needCheckVision) const {
    if (id <= 0 || !npcManager->NeedDisplayNPCHealthBar(id)) return false;
    float maxHealth = 0;
    if (npcManager->GetNPCHealth(id, maxHealth) <= 0) return false;
    if (!needCheckVision) return true;
    Vec3 headOffset;
    const Vec3 feet = npcManager->GetNPCPosition(id, headOffset);
    return IsSeen(id, feet + Vec3(headOffset.x, headOffset.y / 2, headOffset.z));
}

bool HealthBarMarkController::IsSeen(int id, Vec3 place) const {
    const Vec3 eye = cameraManager->GetGameCameraPosition(), way = place - eye;
    const auto hit = queries->Raycast({eye, way.Normalized()}, way.Length(), {visionLayerMask, Triggers::Ignored});
    return !hit || EntityIdOf(*hit->collider) == id;
}

void HealthBarMarkController::PointOnTarget(int id) {
    Vec3 headOffset;
    const Vec3 feet = npcManager->GetNPCPosition(id, headOffset);
    targetMarkManager->SetTarget("EnemyHealthBar", idForMark, feet, headOffset);
    markedID = id;
    auto* const bar = dynamic_cast<TargetMarkHealthBarObject*>(targetMarkManager->GetMarkObjectByID(idForMark));
    if (!bar) return;
    float maxHealth = 1;
    const float health = npcManager->GetNPCHealth(id, maxHealth);
    bar->SetHealthValue(health / maxHealth);
    bar->TogglePointer(targetMarkManager->IsIDMarked(id) != "EnemyTarget");
}

}  // namespace Vontra::Zan::Mission::TargetMark
