#pragma once

#include <vector>

namespace Vontra::Zan::Global::Content {
class IDatabaseManager;
}
namespace Vontra::Zan::Global::Storage {
struct Reward;
}
namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
class Quest;
}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra::Zan::Global::Market {

/// Of what he has just got in a pack, he takes along what the quest wants.
void EquipRewardsForQuest(const std::vector<Storage::Reward>& rewards, const Mission::QuestManager::Quest& quest,
                          Mission::QuestManager::IQuestManager& questManager,
                          const Content::IDatabaseManager& databaseManager);

}  // namespace Vontra::Zan::Global::Market
