#include <doctest/doctest.h>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "npc/police/IPoliceManager.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/Queues.h"

using namespace Vontra;

namespace {

struct BusyStreets : Queues {
    BusyStreets() : Queues(Walkers::Many) {}
};

}  // namespace

TEST_CASE_FIXTURE(BusyStreets, "after a chase with shots the streets flow again") {
    auto& player = Bean<IPlayerManager>();
    player.FreezeHp(true);
    Bean<IPoliceManager>().ChangeCriminalPoints(750);
    for (int i = 0; i < 4; ++i) {
        const int car = Driving();
        if (car > 0) traffic.Hit(car, player.GetPlayerID(), 30, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
        Watch(10);
    }
    CHECK(Bean<IPoliceManager>().CurrentCriminalStars() == 3);
    Bean<IPoliceManager>().ResetCriminalPoints();
    StopWalkers(world);  // they have run wherever they could, and make half the work
    WatchFromAbove(world, {25, 0, 80});  // what stands in the way of others goes while he is away
    Run(40);
    WatchFromAbove(world, {25, 0, -40});
    Watch(2 * LightCycle + StartsUp);
    CHECK(StandLonger(2 * LightCycle) == 0);
}
