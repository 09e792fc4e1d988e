#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Lootboxes {

/// Offers him boxes.
class ILootboxOfferView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
