#include "services/tutorial/BaseTutorialAgent.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Global::Tutorial {

void BaseTutorialAgent::PostResolved() {
    tutorialGuide->TutorialAgentResolved(*this);
    // Rows of a list come when their screen has got its focus already.
    const IView* const view = FindComponentAbove<IView>(Owner());
    inFocus = view && view->IsActive();
}

std::string BaseTutorialAgent::GetKeys() const {
    if (!keys.empty()) return keys;
    const Shortcut* const shortcut = hintShortcut ? hintShortcut.Get() : FindComponentAbove<Shortcut>(Owner());
    return shortcut ? "[" + shortcut->Control() + "]" : "";
}

void BaseTutorialAgent::ActivateAgent() {
    isActive = true;
    if (hintShortcut) hintShortcut->Owner().SetActive(true);
    if (!additionalAnimatorController || curAnimator) return;
    auto& animator = Owner().Add<Animator>();
    animator.unscaled = true;
    animator.SetController(additionalAnimatorController);
    curAnimator = &animator;
}
void BaseTutorialAgent::DisableAgent() {
    isActive = false;
    if (hintShortcut) hintShortcut->Owner().SetActive(false);
    if (const Ref<Component> animator = std::exchange(curAnimator, {})) animator->Destroy();
}

void BaseTutorialAgent::OnFocus() {
    inFocus = true;
    if (isActive && CanBeUsed()) tutorialGuide->TutorialAgentFocus(*this);
}

void BaseTutorialAgent::OnFocusLost() {
    inFocus = false;
    if (isActive) tutorialGuide->TutorialAgentFocusLost(*this);
}

void BaseTutorialAgent::OnEnabled() {
    if (isActive && CanBeUsed()) tutorialGuide->TutorialAgentFocus(*this);
}

void BaseTutorialAgent::OnDisabled() {
    if (isActive) tutorialGuide->TutorialAgentFocusLost(*this);
}

void BaseTutorialAgent::AgentProcesed() {
    if (!isActive) return;
    DisableAgent();  // first: the next hint may wait for it again
    tutorialGuide->TutorialAgentProcessed(*this);
}

}  // namespace Vontra::Zan::Global::Tutorial
