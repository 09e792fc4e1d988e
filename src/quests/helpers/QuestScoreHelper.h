#pragma once

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What the quest's stars are given for. Mini-games add to it.
class QuestScoreHelper : public Helper {
public:
    virtual int GetScore() const;
    virtual void SetScore(int score);
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
