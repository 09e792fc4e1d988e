#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::DailyRewards {

/// What he gets for coming back each day.
class IDailyRewardView : public virtual IView {};

}  // namespace Vontra::Zan::Global::DailyRewards

namespace Vontra {
using namespace Zan::Global::DailyRewards;
}
