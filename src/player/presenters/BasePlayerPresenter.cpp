#include "player/presenters/BasePlayerPresenter.h"

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponParts.h"
#include "core/extensions/ExtensionMethods.h"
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
    for (const ClothesInfo* const info : databaseManager->GetAllInfoByType<ClothesInfo>()) {
        if (info->isDefaultCloth) Equip(*info);
    }
    for (Object* const placeholder : modelHelper->GetAllPlaceHolders()) DestroyChildrens(*placeholder);
    for (const ClothesInfo* const info : clothes) {
        if (info->clothesType == ClothesType::Accessory) {
            Attach(*info);
        } else {
            Equip(*info);
        }
    }
    skinnedMeshCombiner->CombineSkinMeshes(*this);
}

/// The first of its places shows it, the others are covered.
void BasePlayerPresenter::Equip(const ClothesInfo& clothes) {
    for (size_t i = 0; i < clothes.occupiedSlots.size(); ++i) {
        ModelView* const renderer = modelHelper->GetRenderer(clothes.occupiedSlots[i]);
        if (!renderer) continue;
        renderer->Owner().SetActive(i == 0);
        if (i > 0) continue;
        const auto variant = preferenceManager->LoadValue("PersType", CustomizationType::None);
        const Template model = clothes.GetCustomRiggedModel(variant);
        if (const ModelView* const look = model ? model.Find<ModelView>() : nullptr)
            renderer->SetModel(look->ModelName());
        if (!clothes.materials.empty()) renderer->SetMaterial(clothes.materials.front());
    }
}

void BasePlayerPresenter::Attach(const ClothesInfo& accessory) {
    Object* const placeholder =
        accessory.occupiedSlots.empty() ? nullptr : modelHelper->GetPlaceholder(accessory.occupiedSlots.front());
    if (placeholder && accessory.riggedModelPrefab) accessory.riggedModelPrefab.Copy(*placeholder, {}, {});
}

void BasePlayerPresenter::OnMeshCombined() { playerManager->PresenterRedress(); }

void BasePlayerPresenter::ToggleHatAccessory(bool status) { modelHelper->ToggleAccessory(ClothesSlot::Hat, status); }
void BasePlayerPresenter::ToggleBackpackAccessory(bool status) {
    modelHelper->ToggleAccessory(ClothesSlot::BackPack, status);
}
void BasePlayerPresenter::ToggleSkateboardAccessory(bool status) {
    modelHelper->ToggleAccessory(ClothesSlot::SkateBoardChest, status);
}
void BasePlayerPresenter::ToggleActiveModel(bool status) { playerObject->SetActive(status); }

}  // namespace Vontra::Zan::Mission::Player
