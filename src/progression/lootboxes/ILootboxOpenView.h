#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Lootboxes {

class ILootboxOpenView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
