#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::Cheat {

class ICheatView : public virtual IView {};

}  // namespace Vontra::Zan::Common::Cheat

namespace Vontra {
using namespace Zan::Common::Cheat;
}
