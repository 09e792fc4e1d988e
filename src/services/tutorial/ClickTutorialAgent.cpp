#include <utility>

#include "engine/input/Pointer.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/events/PointerHandlers.h"
#include "services/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Global::Tutorial {

/// Used by a press, which ends wherever the finger is by then, or by a click.
class ClickTutorialAgent final : public BaseTutorialAgent, public PressHandler, public ClickHandler {
    COMPONENT()
    bool FIELD(agentProcesedOnClick);
    bool FIELD(onlyTutorialButton);           // it is there only while a hint waits for it
    bool FIELD(setFirstOnScrollrect);         // meanwhile it leads its list, where he sees it
    bool FIELD(disableScrollrectOnActivate);  // and the list stays as it is
    Ref<ScrollRect> FIELD(scrollRect);        // none: the nearest one above

    static constexpr float HideDelay = 0.1f;  // s
    static constexpr int NotMoved = -1;

    bool isPointerDown = false;
    int lastSiblingIndex = NotMoved;
    int hidings = 0;  // that were begun; a later activation makes them void

    ScrollRect* List() const { return scrollRect ? scrollRect.Get() : FindComponentAbove<ScrollRect>(Owner()); }

    void ActivateAgent() override {
        if (ScrollRect* const list = disableScrollrectOnActivate ? List() : nullptr) {
            if (setFirstOnScrollrect) list->SetNormalizedPosition({0, 1});
            list->SetEnabled(false);
        }
        if (setFirstOnScrollrect && lastSiblingIndex == NotMoved) {
            lastSiblingIndex = Owner().SiblingIndex();
            Owner().SetSiblingIndex(0);
        }
        ++hidings;
        BaseTutorialAgent::ActivateAgent();
        if (onlyTutorialButton) Owner().SetActive(true);
    }
    void DisableAgent() override {
        const int index = std::exchange(lastSiblingIndex, NotMoved);
        if (index != NotMoved) Owner().SetSiblingIndex(index);
        if (ScrollRect* const list = disableScrollrectOnActivate ? List() : nullptr) list->SetEnabled(true);
        BaseTutorialAgent::DisableAgent();
        if (!onlyTutorialButton) return;
        After(HideDelay, [this, hiding = ++hidings] {
            if (hiding == hidings) Owner().SetActive(false);
        });
    }

    void OnPressed(Pointer&) override { isPointerDown = true; }
    void OnReleased(Pointer&) override {
        if (std::exchange(isPointerDown, false) && !agentProcesedOnClick) AgentProcesed();
    }
    void OnClick(Pointer&) override {
        if (agentProcesedOnClick) AgentProcesed();
    }
};

}  // namespace Vontra::Zan::Global::Tutorial
