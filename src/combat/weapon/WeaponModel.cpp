#include "combat/weapon/WeaponParts.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/ModelView.h"
#include "market/skins/SkinHelper.h"

namespace Vontra::Zan::Common::Weapon {

namespace {

/// What makes a weapon of a model: its member "game" in data/models.
struct WeaponRecipe {
    Vec3 FIELD(muzzle, {}, "cm");               ///< seen from the hand, like all places
    Vec3 FIELD(shells, {}, "cm");               ///< where they come out; at the muzzle: nowhere else
    std::string FIELD(item, "", "Weapon");      ///< whose skins it wears
};

}  // namespace

/// Puts a weapon together for someone's hand.
class WeaponModel final : public Component {
    COMPONENT()

    std::string FIELD(model);

    void OnCreated() override {
        if (model.empty()) return;
        Models& models = GetWorld().Get<Graphics>().GetModels();
        const auto recipe = models.GameSettings<WeaponRecipe>(model, GetWorld().GetAssets());
        AddPlace<WeaponMuzzlePseudoTag>("Muzzle", recipe.muzzle);
        AddPlace<WeaponSubShootVFXPseudoTag>("Shells", recipe.shells == Vec3() ? recipe.muzzle : recipe.shells);
        auto& view = Owner().Add<ModelView>();
        view.SetModel(model);
        if (!recipe.item.empty()) Owner().Add<SkinHelper>().SetUp(recipe.item, view);
    }
    template <class Tag>
    void AddPlace(const char* name, Vec3 position) {
        Object& place = Owner().GetScene().Create(name, &Owner());
        place.Pose().SetLocalPosition(position * 0.01f);
        place.Add<Tag>();
    }
};

}  // namespace Vontra::Zan::Common::Weapon
