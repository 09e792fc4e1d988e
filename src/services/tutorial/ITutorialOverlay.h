#pragma once

#include "engine/ui/RectTransform.h"
#include "services/tutorial/ITutorialView.h"
#include "services/tutorial/TutorialPointerType.h"

namespace Vontra::Zan::Mission::Tutorial {

/// How a hint looks.
class ITutorialOverlay : public virtual ITutorialView {
public:
    /// The hint points at that widget, as long as it is told nothing else. Throws for a kind of pointer that it lacks.
    virtual void SetPointerArea(Object& target, TutorialPointerType pointerType) = 0;
    /// What to do, and by which keys; these as KeyNames has them, such as "[Move]".
    virtual void SetAreaDescription(const std::string& description, const std::string& keys) = 0;
    virtual void ToggleDescription(bool status) = 0;
    virtual void TogglePointer(bool status) = 0;

    // Ways out of it.
    virtual void ToggleSkipTutorialButton(bool status) = 0;
    virtual void ToggleGameTutorialStageSkipButton(bool status) = 0;
    virtual void ToggleGameTutorialSkipButton(bool status) = 0;
    virtual void ToggleDebugGameTutorialSkipButton(bool status) = 0;
    /// The place of those that skip a stage or more; null while there are none.
    virtual const RectTransform* GetGameTutorialSkips() const = 0;
};

}  // namespace Vontra::Zan::Mission::Tutorial

namespace Vontra {
using namespace Zan::Mission::Tutorial;
}
