#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

class CanvasGroup;

ENUM(SlideFrom, Left, Right, Top, Bottom)

/// Each time a part of a screen is shown, it slides a little way in from an edge: {SlideIn: "Left"}
class SlideIn final : public WidgetPart {
    COMPONENT()

    SlideFrom FIELD(from);
    float FIELD(delay, 0, "s");  ///< parts that come one after the other are 0.03 apart

    void OnEnabled() override;
    void OnDisabled() override;
    bool Advance(float delta) override;
    void Show(float share);

    CanvasGroup* group = nullptr;  // lets it appear
    Vec2 place;                    // where it comes to rest
    float time = 0;                // s since it was shown
};

}  // namespace engine
