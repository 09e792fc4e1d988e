#include "combat/universaldialing/IHitReceiverManager.h"
#include "core/Manager.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "npc/boss/IBossManager.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Boss {

/// What scripts can do with bosses: `weaken 1700` takes health from the one who fights, so that his next moves can be
/// seen; `boss Smash` waits until his mind is in that state.
class BossCommands final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IBossManager> bossManager;
    Inject<IPlayerManager> playerManager;

    void PostResolved() override {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add("weaken", [self = Ref<BossCommands>(this)](ScriptWords words) {
            if (!self) throw ScriptError("there is no mission");
            self->Weaken(words.Number());
            return CommandState::Done;
        });
        player->Add("boss", [self = Ref<BossCommands>(this)](ScriptWords words) {
            if (!self) throw ScriptError("there is no mission");
            const int boss = self->bossManager->GetNearestBoss(self->playerManager->GetPlayerPosition());
            return self->bossManager->GetBossMood(boss) == words.Text() ? CommandState::Done : CommandState::Waiting;
        });
    }
    void Weaken(float damage) {
        const int boss = bossManager->GetNearestBoss(playerManager->GetPlayerPosition());
        if (boss == -1) throw ScriptError("there is no boss");
        dynamic_cast<IHitReceiverManager&>(*bossManager)
            .Hit(boss, playerManager->GetPlayerID(), damage, DamageType::Simple, {}, {}, BodyPartType::Body);
    }
};

}  // namespace Vontra::Zan::Mission::Boss
