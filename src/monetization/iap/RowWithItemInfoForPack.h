#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::IAP {

struct InfoForPackItemRow {
    std::string Count;     ///< "x5"; empty for a single one
    std::string ItemName;  ///< in the player's language
    std::string SmallIcon;
};

/// One thing in a pack of the shop. See "Widgets/PackLine".
class RowWithItemInfoForPack final : public Component {
    DECLARE_COMPONENT()
    Ref<Text> PART(itemName);
    Ref<Text> PART(itemsCount);
    Ref<Image> PART(itemSmallIcon);

public:
    void SetUp(const InfoForPackItemRow& info) {
        itemName->SetText(info.ItemName);
        itemsCount->Owner().SetActive(!info.Count.empty());
        itemsCount->SetText(info.Count);
        itemSmallIcon->Owner().SetActive(!info.SmallIcon.empty());
        itemSmallIcon->SetDrawing(info.SmallIcon);
    }
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
