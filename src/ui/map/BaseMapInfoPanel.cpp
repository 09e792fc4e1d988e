#include "ui/map/BaseMapInfoPanel.h"

namespace Vontra::Zan::Global::Map {

void BaseMapInfoPanel::RepaintPanel(const IBaseMapInfo& mapInfo) {
    Owner().SetActive(true);
    title->SetText(mapInfo.Name);
    kind->SetDrawing(mapInfo.IconSprite);
}

}  // namespace Vontra::Zan::Global::Map
