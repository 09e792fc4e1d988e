#include <doctest/doctest.h>

#include "core/pool/IPoolManager.h"
#include "core/pool/IReturnWatcher.h"
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "player/skins/ISkinManager.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

namespace {

class SkinnedGun final : public Component, public virtual ISkinHelper {
    COMPONENT()
    Visual& GetRenderer() override { return *FindComponent<Visual>(Owner()); }
    const std::string& GetItemName() const override {
        static const std::string name = "Gun";
        return name;
    }
};

struct FakeSkins : ISkinManager, IReturnWatcher {
    std::string worn;

    const SkinInfo* HaveSkinInfoForItem(const std::string&) const override { return nullptr; }
    std::vector<SkinDetail> GetSkinInfoForItem(const std::string&) const override { return {}; }
    void ChangeSkinActive(const std::string&) override {}
    void SetUpSkinOnModel(ISkinHelper& skinHelper, SkinChoice) override { worn = skinHelper.GetItemName(); }
    void DeactivateSkin(ISkinHelper&) override { worn.clear(); }
    void ReturnedToPool(Object&) override { worn.clear(); }
};

struct Fixture {
    FakeDatabaseManager database{R"({
        Shop: {type: "ResourceInfo", resource: "Showroom"},
        Ruin: {type: "ResourceInfo", resource: "Nowhere"},
        Gun: {type: "WeaponInfo", shopModel: "GunModel"},
        Cake: {type: "ItemInfo"}})"};
    FakeLoadSceneManager scenes;
    FakePreferenceManager preferences;
    FakeSkins skins;
    TestContext test{database, scenes, preferences, skins};
    Graphics& graphics = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr);
    IPoolManager& pools = test.Start<IPoolManager>();
    IStorageManager& storage = test.Start<IStorageManager>();
    IResourceLoadManager& manager = test.Start<IResourceLoadManager>();
    std::vector<Ref<Object>> loaded;

    void Load(const char* name, EventContextType contextType = EventContextType::Scene) {
        manager.LoadResource(
            name, [this](Object* object) { loaded.emplace_back(object); }, contextType);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "each caller gets an object of his own, and null for what can't be read") {
    for (const char* name : {"None", "", "Castle"}) Load(name);
    test.Run(0.1f);
    CHECK(loaded.empty());

    LogCapture log;
    for (const char* name : {"Shop", "Ruin", "Shop"}) Load(name);
    CHECK(loaded.empty());
    test.Run(0.1f);
    REQUIRE(loaded.size() == 3);
    REQUIRE(loaded[0]);
    CHECK(loaded[0]->Pose().Position() == Vec3(0, 0, 50));
    CHECK_FALSE(loaded[1]);
    CHECK(log.Take().size() == 1);
    CHECK(loaded[2]);
    CHECK_FALSE(loaded[2] == loaded[0]);
    manager.UnloadResource(loaded[0].Get());
    manager.UnloadResource(loaded[1].Get());
    CHECK_FALSE(loaded[0]);
    CHECK(loaded[2]);
}

TEST_CASE_FIXTURE(Fixture, "the end of a mission drops what it still waits for, and takes what it has got") {
    const auto changeScenes = [&] { test.world.GetScenes().LoadNow("Empty", LoadMode::Single); };
    changeScenes();
    Load("Shop");
    Load("Shop", EventContextType::Global);
    scenes.Announce<UnloadSceneEvent>(SceneType::Location);
    scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
    test.Run(0.1f);
    CHECK(loaded.size() == 1);
    Load("Shop");
    test.Run(0.1f);
    REQUIRE(loaded[1]);
    changeScenes();
    CHECK(loaded[0]);
    CHECK_FALSE(loaded[1]);
}

TEST_CASE_FIXTURE(Fixture, "items on display are grey until they are bought") {
    Load("Shop");
    test.Run(0.1f);
    const Object& table = *loaded[0]->Find("Table");
    const auto shown = [&] { return FindComponentBelow<ModelView>(table); };
    REQUIRE(table.Children().size() == 1);
    CHECK(shown()->Pose().Position() == Vec3(0, 1, 50));
    CHECK(shown()->GetMaterial().Name() == "Primer");
    CHECK(skins.worn == "");

    storage.SetItemCount("Gun", 1);
    REQUIRE(table.Children().size() == 1);
    CHECK(shown()->GetMaterial().Name() == "Paint");
    CHECK(skins.worn == "Gun");
    const Ref<Object> model = &shown()->Owner();
    manager.UnloadResource(loaded[0].Get());
    REQUIRE(model);
    CHECK_FALSE(pools.PrefabOf(model.Get()));
}
