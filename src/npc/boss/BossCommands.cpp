#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "core/ScriptCommands.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "npc/boss/BossArena.h"
#include "npc/boss/IBossManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Boss {

/// What scripts can do with bosses: `boss comes` brings the one of the nearest arena, and no others; `weaken 1700`
/// takes health from him, so that his next moves can be seen; `boss Smash` waits until his mind is in that state,
/// `boss beaten` fails while one lives, and `face 5` puts the player so far before him.
class BossCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IBossManager> bossManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICameraManager> cameraManager;
    Inject<IPoliceManager> policeManager;

    void PostResolved() override {
        Add("weaken", [this](ScriptWords& words) { Weaken(words.Number()); });
        Add("face", [this](ScriptWords& words) { Face(words.Number()); });
        Add("boss", [this](ScriptWords& words) {
            if (words.TakeIf("comes")) {
                BringBoss();
                return CommandState::Done;
            }
            const int boss = bossManager->GetNearestBoss(playerManager->GetPlayerPosition());
            if (words.TakeIf("beaten")) {
                if (boss != -1) throw ScriptError("he is in the mood " + bossManager->GetBossMood(boss));
                return CommandState::Done;
            }
            return bossManager->GetBossMood(boss) == words.Text() ? CommandState::Done : CommandState::Waiting;
        });
    }
    void BringBoss() {
        const Vec3 player = playerManager->GetPlayerPosition();
        for (int old = 0; (old = bossManager->GetNearestBoss(player)) != -1;) bossManager->RemoveBoss(old);
        const BossArena& arena = NearestArena(player);
        const Transform& middle = arena.Pose();
        bossManager->SpawnBoss(arena.BossName(), middle.Position(), middle.Rotation(), arena.Info());
        policeManager->ToggleFreezeCriminalPoints(true);
    }
    const BossArena& NearestArena(Vec3 player) const {
        const BossArena* nearest = nullptr;
        for (const Object* const root : AllRoots(GetWorld())) {
            ForEachComponent<BossArena>(*root, Inactive::Skipped, [&](const BossArena& each) {
                const float way = Distance(each.Pose().Position(), player);
                if (!nearest || way < Distance(nearest->Pose().Position(), player)) nearest = &each;
            });
        }
        if (!nearest) throw ScriptError("there is no arena");
        return *nearest;
    }
    int Nearest() const {
        const int boss = bossManager->GetNearestBoss(playerManager->GetPlayerPosition());
        if (boss == -1) throw ScriptError("there is no boss");
        return boss;
    }
    void Face(float distance) {
        const Vec3 boss = bossManager->GetBossPosition(Nearest());
        const Vec3 way = (boss - playerManager->GetPlayerPosition()).Flat().Normalized();
        playerManager->TeleportPlayer(boss - way * distance, Quat::Look(way), true);
        cameraManager->FocusOnTarget({.TargetDirection = way});
    }
    void Weaken(float damage) {
        const int boss = Nearest();
        dynamic_cast<IHitReceiverManager&>(*bossManager)
            .Hit(boss, playerManager->GetPlayerID(), damage, DamageType::Simple, {}, {}, BodyPartType::Body);
    }
};

}  // namespace Vontra::Zan::Mission::Boss
