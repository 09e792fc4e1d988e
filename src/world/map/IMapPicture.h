#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class Camera;
class Image;
class RectTransform;
}  // namespace engine

namespace Vontra::Zan::Mission::Map {

class MapCanvas;

/// The picture of the map: one camera films it for whichever canvas has the focus.
class IMapPicture : public virtual IBean {
public:
    virtual void MapCanvasInFocus(MapCanvas& mapCanvas, int textureWidth, int textureHeight) = 0;
    virtual void MapCanvasLostFocus(MapCanvas& mapCanvas) = 0;
    virtual void InitMapCanvas(Image& mapImage) = 0;
    virtual bool IsHaveMap() const = 0;  ///< from the first location on

    /// Share of the picture from its lower left, and metres before the camera.
    virtual Vec3 MapViewportToWorldXZ(Vec3 viewportPosition) const = 0;
    /// The place on the map below a finger; the camera is the one before which the finger's screen lies, if any.
    virtual Vec3 ScreenPointToMapWorldPoint(Vec2 screenPoint, engine::Camera* pressCamera) const = 0;
    virtual Vec3 GetCameraPosition() const = 0;
    virtual float GetOrthoSize() const = 0;  ///< m from the picture's middle to its upper edge
    /// How much of a change of the range, in metres, the limits of the zoom leave.
    virtual float GetPossiblyZoom(float potentialZoomChange) const = 0;
    /// Into the middle, or to the place of a widget.
    virtual void MoveBigMapCenterToMark(int id, const RectTransform* place) = 0;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
