#pragma once

#include <string>

#include "core/container/Inject.h"
#include "player/slots/ISlotsManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::QuestManager {

class StoryQuest;

/// The weapon or vehicle that he takes along on a quest.
class QuestItem {
public:
    /// Other things are left as they are.
    void Equip(const ShopItemInfo& item);
    bool IsEquipped(const ShopItemInfo& item) const;
    /// The last one that he has chosen if the quest allows it, or another one. False: he has none.
    bool FindFor(const StoryQuest& quest);

    const std::string& Name() const { return name; }

private:
    Inject<ISlotsManager> slotsManager;
    Inject<IStorageManager> storageManager;
    std::string name;
};

}  // namespace Vontra::Zan::Mission::QuestManager
