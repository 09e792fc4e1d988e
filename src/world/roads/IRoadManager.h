#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "world/roads/RoadPoint.h"

namespace Vontra::Zan::Mission::RoadSystem {

ENUM(RoadMapType, Pedestrian = 0, CAR = 1)

/// The ways through the city, for cars and for people on foot. They are there before the location, and never change.
class IRoadManager : public virtual IBean {
public:
    virtual const RoadPoint& GetRoadPoint(int index, RoadMapType t) const = 0;
    virtual int GetCountRoadPoints(RoadMapType t) const = 0;
};

}  // namespace Vontra::Zan::Mission::RoadSystem

namespace Vontra {
using namespace Zan::Mission::RoadSystem;
}
