#pragma once

#include "engine/data/Assets.h"
#include "engine/objects/World.h"
#include "traffic/smartcars/CarBehaviourGraph.h"

namespace Vontra::Zan::Common::Pool {
class IPoolManager;
}
namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}
namespace Vontra::Zan::Mission::Map {
class IMapMarks;
}
namespace Vontra::Zan::Mission::NPC {
class INPCManager;
}
namespace Vontra::Zan::Mission::Pathfinding {
class IPathfindManager;
}
namespace Vontra::Zan::Mission::Player {
class IPlayerManager;
}
namespace Vontra::Zan::Mission::Police {
class IPoliceManager;
}
namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
}
namespace Vontra::Zan::Mission::TrafficManager {
class ITrafficManager;
}
namespace Vontra::Zan::Mission::Water {
class IWaterManager;
}

namespace Vontra::Zan::Mission::SmartCars {

struct CarContainer;

/// The mind of one driver.
class CarBehaviourController {
public:
    /// Whom minds may ask.
    struct Surroundings {
        World& world;
        Player::IPlayerManager& playerManager;
        NPC::INPCManager& npcManager;
        Zan::Common::Pool::IPoolManager& poolManager;
        Police::IPoliceManager& policeManager;
        Map::IMapMarks& mapMarks;
        Pathfinding::IPathfindManager& pathfindManager;
        TrafficManager::ITrafficManager& trafficManager;
        Water::IWaterManager& waterManager;
        QuestManager::IQuestManager& questManager;
        Global::Sound::ISoundManager& soundManager;
    };
    CarBehaviourController(const Surroundings& surroundings, CarContainer& car) : around(surroundings), car(car) {}

    /// Who thinks like that already goes on where he is.
    void SetBehaviourGraph(CarBehaviourType type, const Asset<CarBehaviourGraph>& graph);
    CarBehaviourType CurrentBehaviourType() const { return currentBehaviourType; }
    /// Once a frame; at most one change of state. The car may be gone after that.
    void UpdateProcess();

    CarContainer& Car() const { return car; }
    const Surroundings& Around() const { return around; }
    double Now() const;

    static constexpr double NotWaiting = -1;
    double CacheFloat = NotWaiting;  ///< s: since when the driver waits; forgotten with each change of state

private:
    const Behaviour::CarBehaviourState& State() const {
        return behaviourGraph->states[static_cast<size_t>(currentState)];
    }
    bool TransitionToState(int nextState);

    const Surroundings around;
    CarContainer& car;
    Asset<CarBehaviourGraph> behaviourGraph;
    int currentState = 0;
    CarBehaviourType currentBehaviourType = CarBehaviourType::None;
};

}  // namespace Vontra::Zan::Mission::SmartCars

namespace Vontra {
using namespace Zan::Mission::SmartCars;
}
