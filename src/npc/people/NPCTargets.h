#pragma once

#include <map>

#include "combat/fraction/IFractionManager.h"
#include "core/container/Inject.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "npc/INPCTargetsSource.h"
#include "npc/NPCTarget.h"
#include "npc/people/INPCHolder.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::NPC {

/// Chooses whom each of them attacks.
class NPCTargets {
public:
    void Process(float delta) { refreshTargetsSlowUpdate.ProceedOnFixedUpdate(delta); }
    NPCTarget GetBestTargetForNPC(const NPCContainer& npc, double now);
    /// He is on foot now, or no longer.
    void PlayerActorChanged();
    void Forget(int id) { lastFoundTargets.erase(id); }

private:
    void Refresh();
    NPCTarget PlayerTarget() const;
    float GetTargetPriority(const NPCContainer& npc, const NPCTarget& candidate) const;
    /// People get another presenter whenever they fall or stand up.
    void FindPresentTransform(NPCTarget& target) const;

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IFractionManager> fractionManager;
    Inject<IPoliceManager> policeManager;
    Inject<INPCHolder> holder;
    InjectAll<INPCTargetsSource> sources;

    std::vector<NPCTarget> npcTargets;  // the player first
    std::map<int, NPCTarget> lastFoundTargets;
    SlowUpdateProc refreshTargetsSlowUpdate{[this] { Refresh(); }, 1.5f};
};

}  // namespace Vontra::Zan::Mission::NPC
