#include "market/preview/ShopMannequin.h"

#include "combat/weapon/WeaponInfo.h"
#include "core/extensions/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "player/presenters/PlayerModelHelper.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Global::Market {

DEFINE_COMPONENT(ShopMannequin)

using Mission::Player::PlayerModelHelper;

namespace {

/// Two slots for what he shows, used in turn.
struct PreviewSlot {
    const char* clip;
    NameId trigger;
};
const PreviewSlot previewSlots[] = {{"PreviewAnimation", "Preview1"}, {"PreviewAnimation2", "Preview2"}};
const NameId animationType = "AnimationType";

}  // namespace

void ShopMannequin::Init() {
    body = FindComponent<PlayerModelHelper>(Owner());
    animator = FindComponentBelow<Animator>(Owner(), Inactive::Included);
    originalController = animator->Controller();
    startPosition = animator->Pose().LocalPosition();
    startRotation = animator->Pose().LocalRotation();
    animator->rootMotion = false;
    hands.Init(*animator);
}

void ShopMannequin::DeInit() {
    animator->Pose().SetLocal(startPosition, startRotation, animator->Pose().LocalScale());
    animator->SetController(originalController);
    currentClip = {};
    RedressToDefault();
}

void ShopMannequin::RedressToDefault() {
    SetWeaponModel(nullptr);
    RedressInDefaults();
    body->ClearPlaceholders();
    Animate({}, ShopPreviewAnimationType::IdleAfterFinish);
}

void ShopMannequin::RedressInDefaults() {
    std::vector<const ClothesInfo*> clothes = databaseManager->GetAllInfoByType<ClothesInfo>();
    std::erase_if(clothes, [](const ClothesInfo* info) { return !info->isDefaultCloth; });
    Redress(clothes);
}

void ShopMannequin::DressAsPlayer(bool withWeapon) {
    RedressToDefault();
    Redress(slotsManager->GetAllEquippedClothes());
    if (!withWeapon) return;
    const WeaponInfo* last = nullptr;
    for (const IInfo* const item : slotsManager->GetAllEquippedItems()) {
        if (const auto* const weapon = dynamic_cast<const WeaponInfo*>(item)) last = weapon;
    }
    SetWeaponModel(last);
}

void ShopMannequin::DressAsPlayerWith(const ClothesInfo& clothes) {
    RedressToDefault();
    std::vector<const ClothesInfo*> worn = slotsManager->GetAllEquippedClothes();
    std::erase_if(worn, [&](const ClothesInfo* each) { return each->IsInPlaceOf(clothes); });
    worn.push_back(&clothes);
    Redress(worn);
}

void ShopMannequin::SetClothes(const std::vector<const ClothesInfo*>& clothes) {
    RedressInDefaults();
    Redress(clothes);
}

void ShopMannequin::SetAccessories(const std::vector<const ClothesInfo*>& accessories) {
    body->ClearPlaceholders();
    Redress(accessories);
}

void ShopMannequin::Redress(const std::vector<const ClothesInfo*>& clothes) {
    const auto wearer = preferenceManager->LoadValue("PersType", CustomizationType::None);
    for (const ClothesInfo* const info : clothes) body->PutOn(*info, wearer);
}

void ShopMannequin::SetWeaponModel(const ShopItemInfo* weapon) {
    if (weaponModel) poolManager->ReturnToPool(weaponModel.Get());
    weaponModel = {};
    const auto* const gun = dynamic_cast<const IRangeWeapon*>(weapon);
    hasGun = gun;
    if (gun) hands.SetRangeWeaponConfig(*gun);
    if (!weapon || !weapon->shopModel) return;
    Object& model = poolManager->GetFromPool(weapon->shopModel);
    weaponModel = &model;
    if (ISkinHelper* const skinHelper = FindComponent<ISkinHelper>(model)) {
        skinManager->SetUpSkinOnModel(*skinHelper, SkinChoice::Current);
    }
    model.SetParent(&body->WeaponPlaceholder());
    model.Pose().SetLocal({}, {}, model.Pose().LocalScale());
}

void ShopMannequin::Animate(const Asset<AnimationClip>& clip, ShopPreviewAnimationType type) {
    const bool canShow = static_cast<bool>(animator->Controller().Clip(previewSlots[0].clip));
    if (!canShow) return;  // a film moves him otherwise
    animator->SetInt(animationType, clip ? static_cast<int>(type) : 0);
    if (!clip || IsShowing(clip)) return;
    for (const PreviewSlot& slot : previewSlots) animator->ResetTrigger(slot.trigger);
    const PreviewSlot& slot = previewSlots[nextSlot];
    nextSlot = 1 - nextSlot;
    animator->Controller().SetClip(slot.clip, clip);
    animator->SetTrigger(slot.trigger);
    currentClip = clip;
}

bool ShopMannequin::IsShowing(const Asset<AnimationClip>& clip) const {
    return clip == currentClip && (animator->State().name != "Idle" || animator->IsInTransition());
}

/// He holds a gun as he does in the street, but a little to his right, where more of it is seen than its muzzle.
void ShopMannequin::OnAnimatorIk(Animator& figure, int) {
    constexpr float TimeToRaise = 0.25f;  // s
    const bool showsGun = hasGun && figure.State().name != "Idle";
    handsWeight = MoveTowards(handsWeight, showsGun ? 1 : 0, GetTime().UnscaledDelta() / TimeToRaise);
    hands.SetIKWeight(handsWeight);
    hands.SetPlayerLookAtDirection(Pose().DirectionToWorld({1, 0, 1}));
    hands.ProcessUpdate();
    hands.ProcessPlayerAnimatorIK();
}

// Films and shops move his own animator, so that it goes on below their object, too.
void ShopMannequin::SetAnimatorObject(Object& newRoot) { Owner().SetParent(&newRoot); }
void ShopMannequin::ReturnAnimatorControl() { Owner().SetParent(nullptr); }

std::vector<Object*> ShopMannequin::GetAllPlaceHolders() const { return body->GetAllPlaceHolders(); }
void ShopMannequin::ClearPlaceholder(Object& placeHolder) { DestroyChildrens(placeHolder); }

}  // namespace Vontra::Zan::Global::Market
