#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}

namespace Vontra::Zan::Global::Market {

/// Shows things to buy, and the player himself, behind the menu's widgets.
class IMarketModelPreviewManager : public virtual IBean {
public:
    /// His shop, as it is by now.
    virtual void StartPreview(const std::string& mascotName) = 0;
    virtual void StartDefaultPreview() = 0;  ///< any of a few places
    /// Worn, held or beside him. Null: nothing but himself.
    virtual void ItemPreview(const Common::Items::ShopItemInfo* shopItemInfo) = 0;
    virtual void ResetMannequin() = 0;  ///< the same as an ItemPreview of nothing
    virtual void StopShow() = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
