#include "market/items/QuestEquipment.h"

#include <algorithm>

#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/storage/Reward.h"
#include "ui/map/QuestMapInfo.h"

namespace Vontra::Zan::Global::Market {

void EquipRewardsForQuest(const std::vector<Reward>& rewards, const Quest& quest, IQuestManager& questManager,
                          const IDatabaseManager& databaseManager) {
    const std::vector<Map::QuestAllowedItemViewInfo> allowed = quest.GetAllowedItemsInfos();
    for (const Reward& reward : rewards) {
        if (std::ranges::find(allowed, reward.RewardName, &Map::QuestAllowedItemViewInfo::Name) == allowed.end())
            continue;
        questManager.EquipItemForQuest(databaseManager.GetInfo<ShopItemInfo>(reward.RewardName));
    }
}

}  // namespace Vontra::Zan::Global::Market
