#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

/// Shows the widgets below it on the screen. One below another canvas only gives them an order of their own.
class Canvas final : public WidgetPart {
    COMPONENT()
    int FIELD(sortingOrder, 0);  ///< higher ones lie above

public:
    /// The screen that sizes are made for; larger screens show everything larger.
    static constexpr Vec2 designSize{1280, 720};

    bool IsRoot() const { return &Root() == this; }
    const Canvas& Root() const;

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);

    float ScaleFactor() const;  ///< px a canvas unit
    Vec2 PixelSize() const;
    /// The point of the canvas that is seen there.
    Vec3 ScreenToWorld(Vec2 pixels) const;
    Vec2 WorldToScreen(Vec3 point) const;

    void FitToScreen();

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
