#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec2.h"
#include "services/canvasmanager/ICanvasManager.h"

namespace Vontra::Zan::Global::CanvasManager {

/// The canvas of the menu. It lives as long as the game.
class IGlobalCanvas : public virtual IBean {
public:
    virtual void OpenGlobalView(GlobalView type) = 0;
    virtual void OpenViewByType(GlobalView type) = 0;  ///< in the menu that is there already
    virtual void CloseGlobalView() = 0;

    /// Makes room for an advert at the lower edge.
    virtual void CalculateSizeForBanner(bool showBanner) = 0;
    virtual Vec2 GetBannerPanelSize(bool showBanner) const = 0;  ///< canvas units
};

}  // namespace Vontra::Zan::Global::CanvasManager
