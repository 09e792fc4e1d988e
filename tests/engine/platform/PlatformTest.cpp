/*
 * Sets up the platform's services in a world the way a game does, and checks that each can be
 * found by its interface. A script then runs in the world's frames and changes the clock and
 * network, which shows that its commands reach the same services that the game sees. The commands
 * must be added to the player before the first frame runs it.
 */
#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/Platform.h"
#include "engine/platform/PlatformCommands.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/analytics/Analytics.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/SystemClock.h"
#include "engine/platform/http/Http.h"
#include "engine/platform/packs/AssetPacks.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/platform/remote/RemoteConfig.h"
#include "engine/platform/store/Store.h"
#include "engine/script/ScriptPlayer.h"
#include "tests/engine/platform/FakeCards.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

TEST_CASE("the game finds each service by its interface, and scripts change the machine") {
    const TestFolder folder;
    folder.Write("test.play", "clock forward 1.00:00:00\nclock back 01:00:00\nnetwork off\n");
    const Files files(GAME_DATA);
    FakeCards cards;
    World world(files);
    // The folders lie inside the test's own, so nothing is written among the user's files.
    AddPlatform(world, files, {folder / "saves", folder / "packs", folder / "pictures"}, nullptr);
    AddPlatformWithCards(world, cards);
    CHECK(world.GetAssets().Mistakes().empty());
    CHECK(world.Find<Preferences>());
    CHECK(world.Find<Http>());
    CHECK(world.Find<Analytics>());
    CHECK(world.Find<AssetPacks>());
    CHECK(world.Find<RemoteConfig>());
    CHECK(world.Find<Adverts>());
    CHECK(world.Find<Store>());

    auto& player = world.AddSystem<ScriptPlayer>(folder / "test.play");
    AddPlatformCommands(player, world);
    const auto& clock = world.Get<SystemClock>();
    // Taken before the first frame, as the script starts to move the clock with it.
    const DateTime before = clock.Now();
    while (!player.IsOver()) world.RunFrame(1);
    // A day forward and an hour back make 23 hours; the second is the length of the one frame that
    // the script needs.
    CHECK(clock.Now() - before == TimeSpan::FromHours(23) + TimeSpan::FromSeconds(1));
    CHECK(!world.Get<Device>().IsNetworkReachable());
}
