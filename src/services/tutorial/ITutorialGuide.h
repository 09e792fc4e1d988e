#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Tutorial {

class BaseTutorialAgent;

/// What hints hear from the things that they point at, and from the player who knows it all.
class ITutorialGuide : public virtual IBean {
public:
    /// Throws when another one has its key.
    virtual void TutorialAgentResolved(BaseTutorialAgent& agent) = 0;
    virtual void TutorialAgentFocus(BaseTutorialAgent& agent) = 0;      ///< the player can use it now
    virtual void TutorialAgentFocusLost(BaseTutorialAgent& agent) = 0;  ///< and now he can't
    virtual void TutorialAgentProcessed(BaseTutorialAgent& agent) = 0;  ///< he has

    virtual void SkipTutorial() = 0;           ///< the hints that run
    virtual void SkipGameTutorialStage() = 0;  ///< the quest that they belong to
};

}  // namespace Vontra::Zan::Global::Tutorial

namespace Vontra {
using namespace Zan::Global::Tutorial;
}
