#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

struct Binding;

/// Lets keys, the mouse or a gamepad work a widget as a finger would: {name: "Jump", Shortcut: "Jump"}.
class Shortcut final : public WidgetPart {
    COMPONENT()
    std::string FIELD(control);               ///< in controls.json5
    bool FIELD(clicksAtOnce, false);          ///< when a key goes down; else when it is let go, as a finger does
    float FIELD(reach, 100, "canvas units");  ///< from the middle, that a stick held all the way drags the finger

public:
    const std::string& Control() const { return control; }
    /// Before it is shown.
    void SetControl(std::string name) { control = std::move(name); }

    void FindNames() override;

private:
    friend class Shortcuts;

    void OnEnabled() override;
    void OnDisabled() override;

    Pointer finger;
    double lastStroke = 0;  // s, unscaled
};

}  // namespace engine
