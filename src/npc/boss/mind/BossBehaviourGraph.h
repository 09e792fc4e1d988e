#pragma once

#include "core/mind/BehaviourGraph.h"

namespace Vontra::Zan::Mission::Boss::BossBehaviour {

class BossBehaviourController;

/// How a boss fights: data/bosses/<name>.json5
struct BossBehaviourGraph : BehaviourGraph<BossBehaviourController> {
    static constexpr const char* Folder = "bosses";
};
using BossDecision = BossBehaviourGraph::Decision;
using BossBehaviourState = BossBehaviourGraph::State;

/// What a boss does in a state. What it has to remember of him lies in his mind, see there.
struct BossAction : BossBehaviourGraph::Action {
    using Mind = BossBehaviourController;

    virtual void OnEnterInState(Mind&) const {}
    void DoAction(Mind&) const override {}
    virtual void OnExitFromState(Mind&) const {}
    /// False as long as a state should wait for it.
    virtual bool IsCurrentActionsOver(Mind&) const { return true; }
    /// After how many entries its state has had enough; 0: it doesn't count them.
    virtual int GetCycleLimit() const { return 0; }
};

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour

namespace engine {
DECLARE_TYPE_READ(Vontra::Zan::Mission::Boss::BossBehaviour::BossBehaviourGraph)
}
