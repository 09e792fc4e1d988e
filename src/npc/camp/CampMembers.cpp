#include "npc/camp/CampMembers.h"

#include <algorithm>

#include "core/chance/Pick.h"

namespace Vontra::Zan::Mission::Camp {

void CampMembers::Spawn(CampContainer& camp) {
    std::vector<Ref<Object>> places = camp.Object.NPCPlaces;
    Shuffle(places, *random);
    auto place = places.begin();
    for (const NPCInCamp& kind : camp.Info->npcs) {
        for (int i = 0; i < kind.MaxCount && place != places.end(); ++i, ++place) {
            const Transform& pose = (*place)->Pose();
            const int id = pedestrianManager->SpawnGuardNPCOnPoint(kind.Name, pose.Position(), pose.Rotation());
            pedestrianManager->SetPedestrianRemovableInactiveSector(id, false);
            camp.CampNPCs.push_back({id, &kind});
        }
    }
}

void CampMembers::Release(CampContainer& camp) {
    for (const CampNPCInstance& member : std::exchange(camp.CampNPCs, {})) {
        NPC::INPCManager::Person person = pedestrianManager->RemovePedestrianControl(member.ID);
        if (!person.model) person = npcManager->RemoveNPCControl(member.ID);
        if (person.model) poolManager->ReturnToPool(person.model);
    }
}

void CampMembers::Fight(CampContainer& camp, int attackID, int triggeredNPC) {
    for (size_t i = 0; i < camp.CampNPCs.size(); ++i) {
        const int id = camp.CampNPCs[i].ID;
        pedestrianManager->HandOver(id);
        if (i >= camp.CampNPCs.size()) return;  // whoever heard of it has cleared the camp
        if (camp.CampNPCs[i].Inited || !Fights(id)) continue;
        camp.CampNPCs[i].Inited = true;
        Prepare(camp.CampNPCs[i], attackID, triggeredNPC);
    }
}

void CampMembers::Prepare(const CampNPCInstance& member, int attackID, int triggeredNPC) {
    const NPCInCamp& kind = *member.CampParametrs;
    npcSettings->LinkNPCTargetsList(triggeredNPC, member.ID);
    npcSettings->SetNPCRemovableInactiveSector(member.ID, false);
    if (attackID >= 0) npcSettings->AddAttackerIDtoNPC(member.ID, attackID);
    npcSettings->SetNPCHealthMultipler(member.ID, kind.HealthMultipler);
    if (!kind.ForceUseWeapon.empty()) npcSettings->SetForceWeaponToNPC(member.ID, kind.ForceUseWeapon);
    for (const NPCWeaponState& each : kind.ChangeWeaponStates) {
        npcSettings->ToggleWeaponNPC(member.ID, each.WeaponName, each.IsAvailable);
    }
    if (kind.UseSpecificAreaSettings) npcSettings->SetNPCAreaSettings(member.ID, kind.SpecificAreaSettings);
    npcSettings->SetNPCBehaviour(member.ID, kind.BehaviourType);
    npcSettings->DisableCriminalForNPC(member.ID);
}

void CampMembers::DropMissing(CampContainer& camp) const {
    std::erase_if(camp.CampNPCs, [this](const CampNPCInstance& each) { return !Fights(each.ID); });
}

bool CampMembers::HaveLostAllTargets(CampContainer& camp, double now, float lifetime) const {
    if (camp.CampNPCs.empty()) return false;
    const auto hasTarget = [this](const CampNPCInstance& each) {
        return static_cast<bool>(npcManager->GetBestTargetForNPC(each.ID));
    };
    double& since = camp.LostTargetTime;
    if (hasTarget(camp.CampNPCs.front())) {
        since = CampContainer::NotLost;
        return false;
    }
    if (since == CampContainer::NotLost) since = now;
    if (now - since < lifetime) return false;
    if (std::ranges::none_of(camp.CampNPCs, hasTarget)) return true;
    since = CampContainer::NotLost;
    return false;
}

void CampMembers::Mark(const CampContainer& camp) const {
    for (const CampNPCInstance& member : camp.CampNPCs) {
        Vec3 headOffset;
        const Vec3 position = npcManager->GetNPCPosition(member.ID, headOffset);
        targetMarkManager->SetTarget("EnemyTarget", member.ID, position, headOffset);
    }
}

}  // namespace Vontra::Zan::Mission::Camp
