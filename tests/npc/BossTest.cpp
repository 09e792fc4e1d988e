#include <doctest/doctest.h>

#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/SceneContext.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "npc/QuestSpawns.h"
#include "npc/boss/BossArena.h"
#include "npc/boss/IBossManager.h"
#include "player/manager/IPlayerManager.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

struct Duel : Game {
    Duel() : Game("Playground") { Run(1); }
    template <class T>
    T& OfMission() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    IPlayerManager& player = OfMission<IPlayerManager>();
    IBossManager& bosses = OfMission<IBossManager>();

    /// With two places to go to.
    int Spawn(const char* name, Vec3 place) {
        BossTaskInfoContainer info;
        for (const float way : {-12.0f, 12.0f}) {
            info.keyPoints.push_back({place + Vec3(way, 0, 0), {}});
        }
        return bosses.SpawnBoss(name, place, {}, info);
    }
    void Shoot(int id, float damage) {
        OfMission<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(id, player.GetPlayerID(), damage,
                                                                        DamageType::Bullet, {}, {}, BodyPartType::Body);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Duel, "a boss hurts who stays where he aims, and his own rockets don't hurt him") {
    player.TeleportPlayer({200, 0.1f, 100}, {}, true);
    const int boss = Spawn("Boss/Desert", {200, 0, 118});
    const float health = player.GetPlayerHP();
    Run(6);
    CHECK(player.GetPlayerHP() < health);
    OfMission<IUniversalDialer>().Dial<IExplodableManager>(boss).Explode(boss, boss, {}, {}, 1e6f, DamageType::Fire, 0,
                                                                         {});
    CHECK(bosses.IsBossAlive(boss));
    Shoot(boss, 4999);
    CHECK(bosses.IsBossAlive(boss));
    Shoot(boss, 2);
    CHECK_FALSE(bosses.IsBossAlive(boss));
    Run(4);
    CHECK(bosses.IsContainsID(boss));
    Run(2);
    CHECK_FALSE(bosses.IsContainsID(boss));
}

TEST_CASE_FIXTURE(Duel, "two bosses of one kind think for themselves") {
    player.TeleportPlayer({200, 0.1f, 100}, {}, true);
    player.FreezeHp(true);
    const int first = Spawn("Boss/Ghetto", {200, 0, 125});
    Run(1.5f);
    const int second = Spawn("Boss/Ghetto", {240, 0, 100});
    const Vec3 places[] = {bosses.GetBossPosition(first), bosses.GetBossPosition(second)};
    Run(5);
    CHECK(Distance(bosses.GetBossPosition(first), places[0]) > 3);
    CHECK(Distance(bosses.GetBossPosition(second), places[1]) > 3);
    bosses.RemoveBoss(first);
    const Vec3 last = bosses.GetBossPosition(second);
    Run(6);
    CHECK(Distance(bosses.GetBossPosition(second), last) > 3);
    CHECK(bosses.GetBossPosition(first) == Vec3());
}

TEST_CASE_FIXTURE(Duel, "each boss kills who just stands before him") {
    std::vector<const BossArena*> arenas;
    for (const Object* const root : AllRoots(world)) {
        ForEachComponent<BossArena>(*root, Inactive::Skipped, [&](const BossArena& each) { arenas.push_back(&each); });
    }
    CHECK(arenas.size() == 5);
    HeldKeys refusal;  // of whatever is offered to a dead man
    for (const BossArena* const arena : arenas) {
        CAPTURE(arena->BossName());
        const Vec3 middle = arena->Pose().Position();
        player.TeleportPlayer(middle + Vec3(0, 0.1f, -12), {}, true);
        player.HealPlayer(1000);
        const int boss = bosses.SpawnBoss(arena->BossName(), middle, {}, arena->Info());
        float time = 0;
        for (; time < 120 && player.IsAlive(); time += 0.5f) {
            Run(0.5f);
            refusal.Hold(world.Get<Input>(), Key::Escape, world.GetTime().Scale() == 0 && !refusal.Any());
        }
        CHECK_FALSE(player.IsAlive());
        CHECK(time > 3);
        bosses.RemoveBoss(boss);
        player.Resurrect();
        Run(1);
    }
}
