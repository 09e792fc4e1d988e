#include "player/presenters/BasePlayerPresenter.h"

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponParts.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/LayerMask.h"
#include "engine/render/models/ModelView.h"
#include "player/actors/IPlayerHittable.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/PlayerModelHelper.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Mission::Player {

void BasePlayerPresenter::Setup(int id, Object& model, const Asset<Avatar>& animatorAvatar) {
    playerID = id;
    playerObject = &model;
    modelHelper = FindComponent<PlayerModelHelper>(model);
    Owner().SetParent(nullptr);
    Pose().SetPose(model.Pose().Position(), model.Pose().Rotation());
    model.SetParent(&Owner());
    Owner().SetActive(true);
    GetAnimator().SetAvatar(animatorAvatar);
    modelHelper->SetCollisionReceiver(this);
}

void BasePlayerPresenter::DeInit() {
    playerID = -1;
    modelHelper->SetCollisionReceiver(nullptr);
    playerObject->SetParent(nullptr);
    Owner().SetParent(nullptr);
    Owner().SetActive(false);
    GetAnimator().SetAvatar({});
    playerObject = {};
    modelHelper = {};
}

Animator& BasePlayerPresenter::GetAnimator() const { return *FindComponent<Animator>(Owner()); }
PlayerModelHelper& BasePlayerPresenter::GetModelHelper() const { return *modelHelper; }
Object* BasePlayerPresenter::GetBodyPart(HumanBone bone) const { return modelHelper->GetBoneTransform(bone); }
void BasePlayerPresenter::SetAnimatorController(const AnimatorController& controller) {
    GetAnimator().SetController(controller);
}

Collider* BasePlayerPresenter::GetMainCollider() const {
    const std::vector<Collider*>& colliders = modelHelper->Colliders();
    return colliders.empty() ? nullptr : colliders.front();
}

std::vector<Collider*> BasePlayerPresenter::GetPlayerColliders(bool exceptSpecificColliders) const {
    std::vector<Collider*> colliders = modelHelper->Colliders();
    if (exceptSpecificColliders) std::erase(colliders, modelHelper->GetHipsOrientedCollider());
    return colliders;
}

void BasePlayerPresenter::CollisionEnterReceived(const Collision& collision) {
    const bool isEdgeOfTheWorld =
        collision.other.Owner().Layer() == LayerMask::Invisible;  // stops him, without a bruise
    if (playerID == -1 || isEdgeOfTheWorld) return;
    collisionEnterFilter.Send(playerID, EntityIdOf(collision.other), collision, *universalDialer);
}
void BasePlayerPresenter::OnTriggerEnter(Collider& other) { playerManager->PresenterEnterInTrigger(other); }
void BasePlayerPresenter::OnTriggerExit(Collider& other) { playerManager->PresenterExitFromTrigger(other); }
void BasePlayerPresenter::OnAnimatorIk(Animator&, int layer) {
    if (ikReactable) ikReactable->ProcessPlayerAnimatorIK(layer);
}

void BasePlayerPresenter::SetWeaponModel(Object& newWeaponModel) {
    weaponModel = &newWeaponModel;
    newWeaponModel.SetParent(&modelHelper->WeaponPlaceholder(), Keep::LocalPose);
    newWeaponModel.Pose().SetLocal({}, {}, newWeaponModel.Pose().LocalScale());
    const auto objectWith = [&](const Component* tag) { return tag ? &tag->Owner() : nullptr; };
    muzzle = objectWith(FindComponentBelow<WeaponMuzzlePseudoTag>(newWeaponModel, Inactive::Included));
    subShootVFXPoint = objectWith(FindComponentBelow<WeaponSubShootVFXPseudoTag>(newWeaponModel, Inactive::Included));
    newWeaponModel.SetActive(weaponVisible);
}

void BasePlayerPresenter::ShowWeapon(bool visible) {
    if (!weaponModel) return;
    weaponVisible = visible;
    weaponModel->SetActive(visible);
}

Vec3 BasePlayerPresenter::GetProjectionMuzzlePoint() const {
    Vec3 local = playerObject->Pose().PointToLocal(muzzle->Pose().Position());
    local.z = 0;
    return playerObject->Pose().ToWorld().Point(local);
}

void BasePlayerPresenter::SetClothes(const std::vector<const ClothesInfo*>& clothes) {
    const auto wearer = preferenceManager->LoadValue("PersType", CustomizationType::None);
    for (const ClothesInfo* const info : databaseManager->GetAllInfoByType<ClothesInfo>()) {
        if (info->isDefaultCloth) modelHelper->PutOn(*info, wearer);
    }
    modelHelper->ClearPlaceholders();
    for (const ClothesInfo* const info : clothes) modelHelper->PutOn(*info, wearer);
    skinnedMeshCombiner->CombineSkinMeshes(*this);
}

void BasePlayerPresenter::OnMeshCombined() { playerManager->PresenterRedress(); }

void BasePlayerPresenter::ToggleHatAccessory(bool status) { modelHelper->ToggleAccessory(ClothesSlot::Hat, status); }
void BasePlayerPresenter::ToggleBackpackAccessory(bool status) {
    modelHelper->ToggleAccessory(ClothesSlot::BackPack, status);
}
void BasePlayerPresenter::ToggleSkateboardAccessory(bool status) {
    modelHelper->ToggleAccessory(ClothesSlot::SkateBoardChest, status);
}
/// His colliders stay on or off: in a car they would push it about.
void BasePlayerPresenter::ToggleActiveModel(bool status) {
    const std::vector<Collider*>& colliders = modelHelper->Colliders();
    std::vector<bool> wereOn;
    for (const Collider* const each : colliders) wereOn.push_back(each->IsEnabled());
    playerObject->SetActive(status);
    for (size_t i = 0; i < colliders.size(); ++i) colliders[i]->SetEnabled(wereOn[i]);
}

}  // namespace Vontra::Zan::Mission::Player
