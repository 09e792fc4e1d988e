#pragma once

#include <map>
#include <memory>

#include "engine/data/Assets.h"
#include "npc/boss/mind/BossBehaviourGraph.h"

namespace Vontra::Zan::Mission::Boss {
class BaseBossController;
}

namespace Vontra::Zan::Mission::Boss::BossBehaviour {

/// The mind of one boss: in which state it is, and what he keeps in mind of it.
class BossBehaviourController {
public:
    explicit BossBehaviourController(BaseBossController& boss) : boss(boss) {}

    void SetBehaviourGraph(const Asset<BossBehaviourGraph>& graph);
    /// At most one change of state.
    void ProcessUpdate();
    /// He is gone.
    void DeInit();

    std::string StateName() const {
        return currentState == BossBehaviourState::None ? std::string() : CurrentState().name;
    }
    BaseBossController& GetBossController() const { return boss; }
    /// What that action has noted about him; it lasts as long as he does.
    template <class Notes>
    Notes& NotesOf(const BossAction& action) {
        std::shared_ptr<void>& kept = notes[&action];
        if (!kept) kept = std::make_shared<Notes>();
        return *static_cast<Notes*>(kept.get());
    }

    bool CurrentActionsIsOver();
    /// Whether he has been in this state as often as he may. The answer yes begins the count anew.
    bool CurrentActionsOutOfRepeatLimit();
    void ClearAllLimitedActions() { cycles.clear(); }

private:
    template <class Do>
    void ForCurrentActions(Do act);
    void Enter(int state);
    bool TransitionToState(int nextState);
    const BossBehaviourState& CurrentState() const { return behaviourGraph->states[static_cast<size_t>(currentState)]; }

    BaseBossController& boss;
    Asset<BossBehaviourGraph> behaviourGraph;
    int currentState = BossBehaviourState::None;
    std::map<const BossAction*, std::shared_ptr<void>> notes;  // only looked up
    std::map<const BossAction*, int> cycles;                   // the same
};

}  // namespace Vontra::Zan::Mission::Boss::BossBehaviour
