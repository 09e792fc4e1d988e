#pragma once

#include <memory>

#include "core/container/Bean.h"
#include "quests/questmanager/CanStartQuestResult.h"

namespace Vontra::Zan::Global::Map {
struct IBaseMapInfo;
}
namespace Vontra::Zan::Mission::Map {
struct SpecialMapIconInfo;
}

namespace Vontra::Zan::Mission::QuestManager {

/// The quests, as the map shows and starts them. It knows them by the ids of their marks.
class IMapQuests : public virtual IBean {
public:
    /// A QuestMapInfo or a QuestWithDifficultsMapInfo; null when there is no such quest.
    virtual std::unique_ptr<Global::Map::IBaseMapInfo> GetQuestMapInfo(int id) const = 0;
    virtual Map::SpecialMapIconInfo GetSpecialMapIconInfo(int id) const = 0;
    virtual void MapIconClicked(int id) = 0;

    /// Into the game at once. The item is the one that he takes along, or empty.
    virtual CanStartQuestResult StartQuestFromMap(int id, const std::string& selectedItemName) = 0;
    virtual CanStartQuestResult StartDifficultQuestFromMap(int id, int index, const std::string& selectedItemName) = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
