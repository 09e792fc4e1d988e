#pragma once

#include "core/Manager.h"
#include "engine/math/Curve.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "services/panelmanager/IView.h"
#include "world/map/IMapManager.h"
#include "world/map/MapCameraState.h"

namespace Vontra::Zan::Mission::Map {

/// Shows the map on a screen while that has the focus, and says how it is seen there.
class MapCanvas final : public Component, public virtual IBean, public virtual IFocusHandler {
    COMPONENT()
    MapCameraState FIELD(preferedCameraState);
    Vec2 FIELD(preferredTextureSize, {}, "px");  ///< 0: as many as the image has on the screen
    float FIELD(mapRange, 100, "m", {1, 1500});  ///< from the middle to the upper edge
    float FIELD(rangeToMarkSizeDivider, 4);
    bool FIELD(rotateMap);  ///< a tilted map turns with the player's view
    bool FIELD(drawArrowsWhenOffscreen);
    bool FIELD(canScroll);
    bool FIELD(canZoom);
    bool FIELD(needStartWithFocus);  ///< it comes nearer as it opens
    Ref<Image> FIELD(mapImage);
    Curve FIELD(mapRangeToIconSize, Curve(1));

    Inject<IMapManager> mapManager;

public:
    void OnFocus() override;
    void OnFocusLost() override;
    /// Takes the present texture.
    void Init() { mapManager->InitMapCanvas(*mapImage); }

    float GetMapRange() const { return mapRange; }
    float GetMarkSizeDivider() const { return rangeToMarkSizeDivider; }
    bool IsRotateMap() const { return rotateMap; }
    bool IsCanScroll() const { return canScroll; }
    bool IsCanZoom() const { return canZoom; }
    bool IsDrawArrows() const { return drawArrowsWhenOffscreen; }
    bool IsNeedStartWithFocus() const { return needStartWithFocus; }
    MapCameraState GetCameraState() const { return preferedCameraState; }
    const Curve& GetMapRangeToIconSizeCurve() const { return mapRangeToIconSize; }
    const RectTransform& GetRectTransform() const { return mapImage->GetRect(); }

private:
    void OnFrame() override;
    Vec2 TextureSize() const;

    bool isInFocus = false;
    Vec2 shownSize;  // px
};

}  // namespace Vontra::Zan::Mission::Map
