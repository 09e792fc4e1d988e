#pragma once

#include "engine/ui/WidgetPart.h"
#include "engine/ui/events/PointerHandlers.h"

namespace engine {

class Panel;

/// A control that may be switched off. The panel in its rectangle shows whether it is pressed, under the mouse or off.
class Selectable : public WidgetPart, public PressHandler, public HoverHandler {
    bool FIELD(interactable, true);
    bool FIELD(takesKeys, true);  ///< else only a finger or the mouse can work it, where keys have a shorter way

public:
    /// Its own flag, and those of the groups above.
    virtual bool TakesInput() const;
    bool IsInteractable() const { return interactable; }
    bool TakesKeys() const { return takesKeys; }
    void SetInteractable(bool value);

    void OnPressed(Pointer&) override;
    void OnReleased(Pointer&) override;
    void OnHover(bool begins) override;
    /// For a screen that comes and begins with it.
    void TakeFocus();
    /// A step to the left or right, (-1, 0) or (1, 0), or up or down, while it has the focus. Whether it makes use of
    /// it.
    virtual bool Step(Vec2) { return false; }
    /// Whether Enter works it as a click does; a slider would go to where it was clicked.
    virtual bool IsClicked() const { return true; }
    /// What a group above allows may have changed.
    void RefreshLook();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Panel* panel = nullptr;
    bool hovered = false, pressed = false;
};

}  // namespace engine
