#pragma once

#include "services/achievements/IAchievementManager.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Achievements {

class IAchievementsView : public virtual IView {
public:
    /// Shows that one in the open screen.
    virtual void OpenAchievement(AchievementType type) = 0;
};

}  // namespace Vontra::Zan::Global::Achievements

namespace Vontra {
using namespace Zan::Global::Achievements;
}
