#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/WidgetSignal.h"
#include "engine/ui/graphics/Level.h"

namespace engine {

/// On or off: {Toggle: {changed: "AimAssistChanged"}, Switch: {}}
class Toggle final : public Selectable, public ClickHandler, public Level {
    COMPONENT()
    bool FIELD(isOn, false);

public:
    WidgetSignal<bool> FIELD(changed);  ///< by the player or by code

    bool IsOn() const { return isOn; }
    void SetOn(bool value);
    float Share() const override { return isOn; }

    void OnClick(Pointer&) override;
};

}  // namespace engine
