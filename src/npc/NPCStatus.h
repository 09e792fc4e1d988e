#pragma once

#include <memory>
#include <vector>

#include "world/area/AreaReputationContainer.h"

namespace Vontra::Zan::Mission::NPC {

struct NPCInfo;

/// All that there is to know of one person. Whoever looks after him (the pavement, a vehicle, the NPC manager) hands
/// this on to the next.
struct NPCStatus {
    int NPCID = 0;
    const NPCInfo* Info = nullptr;
    float CurrentHP = 0;  ///< can fall below 0
    float CurrentHealthMultipler = 1;
    bool IsDead = false;
    float NPCDieTime = 0;  ///< s of game time; later when his body was moved since
    AreaReputationContainer AreaSettings;

    /// One of that kind who has just come into the world.
    static std::shared_ptr<NPCStatus> Create(const NPCInfo& info, int id);

    /// -1 is nobody.
    void AttackedByID(int id);
    bool IsWasAttackedByID(int id) const;
    /// Whoever attacks one of the two has attacked the other one too, from now on.
    void LinkAttackersList(const NPCStatus& other) { attackers = other.attackers; }

    void DamageNPC(float damage, double now);
    float GetDamageForLastSecond(double now);

private:
    struct DamageAtTime {
        double Time;
        float Damage;
    };
    std::vector<DamageAtTime> damages;
    std::shared_ptr<std::vector<int>> attackers = std::make_shared<std::vector<int>>();
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
