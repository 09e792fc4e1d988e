#pragma once

#include <memory>

#include "engine/data/Assets.h"
#include "quests/questmanager/QuestInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Quests of which each opens the next one. A quest with mistakes in it is named in the log and left out.
struct QuestLineInfo {
    static constexpr const char* Folder = "quests/lines";

    Template questLineStartPoint;  ///< marks where one can begin
    std::vector<std::unique_ptr<const BaseQuestInfo>> questList;
    std::vector<std::unique_ptr<const QuestInfo>> levels;  ///< of a QuestWithDifficultsInfo, which stands in the list
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace engine {
template <>
struct TypeIo<Vontra::Zan::Mission::QuestManager::QuestLineInfo> {
    static void Read(const Value& from, Vontra::Zan::Mission::QuestManager::QuestLineInfo& to, Reader& reader);
};
}  // namespace engine
