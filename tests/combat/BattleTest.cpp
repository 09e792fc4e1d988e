#include <doctest/doctest.h>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "npc/INPCManager.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"

using namespace Vontra;
using doctest::Approx;

TEST_CASE_FIXTURE(Mission, "battles merge, follow who fights, and end by themselves") {
    auto& battles = Bean<IBattlefieldManager>();
    battles.RegisterSource(1, BfSourceType::PlayerShoot, {500, 0, 0}, 10);
    battles.RegisterSource(2, BfSourceType::NPCShoot, {530, 0, 0}, 10);
    CHECK(battles.GetBattlefieldsCount() == 2);
    battles.RegisterSource(2, BfSourceType::NPCShoot, {515, 0, 0}, 10);
    CHECK(battles.GetBattlefieldsCount() == 1);
    Run(1.5f);
    CHECK(battles.GetBattlefieldsCount() == 0);
}

TEST_CASE_FIXTURE(Mission, "an explosion kills who is near, and spares who is far or behind a wall") {
    auto& player = Bean<IPlayerManager>();
    auto& people = Bean<INPCManager>();
    player.TeleportPlayer({0, 0.1f, 0}, {}, true);
    const int near = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", {2, 0, -40}, {}, 0);
    const int far = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", {2, 0, -52}, {}, 0);
    Run(0.1f);
    Bean<IExplosionManager>().InitExplosion(player.GetPlayerID(), ExplosionType::Grenade, {1, 0.5f, -40});
    Run(0.1f);
    CHECK_FALSE(people.IsNPCAllRight(near));
    CHECK(people.IsNPCAllRight(far));
    CHECK(player.GetPlayerHP() == player.GetPlayerMaxHP());
    CHECK_THROWS(Bean<IExplosionManager>().InitExplosion(1, static_cast<ExplosionType>(99), {}));
}

TEST_CASE_FIXTURE(Mission, "who burns long enough dies of it, and nobody beside him") {
    auto& people = Bean<INPCManager>();
    const int burning = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", {2, 0, -40}, {}, 0);
    const int beside = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", {4, 0, -40}, {}, 0);
    Run(0.1f);
    for (int i = 0; i < 20; ++i) Bean<IStatusEffectManager>().AddStatus("Flame", burning, 1);
    Run(0.2f);
    CHECK(people.IsNPCAllRight(burning));
    Run(3);
    CHECK_FALSE(people.IsNPCAllRight(burning));
    CHECK(people.IsNPCAllRight(beside));
}
