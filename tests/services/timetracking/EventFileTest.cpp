#include <doctest/doctest.h>

#include <sstream>

#include "core/container/SceneContext.h"
#include "engine/data/Value.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/items/ItemInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timetracking/TrackingHelper.h"
#include "tests/Game.h"
#include "vehicles/vehicle/VehiclePrototype.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "ten minutes of play leave their events in the file, in order") {
    auto& storage = Get<IStorageManager>();
    auto& tracking = Get<IGameplayTrackingManager>();
    Get<IPreferenceManager>().SaveValue("NeedShowRateUs", false);  // the game would wait for his answer
    Get<IGameModeManager>().RunGameMode("Playground");
    Run(1);
    SceneContext::Instance(world).GetBean<IPlayerManager>().TeleportPlayer({12, 0.1f, -30}, {}, true);
    Run(99);
    TrackGotVehicle(tracking, VehiclePrototype::Moto);
    storage.GiveReward({Currencies::Money, 300});
    CHECK(Get<ISpendCurrencyManager>().TryToSpendCurrency({{}, Currencies::Money, 250, ItemNames::SmallMedkit}));
    storage.ChangeItemCount(ItemNames::SmallMedkit, -1);
    Run(200);
    tracking.TrackEvent(TrackingId::PlayerDied, 1);
    Run(304);

    std::string events;
    std::istringstream lines(saves.Read("analytics.jsonl"));
    for (std::string line; std::getline(lines, line);) {
        const Value event = Value::Parse(line, "analytics");
        if (*event.Find("kind")->AsText() != "event") continue;
        events += *event.Find("name")->AsText();
        for (const auto& [name, value] : *event.Find("parameters")->AsMap()) {
            if (value.Number() != 0) events += " " + name + "=" + value.Write();
        }
        events += "\n";
    }
    CHECK(events == R"(st_session
re_day_0
gp_status
st_audience_-1
ti_ingame_20s
ti_ingame_1m
ti_ingame_2m
gp_status time=180 posX=12.0 posZ=-30.0 DefaultTime=180
gp_common time=180 GotMoto=1
gp_spend time=180 MoneyEarned=300 MoneySpent=250 HealUsed=1
ti_ingame_3m
ti_ingame_5m
gp_status time=360 posX=12.0 posZ=-30.0 DefaultTime=360
gp_kill time=360 PlayerDied=1
gp_status time=540 posX=12.0 posZ=-30.0 DefaultTime=540
ti_ingame_10m
)");
}
