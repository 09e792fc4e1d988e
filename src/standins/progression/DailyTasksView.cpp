#include "progression/dailytasks/IDailyTasksView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There are no tasks yet.
class DailyTasksView final : public ReturnableView, public virtual IDailyTasksView {
    COMPONENT()

    bool IsCanOpen() const override { return true; }
};

}  // namespace Vontra::StandIns
