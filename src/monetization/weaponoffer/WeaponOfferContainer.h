#pragma once

#include <string>

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Mission::QuestManager {

/// A weapon that is cheaper during a quest, and for a while after it.
struct WeaponOfferContainer {
    std::string FIELD(itemName, "", "Weapon");  ///< empty: none is
    float FIELD(discount, 0, "%", {0, 100});
    float FIELD(discountTime, 0, "s", {0, 1e9});
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
