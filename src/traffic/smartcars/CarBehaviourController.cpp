#include "traffic/smartcars/CarBehaviourController.h"

#include <algorithm>

#include "core/mind/ReadBehaviourGraph.h"
#include "engine/objects/Time.h"
#include "traffic/smartcars/CarContainer.h"

namespace engine {

void TypeIo<Vontra::CarBehaviourGraph>::Read(const Value& from, Vontra::CarBehaviourGraph& to, Reader& reader) {
    Vontra::Zan::Common::ReadBehaviourGraph(from, to, reader);
}

}  // namespace engine

namespace Vontra::Zan::Mission::SmartCars {

using Behaviour::CarBehaviourState;

double CarBehaviourController::Now() const { return around.world.GetTime().Now(); }

void CarBehaviourController::SetBehaviourGraph(CarBehaviourType type, const Asset<CarBehaviourGraph>& graph) {
    if (type == currentBehaviourType) return;
    currentBehaviourType = type;
    behaviourGraph = graph;
    currentState = graph->StartState;
}

void CarBehaviourController::UpdateProcess() {
    if (!behaviourGraph) return;
    for (size_t i = 0; i < State().Actions.size(); ++i) {
        State().Actions[i]->DoAction(*this);
        if (!car.IsHeld()) return;
    }
    for (const CarBehaviourState::Transition& transition : State().Transitions) {
        const bool isTrue = std::ranges::all_of(transition.Decisions,
                                                [this](const auto& decision) { return decision->GetDecision(*this); });
        if (TransitionToState(isTrue ? transition.TrueState : transition.FalseState)) return;
    }
}

bool CarBehaviourController::TransitionToState(int nextState) {
    if (nextState == CarBehaviourState::None) return false;
    currentState = nextState;
    CacheFloat = NotWaiting;
    return true;
}

}  // namespace Vontra::Zan::Mission::SmartCars
