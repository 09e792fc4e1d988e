#include "npc/boss/mind/BossBehaviourController.h"

#include <algorithm>

namespace Vontra::Zan::Mission::Boss::BossBehaviour {

/// Up to the one in which he is removed.
template <class Do>
void BossBehaviourController::ForCurrentActions(Do act) {
    for (const auto& action : CurrentState().Actions) {
        act(static_cast<const BossAction&>(*action));
        if (currentState == BossBehaviourState::None) return;
    }
}

void BossBehaviourController::SetBehaviourGraph(const Asset<BossBehaviourGraph>& graph) {
    behaviourGraph = graph;
    Enter(graph->StartState);
}

void BossBehaviourController::Enter(int state) {
    currentState = state;
    ForCurrentActions([this](const BossAction& action) {
        if (action.GetCycleLimit() > 0) ++cycles[&action];
        action.OnEnterInState(*this);
    });
}

void BossBehaviourController::ProcessUpdate() {
    ForCurrentActions([this](const BossAction& action) { action.DoAction(*this); });
    if (currentState == BossBehaviourState::None) return;
    for (const BossBehaviourState::Transition& transition : CurrentState().Transitions) {
        const bool isTrue = std::ranges::all_of(transition.Decisions,
                                                [this](const auto& decision) { return decision->GetDecision(*this); });
        if (TransitionToState(isTrue ? transition.TrueState : transition.FalseState)) return;
    }
}

bool BossBehaviourController::TransitionToState(int nextState) {
    if (nextState == BossBehaviourState::None) return false;
    ForCurrentActions([this](const BossAction& action) { action.OnExitFromState(*this); });
    if (currentState != BossBehaviourState::None) Enter(nextState);
    return true;
}

void BossBehaviourController::DeInit() {
    if (currentState == BossBehaviourState::None) return;
    const BossBehaviourState& last = CurrentState();
    currentState = BossBehaviourState::None;
    for (const auto& action : last.Actions) static_cast<const BossAction&>(*action).OnExitFromState(*this);
}

bool BossBehaviourController::CurrentActionsIsOver() {
    return std::ranges::all_of(CurrentState().Actions, [this](const auto& action) {
        return static_cast<const BossAction&>(*action).IsCurrentActionsOver(*this);
    });
}

bool BossBehaviourController::CurrentActionsOutOfRepeatLimit() {
    return std::ranges::all_of(CurrentState().Actions, [this](const auto& each) {
        const auto& action = static_cast<const BossAction&>(*each);
        if (action.GetCycleLimit() == 0) return true;
        const auto count = cycles.find(&action);
        if (count == cycles.end() || count->second < action.GetCycleLimit()) return false;
        count->second = 0;
        return true;
    });
}

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour
