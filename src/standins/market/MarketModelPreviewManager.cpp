#include "core/Manager.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::StandIns {

/// Nothing is shown behind the menu's widgets yet, but the street that is always there.
class MarketModelPreviewManager final : public Component, public virtual IMarketModelPreviewManager {
    COMPONENT()

    void StartPreview(const std::string&) override {}
    void StartDefaultPreview() override {}
    void ItemPreview(const ShopItemInfo*) override {}
    void ResetMannequin() override {}
    void StopShow() override {}
};

}  // namespace Vontra::StandIns
