#include "player/presenters/PlayerModelHelper.h"

#include "engine/physics/Collider.h"
#include "engine/render/models/ModelView.h"

namespace Vontra::Zan::Mission::Player {

DEFINE_COMPONENT(PlayerModelHelper)

void PlayerModelHelper::OnCreated() {
    for (const ClotheObjectsInfo& info : clotheObjectsInfo) {
        Object* const bone = GetBoneTransform(info.bone);
        if (bone && info.placeHolder) info.placeHolder->SetParent(bone, Keep::LocalPose);
    }
    if (hipsOrientedCollider) {
        hipsOrientedCollider->Owner().SetParent(GetBoneTransform(HumanBone::Hips), Keep::LocalPose);
    }
}

void PlayerModelHelper::OnEnabled() {
    ModelHelper::OnEnabled();
    if (hipsOrientedCollider) hipsOrientedCollider->SetEnabled(false);
}

Object* PlayerModelHelper::GetPlaceholder(ClothesSlot slot) const {
    for (const ClotheObjectsInfo& info : clotheObjectsInfo) {
        if (info.slot == slot) return info.placeHolder.Get();
    }
    return nullptr;
}

ModelView* PlayerModelHelper::GetRenderer(ClothesSlot slot) const {
    for (const ClotheObjectsInfo& info : clotheObjectsInfo) {
        if (info.slot == slot) return info.renderer.Get();
    }
    return nullptr;
}

std::vector<Object*> PlayerModelHelper::GetAllPlaceHolders() const {
    std::vector<Object*> all;
    for (const ClotheObjectsInfo& info : clotheObjectsInfo) {
        if (info.placeHolder) all.push_back(info.placeHolder.Get());
    }
    return all;
}

void PlayerModelHelper::ToggleAccessory(ClothesSlot slot, bool status) {
    if (Object* const placeholder = GetPlaceholder(slot)) placeholder->SetActive(status);
}

}  // namespace Vontra::Zan::Mission::Player
