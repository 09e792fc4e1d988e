#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

class Camera;

/// Shows the widgets below it on the screen. One below another canvas only gives them an order of their own.
class Canvas final : public WidgetPart {
    DECLARE_COMPONENT()
    Ref<Object> FIELD(camera);        ///< none: a world unit is a pixel, the lower left one at the origin
    float FIELD(distance, 100, "m");  ///< of the plane before the camera on which the widgets lie; it fills the view
    int FIELD(sortingOrder, 0);       ///< higher ones lie above

public:
    /// The screen that sizes are made for; larger screens show everything larger.
    static constexpr Vec2 DesignSize{1280, 720};

    bool IsRoot() const { return &Root() == this; }
    const Canvas& Root() const;
    /// Switched on, as are all canvases above it.
    bool IsShown() const;

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int value);

    float ScaleFactor() const;  ///< px a canvas unit
    Vec2 PixelSize() const;
    /// The point of the canvas that is seen there.
    Vec3 ScreenToWorld(Vec2 pixels) const;
    Vec2 WorldToScreen(Vec3 point) const;

    /// The one before which it lies, if any.
    Camera* GetCamera() const;
    void SetCamera(Camera& value);
    /// After the screen has got another size or the camera has moved.
    void Fit();

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
