#include "core/Manager.h"
#include "ui/map/IMapUIController.h"

namespace Vontra::StandIns {

/// Nothing can be selected on the map yet.
class MapUIController final : public Component, public virtual IMapUIController {
    COMPONENT()

    void SelectMark(int) override {}
    void RefreshLastMapInfo() override {}
    void SetAreaManager(Zan::Mission::Area::IAreaManager&) override {}
    void SetCampManager(Zan::Mission::Camp::ICampManager&) override {}
};

}  // namespace Vontra::StandIns
