#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "market/preview/ShopMannequin.h"

namespace Vontra::StandIns {

/// There are no shops behind the menu's widgets yet, but the street that is always there, and on it the player's
/// figure.
class MarketModelPreviewManager final : public Component, public virtual IMarketModelPreviewManager {
    COMPONENT()

    Ref<ShopMannequin> mannequin;

    void OnStarted() override { ResetMannequin(); }
    void StartPreview(const std::string&) override {}
    void StartDefaultPreview() override { ResetMannequin(); }
    void ItemPreview(const ShopItemInfo*) override {}
    void ResetMannequin() override {
        if (!mannequin) {
            mannequin = FindComponentAnywhere<ShopMannequin>(GetWorld(), Inactive::Included);
            mannequin->Init();
        }
        mannequin->DressAsPlayer(false);
    }
    void StopShow() override {}
};

}  // namespace Vontra::StandIns
