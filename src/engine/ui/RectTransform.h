#pragma once

#include <array>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/graphics/Ground.h"
#include "engine/ui/layout/RectPlace.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class LayoutElement;
class Mask;
class Panel;
class Widgets;

enum class Edge { Left, Right, Top, Bottom };

/// The running parts of a widget, in their order.
struct RunningParts {
    std::vector<WidgetPart*> all;
    std::vector<Graphic*> graphics;
    CanvasGroup* group = nullptr;
    Mask* mask = nullptr;
    Panel* panel = nullptr;
    LayoutElement* element = nullptr;
    Arranges arranges = Arranges::Nothing;  ///< the most that one of them does
};

/// The rectangle of a widget, placed in the one above it. Its object's pose follows at once, and may be set as well:
/// then the place follows. y points up. Objects name it in short: {name: "Play", rect: "TR 32 20 112 48"}.
class RectTransform final : public Component {
    DECLARE_COMPONENT()
    mutable RectPlace FIELD(place);

public:
    Vec2 AnchorMin() const { return place.anchorMin; }
    Vec2 AnchorMax() const { return place.anchorMax; }
    void SetAnchors(Vec2 low, Vec2 high);
    Vec2 Pivot() const { return place.pivot; }
    void SetPivot(Vec2 value);
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 value);
    Vec2 SizeDelta() const { return place.size; }
    void SetSizeDelta(Vec2 value);
    /// Distances of the lower left corner from the lower anchor, and of the upper right corner from the upper one.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 low, Vec2 high);
    /// Pins it to one edge of the rectangle above.
    void SetInset(Edge edge, float inset, float length);
    /// Wherever its anchors are.
    void SetLength(Axis axis, float length);

    // The result, after all that is due was laid out:
    Vec2 Size() const;
    Rect Local() const;                        ///< seen from the pivot
    std::array<Vec3, 4> WorldCorners() const;  ///< lower left, upper left, upper right, lower right
    bool Contains(Vec3 worldPoint) const;
    Vec2 PointFromScreen(Vec2 pixels) const;  ///< seen from the pivot
    const Extent& Measure(Axis axis);         ///< what its texts and groups need

    // Objects without a rectangle pass the one above them on.
    RectTransform* Above() const;  ///< null at the top
    std::vector<RectTransform*> Below() const;

    const RunningParts& Parts() const { return parts; }
    /// That of the nearest panel here or above.
    Ground GroundAt() const;
    Widgets& GetWidgets() const;
    /// The nearest above or here; null for what isn't on a screen.
    Canvas* GetCanvas() const;

private:
    friend class Layout;
    friend class WidgetPart;

    /// Takes over a local position that was set in place of the anchored one.
    void TakePose() const;
    void Place();
    void PlaceBelow();
    Vec2 AnchorPoint() const;
    void PartsChanged();
    void LayOutAbove(RectTransform* above) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;
    void OnRearranged(Keep keep) override;

    mutable Widgets* widgets = nullptr;
    Ref<RectTransform> lastAbove;
    Vec2 size;
    bool placed = false;
    mutable float placedX = 0, placedY = 0;  // the local position that follows from the place

    RunningParts parts;

    // For Layout:
    Extent extents[2];
    bool measured[2] = {false, false}, arranged[2] = {true, true};
    bool waitsForLayout = false;
};

}  // namespace engine
