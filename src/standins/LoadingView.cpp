#include "core/Manager.h"
#include "services/loading/ILoadingView.h"

namespace Vontra::StandIns {

/// There is no loading screen yet: scenes come and go in plain sight.
class LoadingView final : public Component, public virtual ILoadingView {
    COMPONENT()

    void Open(const std::string&) override {}
};

}  // namespace Vontra::StandIns
