#include "world/map/MapCanvas.h"

#include "engine/math/Scalar.h"
#include "engine/ui/Canvas.h"

namespace Vontra::Zan::Mission::Map {

void MapCanvas::OnFocus() {
    isInFocus = true;
    shownSize = TextureSize();
    mapManager->MapCanvasInFocus(*this, RoundToInt(shownSize.x), RoundToInt(shownSize.y));
}

void MapCanvas::OnFocusLost() {
    isInFocus = false;
    mapManager->MapCanvasLostFocus(*this);
}

void MapCanvas::OnFrame() {
    if (isInFocus && shownSize != TextureSize()) OnFocus();  // the window has another size
}

Vec2 MapCanvas::TextureSize() const {
    if (preferredTextureSize != Vec2()) return preferredTextureSize;
    const RectTransform& rect = GetRectTransform();
    const Canvas* const canvas = rect.GetCanvas();
    return canvas ? rect.Size() * canvas->ScaleFactor() : rect.Size();
}

}  // namespace Vontra::Zan::Mission::Map
