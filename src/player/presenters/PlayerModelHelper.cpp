#include "player/presenters/PlayerModelHelper.h"

#include "core/extensions/ExtensionMethods.h"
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

void PlayerModelHelper::PutOn(const ClothesInfo& clothes, CustomizationType wearer) {
    if (clothes.clothesType == ClothesType::Accessory) {
        Attach(clothes);
    } else {
        Equip(clothes, wearer);
    }
}

/// The first of its places shows it, the others are covered.
void PlayerModelHelper::Equip(const ClothesInfo& clothes, CustomizationType wearer) {
    for (size_t i = 0; i < clothes.occupiedSlots.size(); ++i) {
        ModelView* const renderer = GetRenderer(clothes.occupiedSlots[i]);
        if (!renderer) continue;
        renderer->Owner().SetActive(i == 0);
        if (i > 0) continue;
        const Template model = clothes.GetCustomRiggedModel(wearer);
        const ModelView* const look = model ? model.Find<ModelView>() : nullptr;
        if (!look) continue;
        renderer->SetModel(look->ModelName());
        renderer->SetMaterial(clothes.materials.empty() ? look->GetMaterial() : clothes.materials.front());
    }
}

void PlayerModelHelper::Attach(const ClothesInfo& accessory) {
    Object* const placeholder =
        accessory.occupiedSlots.empty() ? nullptr : GetPlaceholder(accessory.occupiedSlots.front());
    if (!placeholder || !accessory.riggedModelPrefab) return;
    DestroyChildrens(*placeholder);
    accessory.riggedModelPrefab.Copy(*placeholder, {}, {});
}

void PlayerModelHelper::ClearPlaceholders() {
    for (Object* const placeholder : GetAllPlaceHolders()) DestroyChildrens(*placeholder);
}

}  // namespace Vontra::Zan::Mission::Player
