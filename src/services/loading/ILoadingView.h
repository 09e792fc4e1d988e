#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Loading {

/// Covers the screen while a scene is loaded. Whoever knows that all is there closes it.
class ILoadingView : public virtual IView {
public:
    using IView::Open;
    /// Some scenes have pictures of their own.
    virtual void Open(const std::string& sceneName) = 0;
};

}  // namespace Vontra::Zan::Global::Loading

namespace Vontra {
using namespace Zan::Global::Loading;
}
