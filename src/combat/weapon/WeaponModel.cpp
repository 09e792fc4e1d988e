#include "combat/weapon/WeaponParts.h"
#include "core/pool/IInitable.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "player/skins/SkinHelper.h"

namespace Vontra::Zan::Common::Weapon {

namespace {

/// What makes a weapon of a model: its member "game" in data/models.
struct WeaponRecipe {
    Vec3 FIELD(muzzle, {}, "cm");           ///< seen from the hand, like all places
    Vec3 FIELD(shells, {}, "cm");           ///< where they come out; at the muzzle: nowhere else
    std::string FIELD(round, "", "Model");  ///< a model of what sticks out of it while it is loaded
    std::string FIELD(item, "", "Weapon");  ///< whose skins it wears
};

}  // namespace

/// Puts a weapon together for someone's hand.
class WeaponModel final : public Component, public IInitable {
    COMPONENT()

    std::string FIELD(model, "", "Model");

    Ref<Object> round;

    void OnCreated() override {
        if (model.empty()) return;
        Models& models = GetWorld().Get<Graphics>().GetModels();
        const auto recipe = models.GameSettings<WeaponRecipe>(model, GetWorld().GetAssets());
        AddPlace<WeaponMuzzlePseudoTag>("Muzzle", recipe.muzzle);
        AddPlace<WeaponSubShootVFXPseudoTag>("Shells", recipe.shells == Vec3() ? recipe.muzzle : recipe.shells);
        auto& view = Owner().Add<ModelView>();
        view.SetModel(model);
        if (!recipe.round.empty()) {
            round = &AddPlace<WeaponRoundPseudoTag>("Round", {});
            round->Add<ModelView>().SetModel(recipe.round);
        }
        if (!recipe.item.empty()) Owner().Add<SkinHelper>().SetUp(recipe.item, view);
    }
    void Init() override {
        if (round) round->SetActive(true);  // whoever had it before may have left it empty
    }
    void DeInit() override {}

    template <class Tag>
    Object& AddPlace(const char* name, Vec3 position) {
        Object& place = Owner().GetScene().Create(name, &Owner());
        place.Pose().SetLocalPosition(position * 0.01f);
        place.Add<Tag>();
        return place;
    }
};

}  // namespace Vontra::Zan::Common::Weapon
