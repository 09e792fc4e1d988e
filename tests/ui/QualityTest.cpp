#include <doctest/doctest.h>

#include "engine/render/PictureQuality.h"
#include "tests/Game.h"
#include "tests/ManagerTest.h"
#include "ui/options/IQualityManager.h"

using namespace Vontra;

TEST_CASE("a quality changes the picture, once, and only if there is such a quality") {
    Game game;
    game.Run(3);  // then it is known whether the resolution counts
    auto& qualities = game.Get<IQualityManager>();
    const auto& picture = game.world.Get<PictureQuality>();
    const float height = picture.Resolution().y;
    const int best = qualities.GetConfigsCount() - 1;
    CHECK(qualities.GetCurrentConfigIndex() == best);

    auto changes = Hear<QualityChangeEvent>(qualities);
    qualities.SetConfig(0);
    qualities.SetConfig(0);
    CHECK(changes.all.size() == 1);
    CHECK(picture.Resolution().y == doctest::Approx(height / 2));
    CHECK(picture.Level() == 0);
    CHECK(qualities.GetMaxParkingCarCount() < 32);

    for (const int none : {-1, best + 1}) CHECK_THROWS(qualities.SetConfig(none));
    CHECK(qualities.GetCurrentConfigIndex() == 0);
}
