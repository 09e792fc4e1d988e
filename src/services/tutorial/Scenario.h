#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/data/Filled.h"
#include "services/tutorial/TutorialPointerType.h"

namespace Vontra::Zan::Global::Tutorial {

/// One hint, until the player has used what it points at.
struct TutorialScenarioElement {
    static constexpr const char* NoneUIElement = "None";

    std::string FIELD(UIElementKey, NoneUIElement, "TutorialUIElements");
    Mission::Tutorial::TutorialPointerType FIELD(PointerType);
    std::string FIELD(DescriptionKey, "", "Text");
    bool FIELD(WaitSidedRelease);        ///< until a task of the quest says so; using the thing only hides the hint
    bool FIELD(PauseGame);               ///< while it is on the screen
    bool FIELD(SkipIfNotActivateAgent);  ///< the next one comes if he can't use the thing
    bool FIELD(NotResetInputCallers);    ///< he goes on with what he does as the hint comes
};

/// Hints that follow each other.
struct Scenario {
    Filled<TutorialScenarioElement> FIELD(ScenarioElements);
    bool FIELD(CanSkipped);
    std::string FIELD(AnalyticKey);

    bool isPassed = false;  ///< since the start of the program
};

/// Begins when a quest says so.
struct CustomScenario : Scenario {
    std::string FIELD(CustomScenarioType, "", "CustomTutorialScenario");
};

/// Begins with its mission.
struct TutorialScenario : Scenario {
    std::string FIELD(ScenarioScene, "", "BaseSceneNames");
};

}  // namespace Vontra::Zan::Global::Tutorial

namespace Vontra {
using namespace Zan::Global::Tutorial;
}
