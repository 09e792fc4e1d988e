#pragma once

#include "core/Manager.h"
#include "quests/tutorial/ITutorialGuide.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Tutorial {

/// Lies on something that a hint can point at, and tells when the player has used it.
class BaseTutorialAgent : public Component, public virtual IBean, public virtual IPostResolved, public IFocusHandler {
    std::string FIELD(agentKey, "", "TutorialUIElements");
    std::string FIELD(keys);  ///< that work it, as KeyNames has them; else those of the nearest Shortcut

public:
    const std::string& GetAgentKey() const { return agentKey; }
    std::string GetKeys() const;
    bool CanBeUsed() const { return inFocus && Owner().IsActiveInHierarchy(); }

    /// A hint waits for it.
    virtual void ActivateAgent() { isActive = true; }
    virtual void DisableAgent() { isActive = false; }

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
};

}  // namespace Vontra::Zan::Global::Tutorial
