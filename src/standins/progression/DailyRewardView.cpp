#include "progression/dailyrewards/IDailyRewardView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// Nothing waits for him yet.
class DailyRewardView final : public ReturnableView, public virtual IDailyRewardView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
