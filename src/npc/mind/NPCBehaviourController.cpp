#include "npc/mind/NPCBehaviourController.h"

#include <algorithm>

#include "npc/INPCManager.h"
#include "npc/people/NPCController.h"

namespace Vontra::Zan::Mission::NPC {

using namespace NPCBehaviour;

void NPCBehaviourController::SetBehaviourGraph(const Asset<NPCBehaviourGraph>& newBehaviourGraph) {
    behaviourGraph = newBehaviourGraph;
    currentState = behaviourGraph->StartState;
}

void NPCBehaviourController::ProcessUpdate() {
    const Asset<NPCBehaviourGraph> graph = behaviourGraph;
    // His own shot may throw him down, or set him on fire.
    const auto isHimself = [&] { return currentController.IsHavePresenter() && behaviourGraph == graph; };
    const NPCBehaviourState& state = graph->states[static_cast<size_t>(currentState)];
    for (const auto& action : state.Actions) {
        if (isHimself()) action->DoAction(*this);
    }
    for (const NPCBehaviourState::Transition& transition : state.Transitions) {
        const bool isTrue = std::ranges::all_of(
            transition.Decisions, [&](const auto& decision) { return isHimself() && decision->GetDecision(*this); });
        if (!isHimself() || TransitionToState(isTrue ? transition.TrueState : transition.FalseState)) return;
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
