#pragma once

#include <string>

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Mission::Area {

/// What something does to the player's name in a district.
struct AreaReputationContainer {
    std::string FIELD(Area, "None", "Areas");
    int FIELD(ReputationValue);
};

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using Zan::Mission::Area::AreaReputationContainer;
}
