#pragma once

#include <vector>

#include "world/roads/RoadPoint.h"

namespace Vontra::Zan::Mission::GPS {

/// A place on the streets that routes lead over.
struct GpsPoint {
    Vec3 Point;
    std::vector<int> LinkedPointIndexes;
    int MapIndex = 0;  ///< its own place in the map
};

/// The streets as routes see them: one can go along each both ways.
class GpsMap {
public:
    const GpsPoint& operator[](int index) const { return gpsPoints[index]; }
    int Count() const { return static_cast<int>(gpsPoints.size()); }
    auto begin() const { return gpsPoints.begin(); }
    auto end() const { return gpsPoints.end(); }

    // To be made before anyone looks for ways on it:
    void Add(GpsPoint point);
    /// A copy: the ways of traffic stay as they are.
    void Add(const RoadPoint& point) { Add({point.Point, point.LinkedPointIndexes}); }
    /// What leads there leads back, too.
    void FixLinks();
    void Clear() { gpsPoints.clear(); }

private:
    std::vector<GpsPoint> gpsPoints;
};

}  // namespace Vontra::Zan::Mission::GPS
