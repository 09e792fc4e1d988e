#include "devtools/cheats/ICheatView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There are no cheats yet.
class CheatView final : public ReturnableView, public virtual ICheatView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
