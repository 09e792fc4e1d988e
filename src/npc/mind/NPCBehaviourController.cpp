#include "npc/mind/NPCBehaviourController.h"

#include <algorithm>

#include "npc/INPCManager.h"

namespace Vontra::Zan::Mission::NPC {

using namespace NPCBehaviour;

void NPCBehaviourController::SetBehaviourGraph(const Asset<NPCBehaviourGraph>& newBehaviourGraph) {
    behaviourGraph = newBehaviourGraph;
    currentState = behaviourGraph->StartState;
}

void NPCBehaviourController::ProcessUpdate() {
    const NPCBehaviourState& state = behaviourGraph->states[static_cast<size_t>(currentState)];
    for (const auto& action : state.Actions) action->DoAction(*this);
    for (const NPCBehaviourState::Transition& transition : state.Transitions) {
        const bool isTrue = std::ranges::all_of(transition.Decisions,
                                                [this](const auto& decision) { return decision->GetDecision(*this); });
        if (TransitionToState(isTrue ? transition.TrueState : transition.FalseState)) return;
    }
}

bool NPCBehaviourController::TransitionToState(int nextState) {
    if (nextState == NPCBehaviourState::None) return false;
    currentState = nextState;
    CacheVector.reset();
    WaitTimeFloat = NotWaiting;
    return true;
}

NPCTarget NPCBehaviourController::BestTarget() const { return around.npcManager.GetBestTargetForNPC(ID); }

}  // namespace Vontra::Zan::Mission::NPC
