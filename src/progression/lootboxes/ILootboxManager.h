#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Lootboxes {

class ILootboxManager : public virtual IBean {
public:
    /// For gems. The id is that of a pack in the shop.
    virtual void BuyLootboxPack(const std::string& id) = 0;
};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
