#pragma once

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "npc/INPCManager.h"
#include "npc/camp/CampContainer.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Camp {

/// The people of camps: they come, stand about, fight and go.
class CampMembers {
public:
    /// Each at a place of his own, as long as there are places.
    void Spawn(CampContainer& camp);
    void Release(CampContainer& camp);
    /// All of them, against him (-1: nobody yet) and whomever that one of them fights.
    void Fight(CampContainer& camp, int attackID, int triggeredNPC);
    void DropMissing(CampContainer& camp) const;
    /// For longer than `lifetime`.
    bool HaveLostAllTargets(CampContainer& camp, double now, float lifetime) const;
    void Mark(const CampContainer& camp) const;

private:
    void Prepare(const CampNPCInstance& member, int attackID, int triggeredNPC);
    bool Fights(int id) const { return npcManager->GetTargetTransform(id) != nullptr; }

    Inject<IPedestrianManager> pedestrianManager;
    Inject<NPC::INPCManager> npcManager;
    Inject<NPC::INPCSettings> npcSettings;
    Inject<IPoolManager> poolManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<Random> random;
};

}  // namespace Vontra::Zan::Mission::Camp
