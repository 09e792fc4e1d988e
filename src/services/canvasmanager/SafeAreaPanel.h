#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Global::CanvasManager {

/// Keeps out of the notches and rounded corners of the screen; see SafeAreaCanvas.
class SafeAreaPanel final : public Component {
    COMPONENT()

    bool               FIELD(ignoreXChange);
    bool               FIELD(ignoreYChange);
    Ref<RectTransform> FIELD(controlled);  // none: its own

public:
    /// Shares of the canvas.
    void Fit(Vec2 low, Vec2 high) const {
        if (ignoreXChange) low.x = 0, high.x = 1;
        if (ignoreYChange) low.y = 0, high.y = 1;
        RectTransform* const rect = controlled ? controlled.Get() : FindComponent<RectTransform>(Owner());
        rect->SetAnchors(low, high);
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
