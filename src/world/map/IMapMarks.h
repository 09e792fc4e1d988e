#pragma once

#include "core/container/Bean.h"
#include "engine/math/Quat.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Map {

/// What is to be seen on the map. Marks of what moves are set again and again: who ceases to, vanishes from it.
class IMapMarks : public virtual IBean {
public:
    virtual void SetMapIcon(int id, MapIconType type, Vec3 position, Quat rotation,
                            MapIconTemplateType templateType) = 0;
    virtual void RemoveMapIcon(int id) = 0;
    /// The map shows that one in its middle.
    virtual void SetCenterTarget(int id) = 0;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
