#pragma once

#include "engine/base/Signal.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Lootboxes {

class ILootboxOpenView : public virtual IView {
public:
    engine::Signal<> closed;
};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
