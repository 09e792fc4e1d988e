#pragma once

#include "core/mind/BehaviourGraph.h"
#include "vehicles/car/CarBehaviourType.h"

namespace Vontra::Zan::Mission::SmartCars {
class CarBehaviourController;
}

namespace Vontra::Zan::Mission::SmartCars::Behaviour {

/// How a kind of driver thinks: data/drivers/<name>.json5
struct CarBehaviourGraph : BehaviourGraph<CarBehaviourController> {
    static constexpr const char* Folder = "drivers";
};
using CarAction = CarBehaviourGraph::Action;
using CarDecision = CarBehaviourGraph::Decision;
using CarBehaviourState = CarBehaviourGraph::State;

}  // namespace Vontra::Zan::Mission::SmartCars::Behaviour

namespace engine {
DECLARE_TYPE_READ(Vontra::Zan::Mission::SmartCars::Behaviour::CarBehaviourGraph)
}

namespace Vontra {
using Zan::Mission::SmartCars::Behaviour::CarBehaviourGraph;
}
