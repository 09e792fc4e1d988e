#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There are no boxes yet.
class LootboxOpenView final : public ReturnableView, public virtual ILootboxOpenView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
