#pragma once

#include <optional>

#include "core/container/Inject.h"
#include "engine/objects/Time.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager {
struct QuestTimer;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Counts down.
class QuestTimerHelper final : public Helper {
public:
    void SetQuestTime(float value, bool failQuestIfOver);  ///< s
    void StopTimer();
    void TogglePause(bool status);
    bool IsTimerActive() const;
    std::optional<QuestTimer> GetQuestTimer() const;  ///< none: it doesn't run

    void UpdateProcess() override;
    void ResetHelper() override;

private:
    static constexpr float NoTime = -1;

    Inject<Time> time;
    float questTimer = NoTime;  // s that are left
    bool failIfOver = false, isPause = false;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
