#pragma once

#include <string>

#include "core/container/Bean.h"
#include "quests/questmanager/CanStartQuestResult.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Starts quests from the map. It knows them by the ids of their marks.
class IMapQuests : public virtual IBean {
public:
    /// Into the game at once. The item is the one that he takes along, or empty.
    virtual CanStartQuestResult StartQuestFromMap(int id, const std::string& selectedItemName) = 0;
    virtual CanStartQuestResult StartDifficultQuestFromMap(int id, int index, const std::string& selectedItemName) = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
