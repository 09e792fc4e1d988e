#pragma once

#include <optional>

#include "engine/data/Assets.h"
#include "engine/objects/World.h"
#include "npc/NPCTarget.h"
#include "npc/mind/NPCBehaviourGraph.h"

namespace Vontra::Zan::Mission::Player {
class ICurrentActorProcessor;
class IPlayerManager;
}  // namespace Vontra::Zan::Mission::Player
namespace Vontra::Zan::Mission::Police {
class IPoliceManager;
}

namespace Vontra::Zan::Mission::NPC {

class INPCManager;
class INPCSettings;
class NPCController;

/// The mind of one person: in which state it is, and what he keeps in mind there.
class NPCBehaviourController {
public:
    /// Whom minds may ask.
    struct Surroundings {
        World& world;
        INPCManager& npcManager;
        INPCSettings& npcSettings;
        Player::IPlayerManager& playerManager;
        Player::ICurrentActorProcessor& currentActorProcessor;
        Police::IPoliceManager& policeManager;
    };
    NPCBehaviourController(const Surroundings& surroundings, NPCController& npcController, int id)
        : around(surroundings), currentController(npcController), ID(id) {}

    void SetBehaviourGraph(const Asset<NPCBehaviour::NPCBehaviourGraph>& newBehaviourGraph);
    const Asset<NPCBehaviour::NPCBehaviourGraph>& GetBehaviourGraph() const { return behaviourGraph; }
    /// At most one change of state.
    void ProcessUpdate();

    NPCController& GetNPCController() const { return currentController; }
    const Surroundings& Around() const { return around; }
    NPCTarget BestTarget() const;
    double Now() const { return around.world.GetTime().Now(); }

    // Forgotten with each change of state.
    std::optional<Vec3> CacheVector;
    static constexpr double NotWaiting = -1;
    double WaitTimeFloat = NotWaiting;  ///< s: since when he waits

private:
    bool TransitionToState(int nextState);

    const Surroundings around;
    NPCController& currentController;
    const int ID;
    Asset<NPCBehaviour::NPCBehaviourGraph> behaviourGraph;
    int currentState = 0;
};

}  // namespace Vontra::Zan::Mission::NPC
