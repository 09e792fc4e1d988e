/*
 * Ignores requests to set, remove or centre on map icons, so callers need no check for a map.
 */
#include "core/Manager.h"
#include "world/map/IMapMarks.h"

namespace Vontra::StandIns {

/// There is no map yet.
class MapMarks final : public Component, public virtual IMapMarks {
    COMPONENT()

    void SetMapIcon(int, MapIconType, Vec3, Quat, MapIconTemplateType) override {}
    void RemoveMapIcon(int) override {}
    void SetCenterTarget(int) override {}
};

}  // namespace Vontra::StandIns
