#pragma once

#include <string>

#include "core/Names.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What quests want to know as it happens.
class IQuestAction {
public:
    virtual ~IQuestAction() = default;
    virtual void PlayerWasDie() = 0;
    virtual void PickUpTaskItemAction(const std::string& pickupName, int amount) = 0;
    virtual void RemoveItemById(int id) = 0;  ///< that pickup lies there no more
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
