#pragma once

#include "npc/police/Criminal.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Police {

/// What one kind of crime counts.
struct CriminalAction final : IInfo {
    RECORD()
    Criminal FIELD(CriminalType);
    int FIELD(CriminalPoints);
    int FIELD(NearPolicemanMultiplier, 1);  ///< while one of them is near
    int FIELD(PolicemanMultiplier, 1);      ///< when it is one of them that he hurts, and he is wanted already
};

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
