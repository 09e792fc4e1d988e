/*
 * Collects arenas from scenes as they load, then checks the player's distance to each of them
 * every frame. Coming in spawns the arena's boss and freezes criminal points; leaving, dying or
 * losing the arena removes him and unfreezes them. The stored boss ID is the whole state of a
 * fight, and the pedestrian hooks read it too.
 */
#include <algorithm>

#include "engine/objects/Scene.h"
#include "npc/boss/BossArena.h"
#include "npc/boss/IBossManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/district/IDistrictManager.h"

namespace Vontra::StandIns {

/// In the playground bosses wait in their arenas for whoever comes in; in the city quests bring them. Neither police
/// nor gangs join them.
class BossArenas final : public Component, public virtual IPedestrianSender, public virtual IPostResolved {
    COMPONENT()

    static constexpr float LeavingDistance = 30;  // m, beyond the arena: he may flee from a charge
    static constexpr int Nobody = -1;

    Inject<IBossManager> bossManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDistrictManager> districtManager;

    struct Arena {
        // Turns false once the arena object is gone, which OnFrame relies on to end the fight and
        // drop the entry.
        Ref<Zan::Mission::Boss::BossArena> place;
        int boss = Nobody;  // also a dead one, until the player leaves
    };
    std::vector<Arena> arenas;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&BossArenas::OnSceneLoaded>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        // Without the playground scene no arenas are gathered, so the rest of the component stays
        // idle.
        if (!parameters.scene || !loadSceneManager->IsMissionSceneLoaded("Playground")) return;
        for (Object* const root : parameters.scene->Roots()) {
            ForEachComponent<Zan::Mission::Boss::BossArena>(
                *root, Inactive::Skipped, [this](Zan::Mission::Boss::BossArena& each) { arenas.push_back({&each}); });
        }
    }
    void OnFrame() override {
        for (Arena& arena : arenas) {
            const bool isFought = arena.boss != Nobody;
            // The edge moves outwards during a fight: with a radius of 20, it begins at 20 m or
            // nearer and ends beyond 50 m. A dead player counts as outside.
            const bool isIn = playerManager->IsAlive() && IsIn(arena, isFought ? LeavingDistance : 0);
            if (isIn && !isFought && policeManager->CurrentCriminalStars() == 0) Begin(arena);
            if (!isIn && isFought) End(arena);
        }
        // Must follow the loop: a vanished arena first counts as left, so End still removes its
        // boss and unfreezes the points.
        std::erase_if(arenas, [](const Arena& each) { return !each.place; });
    }
    bool IsIn(const Arena& arena, float margin) const {
        return arena.place && Distance(playerManager->GetPlayerPosition(), arena.place->Pose().Position()) <=
                                  arena.place->radius + margin;
    }
    void Begin(Arena& arena) {
        const Transform& middle = arena.place->Pose();
        arena.boss =
            bossManager->SpawnBoss(arena.place->BossName(), middle.Position(), middle.Rotation(), arena.place->Info());
        policeManager->ToggleFreezeCriminalPoints(true);
    }
    void End(Arena& arena) {
        // Clears the ID while handing it over, so the next entry spawns a new boss.
        bossManager->RemoveBoss(std::exchange(arena.boss, Nobody));
        policeManager->ToggleFreezeCriminalPoints(false);
    }
    bool IsAnyFought() const {
        return std::ranges::any_of(arenas, [](const Arena& each) { return each.boss != Nobody; });
    }
    int Order() const override { return 5; }
    std::string NeedSpawnPedestrian(int sector, Vec3) override {
        return IsAnyFought() ? districtManager->GetPedestrianForSector(sector) : std::string();
    }
    // During any fight a usual count of 4 becomes 0; otherwise it passes through unchanged.
    int MaxGuardsCount(const std::string&, int usual) const override { return IsAnyFought() ? 0 : usual; }
};

}  // namespace Vontra::StandIns
