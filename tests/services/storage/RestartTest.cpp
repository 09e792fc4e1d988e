#include <doctest/doctest.h>

#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "services/storage/IStorageManager.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

TEST_CASE("what the player buys is his after a restart") {
    const TestFolder saves;
    const auto play = [&](auto act) {
        engine::App app({.headless = true, .seed = 1, .saves = saves.path, .data = GAME_DATA});
        engine::World& world = app.GetWorld();
        world.GetScenes().Load("Menu", engine::LoadMode::Single);
        for (int frame = 0; frame < 50; ++frame) world.RunFrame(engine::Time::Step);
        return act(GlobalContext::Instance(world).GetBean<IStorageManager>());
    };
    play([](IStorageManager& storage) {
        storage.SetItemCount(Currencies::Money, 1734);
        storage.SetItemCount("Item/SmallMedkit", 3, Saving::AtOnce);
    });
    play([](const IStorageManager& storage) {
        CHECK(storage.Money() == 1734);
        CHECK(storage.GetItemCount("Item/SmallMedkit") == 3);
    });
}
