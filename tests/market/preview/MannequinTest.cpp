#include <doctest/doctest.h>

#include "combat/weapon/WeaponInfo.h"
#include "combat/weapon/WeaponParts.h"
#include "engine/animation/Animator.h"
#include "engine/data/Enum.h"
#include "engine/math/Random.h"
#include "engine/objects/Search.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/Models.h"
#include "market/preview/ShopMannequin.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "services/items/ClothesInfo.h"
#include "services/storage/IStorageManager.h"
#include "tests/player/Playground.h"

using namespace Vontra;

namespace {

struct Mannequin : Playground {
    ISlotsManager& slots = Get<ISlotsManager>();
    IDatabaseManager& catalogue = Get<IDatabaseManager>();
    Object& object = world.GetTemplates().Get("Person/Mannequin").Copy(world.GetScenes().Active(), {20, 0, -50});
    ShopMannequin& mannequin = *FindComponent<ShopMannequin>(object);
    Animator& animator = *FindComponent<Animator>(object);

    Mannequin() {
        mannequin.Init();
        Run(0.1f);
    }
    void Wear(const ClothesInfo& clothes) {
        Get<IStorageManager>().SetItemCount(clothes.GetName(), 1);
        if (!slots.IsItemEquipped(clothes.GetName())) slots.EquipItem(clothes.GetName());
    }
    Asset<AnimationClip> Clip(const char* name) { return world.GetAssets().Get<AnimationClip>(name); }
    std::string Shown(float after) {
        Run(after);
        return std::string(animator.State().name);
    }
};

/// All that can be seen of what somebody wears.
std::string Look(const Object& figure) {
    const auto& body = *FindComponent<PlayerModelHelper>(figure);
    std::string look;
    for (const EnumNames::Member& each : NamesOf(ClothesSlot()).Members()) {
        const auto slot = static_cast<ClothesSlot>(each.value);
        const ModelView* const renderer = body.GetRenderer(slot);
        if (renderer && renderer->Owner().IsActive()) look += renderer->ModelName() + " ";
        const Object* const place = body.GetPlaceholder(slot);
        for (const Object* const thing : place ? place->Children() : std::vector<Object*>()) {
            look += FindComponentBelow<ModelView>(*thing)->ModelName() + " ";
        }
    }
    return look;
}

}  // namespace

TEST_CASE_FIXTURE(Mannequin, "the figure in the shop wears what the player wears, whoever he is") {
    const auto clothes = catalogue.GetAllInfoByType<ClothesInfo>();
    Random random(5);
    for (int outfit = 0; outfit < 24; ++outfit) {
        Get<IPreferenceManager>().SaveValue("PersType", static_cast<CustomizationType>(outfit % 6));
        for (int i = 0; i < 4; ++i) Wear(*random.Pick<const ClothesInfo*>(clothes, nullptr));
        const ClothesInfo& gift = *random.Pick<const ClothesInfo*>(clothes, nullptr);
        mannequin.DressAsPlayerWith(gift);
        const std::string wouldLook = Look(object);
        Wear(gift);
        Run(0.1f);
        mannequin.DressAsPlayer(true);
        const std::string look = Look(object);
        CAPTURE(look);
        CHECK(wouldLook == look);
        CHECK(look == Look(Player().GetCurrentPlayerPresenter().GetModelHelper().Owner()));
    }
    CHECK(FindComponentBelow<ModelView>(FindComponent<PlayerModelHelper>(object)->WeaponPlaceholder()));
    mannequin.RedressToDefault();
    CHECK_FALSE(FindComponentBelow<ModelView>(FindComponent<PlayerModelHelper>(object)->WeaponPlaceholder()));
}

TEST_CASE_FIXTURE(Mannequin, "whatever he has on his back, the board there doesn't go through it") {
    const auto& body = *FindComponent<PlayerModelHelper>(object);
    // The parts of what hangs there, seen from his chest.
    const auto partsAt = [&](ClothesSlot slot) {
        const ModelView& view = *FindComponentBelow<ModelView>(*body.GetPlaceholder(slot));
        const Matrix place = animator.Bone(HumanBone::Chest)->Pose().ToWorld().Inverse() * view.Pose().ToWorld();
        std::vector<Bounds> boxes;
        for (const Part& part : world.Get<Graphics>().GetModels().Get(view.ModelName()).parts) {
            const Vec3 inside = part.Reach() - Vec3::One() * 0.005f;  // they may touch
            if (part.joint == 0) boxes.push_back(Bounds{{}, inside}.Moved(place * part.place));
        }
        return boxes;
    };
    const auto& board = catalogue.GetInfo<ClothesInfo>("Clothes/Skateboards/Street");
    for (const ClothesInfo* const pack : catalogue.GetAllInfoByType<ClothesInfo>()) {
        if (pack->occupiedSlots != std::vector{ClothesSlot::BackPack}) continue;
        CAPTURE(pack->GetName());
        mannequin.SetAccessories({pack, &board});
        for (const Bounds& a : partsAt(ClothesSlot::BackPack)) {
            for (const Bounds& b : partsAt(ClothesSlot::SkateBoardChest)) CHECK_FALSE(a.Overlaps(b));
        }
    }
}

TEST_CASE_FIXTURE(Mannequin, "in the shop he has both hands on every gun, as in the street") {
    for (const RangeWeaponInfo* const gun : catalogue.GetAllInfoByType<RangeWeaponInfo>()) {
        const Template& grip = gun->weaponIKSettings.IKPointsPrefab;
        const auto* const pose = catalogue.FindInfo<ShopPreviewAnimationInfo>(gun->shopPreviewAnim);
        if (!grip || !pose) continue;
        CAPTURE(gun->GetName());
        const auto& points = *FindComponent<WeaponIKPoints>(grip.Copy(world.GetScenes().Active(), {}));
        mannequin.SetWeaponModel(gun);
        mannequin.Animate(pose->animation, pose->animationType);
        Run(1);
        const auto between = [](const Object& a, const Object& b) {
            return Distance(a.Pose().Position(), b.Pose().Position());
        };
        CHECK(between(*animator.Bone(HumanBone::LeftHand), *animator.Bone(HumanBone::RightHand)) ==
              doctest::Approx(between(*points.leftHandPoint, *points.rightHandPoint)).epsilon(0.05));
    }
}

TEST_CASE_FIXTURE(Mannequin, "he shows one thing after the other, and holds a gun until he gets something else") {
    const auto hat = Clip("ShopHats"), gun = Clip("Aim");
    CHECK(Shown(0) == "Idle");
    mannequin.Animate(hat, ShopPreviewAnimationType::IdleAfterFinish);
    CHECK(Shown(1) == "Preview1");
    mannequin.Animate(hat, ShopPreviewAnimationType::IdleAfterFinish);
    CHECK(Shown(1) == "Preview1");
    CHECK(Shown(3) == "Idle");

    mannequin.Animate(gun, ShopPreviewAnimationType::StayOnAnimation);
    for (int i = 0; i < 3; ++i) {
        CHECK(Shown(3) == "Preview2");
        mannequin.RedressToDefault();  // the screen shows the same gun again
        mannequin.Animate(gun, ShopPreviewAnimationType::StayOnAnimation);
    }
    mannequin.Animate(hat, ShopPreviewAnimationType::IdleAfterFinish);
    CHECK(Shown(1) == "Preview1");
    mannequin.Animate({}, ShopPreviewAnimationType::IdleAfterFinish);
    CHECK(Shown(3) == "Idle");
}
