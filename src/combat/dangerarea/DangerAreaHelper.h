#pragma once

#include "combat/fraction/FractionType.h"
#include "core/Manager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::DangerArea {

/// A box along the axes.
struct DangerArea {
    Vec3 FIELD(Center);
    Vec3 FIELD(Size);  ///< m
    FractionType FIELD(FractionOwner, FractionType::Gangster);

    bool Contains(Vec3 place) const {
        const Vec3 way = place - Center;
        return std::fabs(way.x) * 2 <= Size.x && std::fabs(way.y) * 2 <= Size.y && std::fabs(way.z) * 2 <= Size.z;
    }
};

/// Has the danger areas of a location.
class DangerAreaHelper final : public Component {
    COMPONENT()
    std::vector<DangerArea> FIELD(areas);

public:
    void Add(const DangerArea& area) { areas.push_back(area); }
    const std::vector<DangerArea>& Areas() const { return areas; }
};

}  // namespace Vontra::Zan::Mission::DangerArea
