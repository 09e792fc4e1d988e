#include "monetization/iap/PackLines.h"

#include "core/numbers/FormatNumber.h"
#include "engine/ui/layout/Rows.h"
#include "monetization/iap/RowWithItemInfoForPack.h"
#include "services/items/ItemViewInfo.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::IAP {

DEFINE_COMPONENT(PackLines)

void PackLines::Show(const std::vector<ItemViewInfo>& rewards) {
    const auto fill = [this](RowWithItemInfoForPack& row, const ItemViewInfo& reward) {
        row.SetUp({reward.Amount > 1 ? "x" + FormatNumber(reward.Amount) : "",
                   localizationManager->Translate(reward.TitleKey), reward.Icon});
    };
    FindComponent<Rows>(Owner())->Show<RowWithItemInfoForPack>(rewards, fill);
}

}  // namespace Vontra::Zan::Global::IAP
