#include <doctest/doctest.h>

#include "combat/weapon/WeaponParts.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "engine/objects/Search.h"
#include "engine/render/Graphics.h"
#include "player/skins/SkinHelper.h"
#include "player/skins/SkinInfo.h"
#include "tests/Heard.h"
#include "tests/services/storage/StorageFixture.h"

using namespace Vontra;

TEST_CASE("a model gets its skin as soon as that is loaded, and its own colours back") {
    FakeDatabaseManager database(R"({
        Plain: {type: "SkinInfo", belongsItemName: "Gun", defaultSkin: true},
        Tiger: {type: "SkinInfo", belongsItemName: "Gun", skinTextureInfos: [{Material: "Skin/Tiger", TextureAddress: "Skin/Tiger"}]}})");
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    TestContext test(database, preferences, scenes);
    test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), static_cast<Window*>(nullptr));
    test.Start<ILoadAssetManager>();
    auto& skins = test.Start<ISkinManager>();
    Object& gun = test.world.GetTemplates().Get("Weapon/Gun:pistol1").Copy(test.scene);
    auto& helper = *FindComponent<ISkinHelper>(gun);
    const Visual& model = helper.GetRenderer();
    FindComponent<SkinHelper>(gun)->SetUp("Gun", helper.GetRenderer());
    CHECK(FindComponentBelow<WeaponMuzzlePseudoTag>(gun)->Pose().Position().z > 0.2f);

    skins.ChangeSkinActive("Tiger");
    skins.SetUpSkinOnModel(helper, SkinChoice::Current);
    test.Run(0.5f);
    CHECK(model.GetMaterial().GetTexture("_MainTex"));
    skins.SetUpSkinOnModel(helper, SkinChoice::Default);
    test.Run(0.1f);
    CHECK_FALSE(model.GetMaterial());
}

TEST_CASE("an item wears its own look until the player chooses another one") {
    FakeDatabaseManager database(R"({
        Plain: {type: "SkinInfo", belongsItemName: "Gun", defaultSkin: true}, Chrome: {type: "SkinInfo", belongsItemName: "Gun"},
        Stripes: {type: "SkinInfo", belongsItemName: "Knife"}})");
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    TestContext test(database, preferences, scenes);
    auto& skins = test.Start<ISkinManager>();
    const auto news = Hear<SkinEvent>(skins);
    const auto worn = [&](const char* item) {
        const SkinInfo* const skin = skins.HaveSkinInfoForItem(item);
        return skin ? skin->GetName() : "nothing";
    };
    CHECK(worn("Gun") == "Plain");
    CHECK(worn("Knife") == "nothing");
    skins.ChangeSkinActive("Chrome");
    CHECK(worn("Gun") == "Chrome");
    CHECK(news.all.at(0).ItemName == "Gun");
    CHECK_THROWS_WITH(skins.ChangeSkinActive("Gold"), "no skin with name: Gold");
    preferences.SaveValue("skinGun", std::string("Gold"));  // from a game that had it
    CHECK(worn("Gun") == "Plain");
}
