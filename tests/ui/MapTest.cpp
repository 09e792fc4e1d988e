#include <doctest/doctest.h>

#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/layout/Rows.h"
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

TEST_CASE_FIXTURE(Game, "the job that he has won is followed by its next difficulty") {
    QuestWithDifficultsMapInfo job;
    job.QuestsInfos.resize(3);
    for (QuestMapInfo& level : job.QuestsInfos) level.IsAvailableToStart = true;
    auto& map = Get<IMapView>();
    map.Open();
    const auto first = [&] {
        map.ShowInfoPanel(job);
        Run(0.1f);
        const Object& focused = world.Get<Widgets>().GetFocus().Get()->Owner();
        return FindComponentAbove<Rows>(focused)->IndexOf(focused);
    };
    CHECK(first() == 0);
    job.QuestsInfos[0].StarsValue = 2;
    CHECK(first() == 1);
    job.QuestsInfos[1].StarsValue = job.QuestsInfos[2].StarsValue = 1;
    CHECK(first() == 0);
}
