#pragma once

#include "engine/ui/WidgetPart.h"

namespace engine {

/// Says what a widget needs in place of its texts and groups; 0 leaves it to them.
class LayoutElement final : public WidgetPart {
    COMPONENT()
    Vec2 FIELD(smallest);
    Vec2 FIELD(preferred);
    Vec2 FIELD(flexible);
    Vec2 FIELD(longest);  ///< that it grows to
    bool FIELD(ignored, false);

public:
    void Adjust(Axis axis, Extent& extent) const;
    bool IsIgnored() const { return ignored; }  ///< the group above leaves the widget where it is
    void SetPreferred(Vec2 value);
};

}  // namespace engine
