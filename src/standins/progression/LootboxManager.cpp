#include "core/Manager.h"
#include "progression/lootboxes/ILootboxManager.h"

namespace Vontra::StandIns {

/// There are no boxes yet.
class LootboxManager final : public Component, public virtual ILootboxManager {
    COMPONENT()

    void BuyLootboxPack(const std::string&) override {}
};

}  // namespace Vontra::StandIns
