#pragma once

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What the quest's stars are given for. Mini-games add to it.
class QuestScoreHelper final : public Helper {
public:
    int GetScore() const;
    void SetScore(int score);

    void ResetHelper() override { score = 0; }
    void FinishMiniGame(bool result, int miniGameScore) override {
        if (result) score += miniGameScore;
    }

private:
    int score = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
