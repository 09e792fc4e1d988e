#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/math/Color.h"
#include "engine/math/Quat.h"
#include "world/area/AreaState.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Map {

class IMapMarkOwner;

/// What is to be seen on the map. Marks and circles of what moves are set again and again: who ceases to, vanishes from
/// it. Marks of the kinds that PlaceOfInterestInfo names stay until they are removed.
class IMapMarks : public virtual IBean {
public:
    static constexpr int Permanent = -1;

    /// With `Permanent` for an id it stays as long as the location. Throws when the kind has no sprites. Its owner, if
    /// any, says what there is to know of it once the player clicks it.
    virtual void SetMapIcon(int id, MapIconType type, Vec3 position, Quat rotation, MapIconTemplateType templateType,
                            IMapMarkOwner* owner = nullptr) = 0;
    virtual void SetMapIconCircle(int id, Vec3 position, float radius, const Color& color) = 0;
    virtual void RemoveMapMark(int id) = 0;
    /// An area has the colour of its state.
    virtual void SetAreaState(const std::string& areaName, Area::AreaState state) = 0;
    /// The map shows that one in its middle.
    virtual void SetCenterTarget(int id) = 0;

    virtual bool IsHaveMapIconForID(int id) const = 0;
    virtual MapIconType GetMapIconTypeByID(int id) const = 0;  ///< None when there is no such mark
    /// A drawing; empty when that kind has none.
    virtual std::string GetSpriteForMapMark(MapIconType type) const = 0;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
