#pragma once

#include "core/Manager.h"
#include "npc/QuestSpawns.h"

namespace Vontra::Zan::Mission::Boss {

/// Where a boss fights. Its origin is its middle.
class BossArena final : public Component {
    COMPONENT()
    std::string FIELD(bossName, "", "Boss");
    std::vector<NPCSpawnSet> FIELD(npcSpawnSets);
    Ref<Object> PART(keyPoints);  // the places are below it

public:
    const std::string& BossName() const { return bossName; }
    BossTaskInfoContainer Info() const {
        BossTaskInfoContainer info{npcSpawnSets, {}};
        for (NPCSpawnSet& set : info.npcSpawnSets) {
            for (QwestNPCSpawn& each : set.spawns) each.SpawnPosition = InWorld(each.SpawnPosition);
        }
        for (Object* const place : keyPoints->Children()) {
            info.keyPoints.push_back({place->Pose().Position(), place->Pose().Rotation()});
        }
        return info;
    }

private:
    Spot InWorld(const Spot& local) const {
        return {Pose().Position() + Pose().Rotation() * local.position, Pose().Rotation() * local.rotation};
    }
};

}  // namespace Vontra::Zan::Mission::Boss
