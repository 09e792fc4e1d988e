/*
 * Checks that textures and models are loaded when a helper is activated and let go after it is
 * deactivated. Each test starts the real manager in a TestContext, activates helpers and lets time
 * pass with Run(), since loading isn't finished at once. Until then a view shows its place holder.
 * Weapons made by one fixture share their materials, so what one of them loads can be seen on the
 * other.
 */
#include <doctest/doctest.h>

#include "core/loadassetmanager/ILoadAssetManager.h"
#include "core/loadassetmanager/LoadAssetsHelper.h"
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/textures/Texture.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

struct Fixture {
    TestContext test;
    // Stands before the manager because members are set up in this order, and the graphics should
    // be there when it starts.
    Graphics& graphics = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr);
    ILoadAssetManager& manager = test.Start<ILoadAssetManager>();
    const Material camouflage = Material::Create(), plain = Material::Create();

    /// A weapon that wears the texture.
    struct Weapon {
        ModelView& view;
        DynamicLoadAssetHelper helper;
    };
    Weapon Make(const char* texture = "Camouflage") {
        Weapon weapon{test.scene.Create("Weapon").Add<ModelView>(), {}};
        weapon.helper.AddTextureAsset(texture, camouflage, plain, weapon.view);
        // The same texture in a second slot, which one load must fill together with the main one.
        weapon.helper.AddSubTextureAsset(texture, "_Detail", camouflage);
        return weapon;
    }
    // Null while the material has no texture.
    std::shared_ptr<const Texture> Shown() const { return camouflage.GetTexture("_MainTex"); }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a texture is loaded once for all who wear it, and let go of some seconds after the last") {
    Weapon first = Make(), second = Make();
    manager.LoadAssetHelperActivated(first.helper);
    CHECK(first.view.GetMaterial() == plain);
    CHECK_FALSE(first.helper.IsLoaded());
    test.Run(0.1f);
    CHECK(first.view.GetMaterial() == camouflage);
    CHECK(first.helper.IsLoaded());
    REQUIRE(Shown());
    CHECK(Shown()->Width() == 4);
    CHECK(Shown()->Height() == 2);
    CHECK(camouflage.GetTexture("_Detail") == Shown());

    manager.LoadAssetHelperActivated(second.helper);
    // No wait is needed here, as the texture is loaded already.
    CHECK(second.view.GetMaterial() == camouflage);
    // A weak pointer, since a shared one would keep the texture alive and spoil the last check.
    const std::weak_ptr<const Texture> texture = Shown();
    manager.LoadAssetHelperDeactivated(first.helper);
    // Far longer than an unused texture is kept, but the second weapon still wears it.
    test.Run(25);
    CHECK(Shown() == texture.lock());
    manager.LoadAssetHelperDeactivated(second.helper);
    // The material loses the texture at once, while the manager holds on to it for a while. After
    // 6 seconds it comes back without loading; after 11 it is freed.
    CHECK_FALSE(Shown());
    test.Run(6);
    manager.LoadAssetHelperActivated(first.helper);
    CHECK(Shown() == texture.lock());
    manager.LoadAssetHelperDeactivated(first.helper);
    test.Run(11);
    CHECK(texture.expired());
}

TEST_CASE_FIXTURE(Fixture, "what can't be loaded leaves its place holder, and is tried anew later") {
    LogCapture log;
    Weapon weapon = Make("Nowhere");
    manager.LoadAssetHelperActivated(weapon.helper);
    test.Run(1);
    CHECK(weapon.view.GetMaterial() == plain);
    // One line for the failed try, although the weapon has two slots with this texture.
    CHECK(log.Take().size() == 1);
    manager.LoadAssetHelperDeactivated(weapon.helper);
    test.Run(30);
    manager.LoadAssetHelperActivated(weapon.helper);
    test.Run(1);
    // The failure isn't remembered for good: a later activation tries again and logs again.
    CHECK(log.Take().size() == 1);
}

TEST_CASE_FIXTURE(Fixture, "models come on demand too, and what a scene takes with it holds nothing") {
    Scene& scene = test.world.GetScenes().LoadNow("Empty", LoadMode::Additive);
    Object& object = test.world.GetTemplates().Get("Showcase").Copy(scene, {});
    const auto& view = *FindComponent<ModelView>(object);
    manager.LoadAssetHelperActivated(*FindComponent<LoadAssetsHelper>(object));
    CHECK(view.ModelName() == "bench");
    CHECK(view.GetMaterial().Name() == "Primer");
    test.Run(0.1f);
    CHECK(view.ModelName() == "sedan");
    // Keeps the material beyond its scene, so that its texture can be checked after the unload.
    const Material paint = view.GetMaterial();
    CHECK(paint.Name() == "Paint");
    CHECK(paint.GetTexture("_MainTex"));

    // The helper isn't deactivated by hand; unloading its scene has to release what it holds.
    test.world.GetScenes().Unload(scene);
    test.Run(0.1f);
    CHECK_FALSE(paint.GetTexture("_MainTex"));
}
