#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::GemSources {

/// Where he finds gems, for who has too few.
class IGemSourcesView : public virtual IView {
public:
    using IView::Open;
    virtual void Open(int missing) = 0;  ///< 0: he only asks
};

}  // namespace Vontra::Zan::Global::GemSources

namespace Vontra {
using namespace Zan::Global::GemSources;
}
