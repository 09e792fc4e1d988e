#include "quests/tasks/AbstractTask.h"

namespace Vontra::StandIns {

/// Nobody talks yet: all is said at once.
class ShowDialogTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(dialog);

    void SetUpTask() override { FinishTask(); }
};

}  // namespace Vontra::StandIns
