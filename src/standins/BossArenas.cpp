#include "engine/objects/Scene.h"
#include "npc/boss/BossArena.h"
#include "npc/boss/IBossManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::StandIns {

/// Until quests lead to them, bosses wait in their arenas for whoever comes in.
class BossArenas final : public Component, public virtual IPostResolved {
    COMPONENT()

    static constexpr float LeavingDistance = 15;  // m, beyond the arena
    static constexpr int Nobody = -1;

    Inject<IBossManager> bossManager;
    Inject<IPlayerManager> playerManager;
    Inject<ILoadSceneManager> loadSceneManager;

    struct Arena {
        Ref<Zan::Mission::Boss::BossArena> place;
        int boss = Nobody;  // also a dead one, until the player leaves
    };
    std::vector<Arena> arenas;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&BossArenas::OnSceneLoaded>(this), EventContextType::Scene);
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.scene) return;
        for (Object* const root : parameters.scene->Roots()) {
            ForEachComponent<Zan::Mission::Boss::BossArena>(
                *root, Inactive::Skipped, [this](Zan::Mission::Boss::BossArena& each) { arenas.push_back({&each}); });
        }
    }
    void OnFrame() override {
        std::erase_if(arenas, [](const Arena& each) { return !each.place; });
        for (Arena& arena : arenas) {
            const Transform& middle = arena.place->Pose();
            const float distance = Distance(playerManager->GetPlayerPosition(), middle.Position());
            if (arena.boss == Nobody) {
                if (distance > arena.place->radius || !playerManager->IsAlive()) continue;
                arena.boss = bossManager->SpawnBoss(arena.place->BossName(), middle.Position(), middle.Rotation(),
                                                    arena.place->Info());
            } else if (!playerManager->IsAlive() || distance > arena.place->radius + LeavingDistance) {
                bossManager->RemoveBoss(arena.boss);
                arena.boss = Nobody;
            }
        }
    }
};

}  // namespace Vontra::StandIns
