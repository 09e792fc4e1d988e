#pragma once

#include "engine/ui/PointerHandlers.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

class Panel;

/// A control that may be switched off. The panel in its rectangle shows whether it is pressed, under the mouse or off.
class Selectable : public WidgetPart, public PressHandler, public HoverHandler {
    bool FIELD(interactable, true);

public:
    /// Its own flag, and those of the groups above.
    bool TakesInput() const;
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);

    void OnPressed(Pointer&) override;
    void OnReleased(Pointer&) override;
    void OnHover(bool begins) override;
    /// What a group above allows may have changed.
    void RefreshLook();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    virtual void OnInteractableChanged() {}

private:
    Panel* panel = nullptr;
    bool hovered = false, pressed = false;
};

}  // namespace engine
