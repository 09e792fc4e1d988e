#include "npc/people/NPCTargets.h"

#include <algorithm>

#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"

namespace Vontra::Zan::Mission::NPC {

void NPCTargets::Refresh() {
    npcTargets.clear();
    npcTargets.push_back(PlayerTarget());
    for (const INPCTargetsSource& source : sources) source.FillNPCTargetsList(npcTargets);
}

NPCTarget NPCTargets::PlayerTarget() const {
    return {playerManager->GetPlayerID(), playerManager->GetNPCTargetTransform(),
            currentActorProcessor->GetNPCTargetOffset(), FractionType::Player,
            currentActorProcessor->IsCurrentActorHasVehicle() ? NPCTargetState::InVehicle : NPCTargetState::Active};
}

void NPCTargets::PlayerActorChanged() {
    if (npcTargets.empty()) return;
    npcTargets.front() = PlayerTarget();
    lastFoundTargets.clear();
}

void NPCTargets::FindPresentTransform(NPCTarget& target) const {
    if (const auto person = holder->Find(target.ID)) target.Transform = &person->Presenter->Owner();
}

NPCTarget NPCTargets::GetBestTargetForNPC(const NPCContainer& npc, double now) {
    constexpr double FoundTargetLifeTime = 1;  // s
    const int id = npc.Status->NPCID;
    if (const auto known = lastFoundTargets.find(id); known != lastFoundTargets.end()) {
        if (now - known->second.FoundTime <= FoundTargetLifeTime) {
            FindPresentTransform(known->second);
            return known->second;
        }
        lastFoundTargets.erase(known);
    }
    float bestScore = 0;
    NPCTarget best;
    for (NPCTarget& candidate : npcTargets) {
        if (candidate.ID == id) continue;
        FindPresentTransform(candidate);
        const float score = GetTargetPriority(npc, candidate);
        if (score <= bestScore) continue;
        bestScore = score;
        best = candidate;
    }
    if (!best) return {};
    best.FoundTime = now;
    return lastFoundTargets[id] = best;
}

float NPCTargets::GetTargetPriority(const NPCContainer& npc, const NPCTarget& candidate) const {
    constexpr float Never = -1;
    constexpr float SelectTargetRange = 60;  // m
    constexpr float PriorityForHostileTarget = 1.1f, PriorityForAttackerTarget = 1.5f, PriorityForNonAttackers = -0.5f;
    constexpr float PriorityForBattlefieldMember = 0.5f, PriorityForActiveTarget = 0.5f,
                    PriorityForPassiveTarget = -0.5f;
    constexpr float PriorityForCriminalStar = 5, PriorityForFrontVision = 0.5f, PriorityForPlayerTarget = 0.1f;

    const FractionType fraction = npc.Status->Info->fraction;
    const Relation relation = fractionManager->GetRelation(fraction, candidate.Fraction);
    const Transform& pose = npc.Presenter->Pose();
    const float distance = Distance(pose.Position().Flat(), candidate.Transform->Pose().Position().Flat());
    if (relation == Relation::Friendly || distance > SelectTargetRange) return Never;

    const auto& members = *npc.BattlefieldMembers;
    const bool isPlayer = candidate.ID == playerManager->GetPlayerID();
    float priority = relation == Relation::Hostile ? PriorityForHostileTarget : 0;
    priority += npc.Status->IsWasAttackedByID(candidate.ID) ? PriorityForAttackerTarget : PriorityForNonAttackers;
    if (std::ranges::find(members, candidate.ID) != members.end()) priority += PriorityForBattlefieldMember;
    priority += candidate.TargetState == NPCTargetState::Passive ? PriorityForPassiveTarget : PriorityForActiveTarget;
    if (fraction == FractionType::Police && isPlayer) {
        const int stars = policeManager->CurrentCriminalStars();
        priority += stars < 1 ? -PriorityForCriminalStar : PriorityForCriminalStar * static_cast<float>(stars);
    }
    if (priority <= 0) return priority;
    const bool isInFront = pose.PointToLocal(candidate.Transform->Pose().Position()).z >= 0;
    priority += 1 - distance / SelectTargetRange + (isInFront ? PriorityForFrontVision : -PriorityForFrontVision);
    return isPlayer && priority > 0 ? priority + PriorityForPlayerTarget : priority;
}

}  // namespace Vontra::Zan::Mission::NPC
