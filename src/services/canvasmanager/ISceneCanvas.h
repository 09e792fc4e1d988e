#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::CanvasManager {

/// The canvas of a mission: what lies over the game.
class ISceneCanvas : public virtual IBean {
public:
    virtual void OpenSceneView() = 0;
    virtual void CloseSceneView() = 0;
};

}  // namespace Vontra::Zan::Global::CanvasManager
