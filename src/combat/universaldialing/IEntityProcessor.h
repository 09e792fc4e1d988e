#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common {

ENUM(EntityType, NPC = 0, Vehicle = 1, PDO = 2, Boss = 3)

class IEntityProcessor : public virtual IDialableManager {
public:
    /// What the manager holds.
    virtual EntityType GetTargetType() const = 0;
};

}  // namespace Vontra::Zan::Common

namespace Vontra {
using Zan::Common::EntityType;
using Zan::Common::IEntityProcessor;
}
