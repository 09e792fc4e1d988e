#include "progression/achievements/IAchievementsView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There are no achievements yet.
class AchievementsView final : public ReturnableView, public virtual IAchievementsView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
