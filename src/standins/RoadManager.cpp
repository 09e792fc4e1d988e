/*
 * Describes a road map without points: the count is zero, so a loop bounded by it never reaches
 * the throwing lookup.
 */
#include <stdexcept>

#include "core/Manager.h"
#include "traffic/roads/IRoadManager.h"

namespace Vontra::StandIns {

/// There are no ways yet.
class RoadManager final : public Component, public virtual IRoadManager {
    COMPONENT()

    const RoadPoint& GetRoadPoint(int, RoadMapType) const override { throw std::out_of_range("there are no ways"); }
    int GetCountRoadPoints(RoadMapType) const override { return 0; }
};

}  // namespace Vontra::StandIns
