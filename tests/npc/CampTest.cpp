#include <doctest/doctest.h>

#include <map>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/SceneContext.h"
#include "engine/objects/Search.h"
#include "npc/camp/ICampManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "tests/Game.h"
#include "world/pickups/PickupObject.h"

using namespace Vontra;

namespace {

/// Before the camp of the playground, which has six people.
struct BeforeTheCamp : Game {
    BeforeTheCamp() : Game("Playground") {
        Run(1);
        player.TeleportPlayer({-220, 0.1f, -40}, {}, true);
        Run(0.5f);
    }
    template <class T>
    T& OfMission() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    IPlayerManager& player = OfMission<IPlayerManager>();
    INPCManager& fighters = OfMission<INPCManager>();
    ICampManager& camps = OfMission<ICampManager>();

    std::vector<int> Idle() {
        std::vector<NPCTarget> all;
        OfMission<IPedestrianManager>().FillNPCTargetsList(all);
        std::vector<int> ids;
        for (const NPCTarget& each : all) ids.push_back(each.ID);
        return ids;
    }
    void Shoot(int id, float damage) {
        OfMission<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            id, player.GetPlayerID(), damage, DamageType::Bullet, {}, Vec3::Forward(), BodyPartType::Body);
    }
    int CountLying() {
        int count = 0;
        for (Object* root : engine::AllRoots(world)) count += root->IsActive() && FindComponent<PickupObject>(*root);
        return count;
    }
};

}  // namespace

TEST_CASE_FIXTURE(
    BeforeTheCamp,
    "a gang stands about until one of them is shot at; the last one leaves their money, and nobody comes after him") {
    const std::vector<int> gang = Idle();
    REQUIRE(gang.size() == 6);
    CHECK_FALSE(camps.IsPlayerFightInCamp());
    Shoot(gang[2], 1);
    CHECK(Idle().empty());
    CHECK(fighters.GetManagedNPCCount() == 6);
    CHECK(camps.IsPlayerFightInCamp());
    Run(1);
    const int before = CountLying();
    for (const int id : gang) Shoot(id, 1e6f);
    CHECK_FALSE(camps.IsPlayerFightInCamp());
    Run(1);
    const auto notices = Get<IGameNotificationsManager>().GetActualNotifications();
    CHECK(std::ranges::count_if(
              notices, [](const auto& each) { return each.ViewParams.Text.starts_with("Camp cleared!"); }) == 1);
    Run(2);
    CHECK(CountLying() >= before + 4);
    Run(8);
    CHECK(fighters.GetManagedNPCCount() == 0);
    CHECK(Idle().empty());
}

TEST_CASE_FIXTURE(BeforeTheCamp, "who comes too near fights all of them, and who runs far away is left alone") {
    player.TeleportPlayer({-220, 0.1f, -21}, {}, true);
    Run(0.1f);
    CHECK(Idle().size() == 6);
    player.TeleportPlayer({-220, 0.1f, -19}, {}, true);
    Run(0.1f);
    CHECK(camps.IsPlayerFightInCamp());
    player.TeleportPlayer({-110, 0.1f, 0}, {}, true);
    Run(4.5f);
    CHECK(fighters.GetManagedNPCCount() == 6);
    Run(3);
    CHECK(fighters.GetManagedNPCCount() == 0);
    CHECK_FALSE(camps.IsPlayerFightInCamp());
}
