#pragma once

#include "world/gps/PathFinderAlgorithm.h"

namespace Vontra::Zan::Mission::GPS {

/// Turns ways over a map's points into lines that begin and end on the street, beside the player and his goal. Lines
/// run from the goal to the player.
class GpsCalculator {
public:
    explicit GpsCalculator(const GpsMap& map) : map(map) {}

    /// Empty when there is no way, or the player is already beyond its end. Without `advanced` it ends at points of the
    /// map.
    std::vector<Vec3> CalculatePath(Vec3 player, Vec3 target, Math::PathFinderAlgorithm& algorithm,
                                    bool advanced) const;

    const GpsPoint& GetNearestGpsPoint(Vec3 position) const;
    /// The nearer end of the nearest street.
    const GpsPoint& GetNearestGpsPointGivenRoads(Vec3 position) const;

private:
    /// Where somebody beside a street is on it.
    struct PlaceOnRoad {
        const GpsPoint* closest;
        const GpsPoint* second;  ///< the other end of that street; null when he stands beyond its closest point
        Vec3 point;
    };

    std::vector<const GpsPoint*> GetGpsPointsInRadius(Vec3 center, float radius) const;
    const GpsPoint* FindOtherEnd(Vec3 point, const GpsPoint& closest) const;
    PlaceOnRoad FindPlaceOnRoad(Vec3 target) const;
    void BeginOnRoads(std::vector<Vec3>& line, const PlaceOnRoad& player, const PlaceOnRoad& target) const;

    const GpsMap& map;
};

}  // namespace Vontra::Zan::Mission::GPS
