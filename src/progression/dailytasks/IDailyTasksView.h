#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::DailyTasks {

class IDailyTasksView : public virtual IView {
public:
    /// There are tasks for today.
    virtual bool IsCanOpen() const = 0;
};

}  // namespace Vontra::Zan::Global::DailyTasks

namespace Vontra {
using namespace Zan::Global::DailyTasks;
}
