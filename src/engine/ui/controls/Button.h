#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/WidgetSignal.h"

namespace engine {

/// {name: "Play", rect: "TR 32 20 112 48", Panel: "play", Text: "PLAY", Button: "PlayClicked"}
class Button final : public Selectable, public ClickHandler {
    DECLARE_COMPONENT()
public:
    WidgetSignal<> FIELD(clicked);
    WidgetSignal<> FIELD(pressed);  ///< at once, even while the button is off

    void OnPressed(Pointer& pointer) override;
    void OnClick(Pointer&) override { Click(); }
    /// As a player would.
    void Click();
};

}  // namespace engine
