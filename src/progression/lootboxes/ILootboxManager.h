#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::Lootboxes {

struct LootboxEvent : BaseEvent {};
struct LootboxPackBoughtEvent : LootboxEvent {};  ///< and he has taken what was in it
struct LootboxEventParams {};

/// Boxes that he owns, until he opens them.
class ILootboxManager : public virtual IBean, public virtual IEventController<LootboxEvent, LootboxEventParams> {
public:
    /// Takes one away, and gives him what is in it. `onClose`: once he has seen that.
    virtual void OpenLootbox(const std::string& lootboxName, Action<void()> onClose) = 0;
    /// For gems. The id is that of a pack in the shop.
    virtual void BuyLootboxPack(const std::string& id) = 0;
};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
