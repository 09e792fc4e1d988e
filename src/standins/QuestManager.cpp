#include "core/Manager.h"
#include "quests/questmanager/IQuestManager.h"

namespace Vontra::StandIns {

/// There are no quests yet.
class QuestManager final : public Component, public virtual IQuestManager {
    COMPONENT()

    const Quest* GetCurrentQuest() const override { return nullptr; }
    bool IsCurrentQuest(const std::string&) const override { return false; }
};

}  // namespace Vontra::StandIns
