#include <algorithm>

#include "core/Manager.h"
#include "npc/INPCManager.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/people/INPCHolder.h"

namespace Vontra::Zan::Mission::NPC {

class NPCSettings final : public Component, public virtual INPCSettings {
    COMPONENT()

    Inject<INPCHolder> holder;

    template <class Use>
    void With(int id, Use use) {
        if (const auto npc = holder->Find(id)) use(*npc);
    }
    void SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType) override {
        With(idNPC, [&](NPCContainer& npc) {
            holder->SetBehaviour(npc, behaviourType);
            if (npc.Flames == 0) return;
            npc.TaskBeforeFlames = npc.BehaviourController->GetBehaviourGraph();  // when they are out
            holder->SetBehaviour(npc, NPCBehaviourType::Running);
        });
    }
    void SetNPCRemovableInactiveSector(int idNPC, bool removable) override {
        With(idNPC, [&](NPCContainer& npc) { npc.RemovableInactiveSector = removable; });
    }
    void SetMapIconForNPC(int id, MapIconType iconType) override {
        With(id, [&](NPCContainer& npc) { npc.IconType = npc.Controller->CurrentMapIcon = iconType; });
    }
    MapIconType GetMapIconTypeForNPC(int id) const override {
        const auto npc = holder->Find(id);
        return npc ? npc->IconType : MapIconType::None;
    }
    void SetNPCHealthMultipler(int id, float multipler) override {
        if (multipler == 0) multipler = 1;
        With(id, [&](NPCContainer& npc) {
            npc.Status->CurrentHP *= multipler;
            npc.Status->CurrentHealthMultipler = multipler;
        });
    }
    void SetForceWeaponToNPC(int id, const std::string& weaponName) override {
        With(id, [&](NPCContainer& npc) {
            const auto& weapons = npc.Status->Info->usedWeapons;
            const bool isHis = std::ranges::find(weapons, weaponName, &NPCWeaponSettings::weaponName) != weapons.end();
            if (isHis) npc.Controller->ForceUseWeapon(weaponName);
        });
    }
    void ToggleWeaponNPC(int id, const std::string& weaponName, bool isActive) override {
        With(id, [&](NPCContainer& npc) { npc.Controller->ToggleWeapon(weaponName, isActive); });
    }
    void SetNPCAdditionalActivityPriority(int id, int priority) override {
        With(id, [&](NPCContainer& npc) { npc.AdditionalActivityPriority = priority; });
    }
    void AddAttackerIDtoNPC(int npcID, int attackerID) override {
        With(npcID, [&](NPCContainer& npc) { npc.Status->AttackedByID(attackerID); });
    }
    void LinkNPCTargetsList(int sourceID, int targetID) override {
        const auto source = holder->Find(sourceID), target = holder->Find(targetID);
        if (!source || !target || sourceID == targetID) return;
        target->Status->LinkAttackersList(*source->Status);
        target->BattlefieldMembers = source->BattlefieldMembers;
    }
    void SetNPCAreaSettings(int npcID, const AreaReputationContainer& newSettings) override {
        With(npcID, [&](NPCContainer& npc) { npc.Status->AreaSettings = newSettings; });
    }
    void DisableCriminalForNPC(int npcID) override {
        With(npcID, [](NPCContainer& npc) { npc.CriminalDisabled = true; });
    }
};

}  // namespace Vontra::Zan::Mission::NPC
