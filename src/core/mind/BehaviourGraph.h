#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Class.h"

namespace Vontra::Zan::Common {

/// How those with that kind of mind think. A state does its actions, then tries its transitions; where one leads
/// nowhere, the next one is tried.
/// ```
/// {start: "Flee", states: {
///     Flee: {
///         actions: [{type: "RunAwayAction", direction: "Back"}],
///         transitions: [{if: [{type: "WaitTimeDecision", waitTime: 4}], true: "Stand", false: "Flee"}],
///     }, ...
/// ```
template <class Mind>
struct BehaviourGraph {
    /// What someone does in a state, each time. All who think alike share it: what one of them has to remember belongs
    /// into his mind.
    class Action : public Described {
    public:
        virtual void DoAction(Mind& mind) const = 0;
    };
    /// What leads to another state.
    class Decision : public Described {
    public:
        virtual bool GetDecision(Mind& mind) const = 0;
    };
    struct State {
        static constexpr int None = -1;

        struct Transition {
            std::vector<std::shared_ptr<const Decision>> Decisions;  ///< asked up to the first that says no
            int TrueState = None, FalseState = None;
        };
        std::string name;
        std::vector<std::shared_ptr<const Action>> Actions;
        std::vector<Transition> Transitions;
    };

    std::vector<State> states;
    int StartState = 0;
};

}  // namespace Vontra::Zan::Common

namespace Vontra {
using Zan::Common::BehaviourGraph;
}
