#pragma once

#include "core/Manager.h"
#include "engine/animation/AnimatorController.h"
#include "engine/ui/events/Shortcut.h"
#include "services/panelmanager/IView.h"
#include "services/tutorial/ITutorialGuide.h"

namespace Vontra::Zan::Global::Tutorial {

/// Lies on something that a hint can point at, and tells when the player has used it.
class BaseTutorialAgent : public Component, public virtual IBean, public virtual IPostResolved, public IFocusHandler {
    std::string FIELD(agentKey, "", "TutorialUIElements");
    std::string FIELD(keys);            ///< that work it, as KeyNames has them; else those of the nearest Shortcut
    Ref<Shortcut> FIELD(hintShortcut);  ///< below it: works it too, while a hint waits for it
    AnimatorController FIELD(additionalAnimatorController);  ///< moves it while a hint waits for it

public:
    const std::string& GetAgentKey() const { return agentKey; }
    /// For what stands in a list and shows one thing after the other. Without a key no hint points at it.
    void SetAgentKey(const std::string& value) { agentKey = value; }
    std::string GetKeys() const;
    bool CanBeUsed() const { return inFocus && Owner().IsActiveInHierarchy(); }

    /// A hint waits for it.
    virtual void ActivateAgent();
    virtual void DisableAgent();

    void OnFocus() override;
    void OnFocusLost() override;

protected:
    void PostResolved() override;
    void OnEnabled() override;
    void OnDisabled() override;

    bool IsExpected() const { return isActive; }
    void AgentProcesed();

private:
    Inject<ITutorialGuide> tutorialGuide;

    bool isActive = false, inFocus = false;
    Ref<Component> curAnimator;
};

}  // namespace Vontra::Zan::Global::Tutorial
