#include <doctest/doctest.h>

#include "engine/ui/testing/ScreenProbe.h"
#include "tests/Game.h"
#include "ui/map/IMapView.h"
#include "ui/map/QuestMapInfo.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "of the difficulties that he can't play yet only the easiest leads to what has to grow") {
    QuestWithDifficultsMapInfo job;
    job.QuestsInfos.resize(3);
    job.QuestsInfos[1].IsMechanicLevelEnough = job.QuestsInfos[2].IsMechanicLevelEnough = false;
    auto& map = Get<IMapView>();
    map.Open();
    const auto ways = [&] {
        map.ShowInfoPanel(job);
        Run(0.1f);
        const ScreenProbe screen(world);
        std::string all;
        for (const char* const part : {"0/", "1/", "2/"}) {
            for (const auto& way : screen.Children(std::string("Parts/") + part + "LockedRow")) all += part + way + " ";
        }
        return all;
    };
    CHECK(ways() == "0/Start 1/Locked 2/Padlock ");
    job.QuestsInfos[1].IsMechanicLevelEnough = true;
    CHECK(ways() == "0/Start 1/Start 2/Locked ");
    job.QuestsInfos[1].WaitsForOthers = true;  // until the first is won
    CHECK(ways() == "0/Start 1/Padlock 2/Locked ");
}
