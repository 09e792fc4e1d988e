#include "core/Manager.h"
#include "progression/achievements/IAchievementManager.h"

namespace Vontra::StandIns {

/// There are no achievements yet.
class AchievementManager final : public Component, public virtual IAchievementManager {
    COMPONENT()

    void SendEvent(AchievementType, float) override {}
};

}  // namespace Vontra::StandIns
