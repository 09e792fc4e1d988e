#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/MetroMapInfo.h"

namespace Vontra::Zan::Global::Map {

class MetroMapInfoPanel final : public MapInfoPanelFor<MetroMapInfo> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Global::Map
