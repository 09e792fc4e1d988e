#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/CampMapInfo.h"

namespace Vontra::Zan::Global::Map {

class CampMapInfoPanel final : public MapInfoPanelFor<CampMapInfo> {
    COMPONENT()
    std::vector<Ref<Image>> FIELD(filledDifficultImages);
    Ref<Text> PART(difficult);

    void Repaint(const CampMapInfo& info) override {
        constexpr float EmptyAlpha = 0.2f;
        for (int i = 0; i < static_cast<int>(filledDifficultImages.size()); ++i) {
            filledDifficultImages[i]->SetAlpha(i <= info.DifficultValue ? 1 : EmptyAlpha);
        }
        difficult->SetText(info.DifficultName);
    }
};

}  // namespace Vontra::Zan::Global::Map
