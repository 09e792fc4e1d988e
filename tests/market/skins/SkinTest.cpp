#include <doctest/doctest.h>

#include "core/loadassetmanager/ILoadAssetManager.h"
#include "market/skins/ISkinManager.h"
#include "market/skins/SkinInfo.h"
#include "tests/Heard.h"
#include "tests/services/storage/StorageFixture.h"

using namespace Vontra;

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
