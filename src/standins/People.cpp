/*
 * Combines the police, NPC and camp interfaces in one stateless component that describes an empty
 * city. Spawning, control and crime reports leave no trace, so counts stay zero and lookups find
 * nobody.
 */
#include "core/Manager.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"
#include "world/camp/ICampManager.h"

namespace Vontra::StandIns {

/// Nobody lives in the city yet, and nobody watches over it.
class People final : public Component,
                     public virtual IPoliceManager,
                     public virtual INPCManager,
                     public virtual ICampManager {
    COMPONENT()

    int CurrentCriminalStars() const override { return 0; }
    // Zero as well, so code that divides the current stars by this maximum must check it first.
    int MaxCriminalStars() const override { return 0; }
    void PlayerCreateCriminal(Criminal, int, Vec3) override {}
    void ResetCriminalPoints() override {}
    bool IsIDCop(int) const override { return false; }
    bool IsPlayerFightInCamp() const override { return false; }

    // No NPC is made; -1 is returned in place of an ID.
    int SpawnSmartNPC(const std::string&, Vec3, Quat, int) override { return -1; }
    void TakeControllAboveNPC(Object&, std::shared_ptr<NPCStatus>, int) override {}
    Person RemoveNPCControl(int) override { return {}; }
    void RemoveAllNotQuestActorNPC() override {}
    void DropNPCToRagdoll(int, Vec3) override {}
    int GetManagedNPCCount() const override { return 0; }
    bool IsNPCAllRight(int) const override { return false; }
    // The assignment sets the caller's maxHealth to 0 and returns that same 0 as the current
    // health.
    float GetNPCHealth(int, float& maxHealth) const override { return maxHealth = 0; }
    // Leaves the reference argument as the caller set it, unlike GetNPCHealth.
    Vec3 GetNPCPosition(int, Vec3&) const override { return {}; }
    Object* GetTargetTransform(int) const override { return nullptr; }
    bool NeedDisplayNPCHealthBar(int) const override { return false; }
    NPCTarget GetBestTargetForNPC(int) override { return {}; }
    void FillNPCTargetsList(std::vector<NPCTarget>&) const override {}
};

}  // namespace Vontra::StandIns
