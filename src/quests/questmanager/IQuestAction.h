#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What quests want to know as it happens.
class IQuestAction {
public:
    virtual ~IQuestAction() = default;
    virtual void PlayerWasDie() = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
