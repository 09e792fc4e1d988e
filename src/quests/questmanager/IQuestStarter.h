#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Begins quests by their ids, for encounters and for whoever builds the game.
class IQuestStarter : public virtual IBean {
public:
    /// Wherever he is, and whatever it waits for. Throws when there is no such quest, or one runs.
    virtual void StartQuestNow(const std::string& questId) = 0;
    /// The class of the task whose turn it is; empty: no quest runs.
    virtual std::string GetCurrentTaskName() const = 0;
    /// Where it waits for him. Throws when there is no such quest.
    virtual Vec3 GetStartPoint(const std::string& questId) const = 0;
    virtual bool HasQuest(const std::string& questId) const = 0;
    /// The ids of all that can begin now, whether he is near or not; with levels also those of the levels.
    virtual std::vector<std::string> GetOfferedQuests() const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
