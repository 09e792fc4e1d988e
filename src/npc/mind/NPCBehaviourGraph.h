#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Class.h"

namespace Vontra::Zan::Mission::NPC {
class NPCBehaviourController;
}

namespace Vontra::Zan::Mission::NPC::NPCBehaviour {

/// What someone does in a state, each time. All who think alike share it: what one person has to remember belongs into
/// his controller.
class NPCAction : public Described {
public:
    virtual void DoAction(NPCBehaviourController& mind) const = 0;
};

/// What leads to another state.
class NPCDecision : public Described {
public:
    virtual bool GetDecision(NPCBehaviourController& mind) const = 0;
};

struct NPCBehaviourState {
    static constexpr int None = -1;

    struct Transition {
        std::vector<std::unique_ptr<const NPCDecision>> Decisions;  ///< asked up to the first that says no
        int TrueState = None, FalseState = None;
    };
    std::string name;
    std::vector<std::unique_ptr<const NPCAction>> Actions;
    std::vector<Transition> Transitions;
};

/// How a kind of person thinks: data/minds/<name>.json5
/// ```
/// {start: "Flee", states: {
///     Flee: {
///         actions: [{type: "RunAwayAction", direction: "Back"}],
///         transitions: [{if: [{type: "WaitTimeDecision", waitTime: 4}], true: "Stand", false: "Flee"}],
///     }, ...
/// ```
/// A state does its actions, then tries its transitions. Where one leads nowhere, the next one is tried.
struct NPCBehaviourGraph {
    static constexpr const char* folder = "minds";

    std::vector<NPCBehaviourState> states;
    int StartState = 0;
};

}  // namespace Vontra::Zan::Mission::NPC::NPCBehaviour

namespace engine {
DECLARE_TYPE_READ(Vontra::Zan::Mission::NPC::NPCBehaviour::NPCBehaviourGraph)
}

namespace Vontra {
using Zan::Mission::NPC::NPCBehaviour::NPCBehaviourGraph;
}
