#include "player/inventory/UsableItem.h"

#include "engine/objects/Object.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/presenters/IPlayerPresenter.h"

namespace Vontra::Zan::Mission::Inventory {

void BaseUsableItem::Init(const UsableItemSettings& newSettings) {
    settings = &newSettings;
    itemCount = storageManager->GetItemCount(settings->itemType);
    storageManager->AddListener<StorageChangeCountEvent>(On<&BaseUsableItem::OnCountChanged>(this));
    canvasManager->AddListener<PauseDeactivateEvent>(On<&BaseUsableItem::RefreshCanAutoUse>(this));
    RefreshCanAutoUse();
}

void BaseUsableItem::OnCountChanged(const StorageEventParametrs& parameters) {
    if (parameters.ItemId == settings->itemType) itemCount = parameters.NewValue;
}

void BaseUsableItem::RefreshCanAutoUse() { canAutoUse = preferenceManager->LoadValue("AutoUseConsumables", true); }

void BaseUsableItem::UseItem() {
    if (itemCount <= 0 || !CanUse()) return;
    const Level need = Need();
    if (need.now >= need.most) return;
    soundManager->Play(settings->useSound);
    vfxParams.Set(settings->visualEffect, &playerManager->GetCurrentPlayerPresenter().GetTransformForEffects());
    vfxManager->PlayEffect(vfxParams);
    Restore(need.most * settings->restoreProcent);
    storageManager->ChangeItemCount(settings->itemType, -1);
    achievementManager->SendEvent(Achievement(), 1);
}

void BaseUsableItem::ProcessUpdate() {
    if (!canAutoUse || itemCount <= 0 || !CanUse()) return;
    const Level need = Need();
    if (need.now <= need.most * settings->ValueProcentForAuto) UseItem();
}

bool UsableMedKit::CanUse() const { return playerManager->IsAlive() && !playerManager->IsHpFrozen(); }

bool UsableRepairKit::CanUse() const {
    const IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
    return actor && actor->IsVehicleInited() && actor->IsVehicleAlive();
}

UsableRepairKit::Level UsableRepairKit::Need() const {
    const IPlayerActorWithVehicle& actor = *currentActorProcessor->GetCurrentActorWithVehicle();
    return {actor.GetVehicleHP(), actor.GetVehicleMaxHP()};
}

void UsableRepairKit::Restore(float amount) {
    currentActorProcessor->GetCurrentActorWithVehicle()->RepairVehicle(amount);
}

}  // namespace Vontra::Zan::Mission::Inventory
