#include "npc/presenters/BaseNPCPresenter.h"

#include "combat/universaldialing/EntityId.h"
#include "combat/weapon/WeaponParts.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "npc/shoot/NPCWeaponConfig.h"

namespace Vontra::Zan::Mission::NPC {

DEFINE_COMPONENT(NPCSource)

void BaseNPCPresenter::Setup(Object& model, const Asset<Avatar>& modelAvatar, int npcId) {
    id = npcId;
    modelInstance = &model;
    modelHelper = FindComponent<ModelHelper>(model);
    muzzlePoint = {};
    if (NPCSource* const source = Source()) source->Init(npcId, Owner());
    Pose().SetPose(model.Pose().Position(), model.Pose().Rotation());
    model.SetParent(&Owner());
    GetAnimator().SetAvatar(modelAvatar);
    modelHelper->SetCollisionReceiver(this);
}

void BaseNPCPresenter::DeInit() {
    id = -1;
    RemoveCurrentWeapon();
    modelHelper->SetCollisionReceiver(nullptr);
    modelInstance->SetParent(nullptr);
    GetAnimator().SetAvatar({});
    modelInstance = {};
    modelHelper = {};
}

void BaseNPCPresenter::RemoveCurrentWeapon() {
    if (currentWeaponInHand) poolManager->ReturnToPool(currentWeaponInHand.Get());
    currentWeaponInHand = muzzlePoint = {};
}

void BaseNPCPresenter::PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig) {
    RemoveCurrentWeapon();
    const Template& prefab = weaponConfig.Weapon->Values().gameplayModelPrefab;
    if (!prefab) return;  // his fists
    Object& model = poolManager->GetFromPool(prefab);
    currentWeaponInHand = &model;
    model.SetParent(&modelHelper->WeaponPlaceholder(), Keep::LocalPose);
    model.Pose().SetLocal(weaponConfig.PositionOffset, weaponConfig.RotationOffset, model.Pose().LocalScale());
    if (weaponConfig.Weapon->Values().weaponType == WeaponType::Melee) return;
    const auto* const muzzle = FindComponentBelow<WeaponMuzzlePseudoTag>(model, Inactive::Included);
    if (muzzle) muzzlePoint = &muzzle->Owner();
}

Animator& BaseNPCPresenter::GetAnimator() const { return *FindComponent<Animator>(Owner()); }
NPCSource* BaseNPCPresenter::Source() const { return FindComponentBelow<NPCSource>(Owner(), Inactive::Included); }
Collider* BaseNPCPresenter::GetMainCollider() const {
    const std::vector<Collider*>& colliders = modelHelper->Colliders();
    return colliders.empty() ? nullptr : colliders.front();
}
Vec3 BaseNPCPresenter::GetSourcePosition() const {
    const NPCSource* const source = Source();
    return source ? source->GetMainObjectPosition() : Pose().Position();
}
Quat BaseNPCPresenter::GetSourceRotation() const {
    const NPCSource* const source = Source();
    return source ? source->GetMainObjectRotation() : Pose().Rotation();
}

void BaseNPCPresenter::CollisionEnterReceived(const Collision& collision) {
    if (id != -1) collisionEnterFilter.Send(id, EntityIdOf(collision.other), collision, *universalDialer);
}

}  // namespace Vontra::Zan::Mission::NPC
