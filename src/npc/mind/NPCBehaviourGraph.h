#pragma once

#include "core/mind/BehaviourGraph.h"

namespace Vontra::Zan::Mission::NPC {
class NPCBehaviourController;
}

namespace Vontra::Zan::Mission::NPC::NPCBehaviour {

/// How a kind of person thinks: data/minds/<name>.json5
struct NPCBehaviourGraph : BehaviourGraph<NPCBehaviourController> {
    static constexpr const char* Folder = "minds";
};
using NPCAction = NPCBehaviourGraph::Action;
using NPCDecision = NPCBehaviourGraph::Decision;
using NPCBehaviourState = NPCBehaviourGraph::State;

}  // namespace Vontra::Zan::Mission::NPC::NPCBehaviour

namespace engine {
DECLARE_TYPE_READ(Vontra::Zan::Mission::NPC::NPCBehaviour::NPCBehaviourGraph)
}

namespace Vontra {
using Zan::Mission::NPC::NPCBehaviour::NPCBehaviourGraph;
}
