#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/PlaceOfInterestMapInfo.h"

namespace Vontra::Zan::Global::Map {

class PlaceOfInterestInfoPanel final : public MapInfoPanelFor<PlaceOfInterestMapInfo> {
    COMPONENT()
    Ref<Text> PART(description);

    void Repaint(const PlaceOfInterestMapInfo& info) override { description->SetText(info.Description); }
};

}  // namespace Vontra::Zan::Global::Map
