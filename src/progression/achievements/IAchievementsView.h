#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Achievements {

class IAchievementsView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Achievements

namespace Vontra {
using namespace Zan::Global::Achievements;
}
