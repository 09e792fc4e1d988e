#pragma once

#include "world/gps/GpsMap.h"

namespace Vontra::Zan::Mission::GPS::Math {

/// Looks for the shortest way between two points of a map, which must outlive it. The last way is kept.
class PathFinderAlgorithm {
public:
    using Path = std::vector<const GpsPoint*>;

    explicit PathFinderAlgorithm(const GpsMap& map) : map(map) {}
    virtual ~PathFinderAlgorithm() = default;

    /// Null when there is none. It is overwritten by the next search.
    const Path* GetPath(const GpsPoint& start, const GpsPoint& goal);
    /// Whether paths begin with their goal.
    virtual bool PathIsInverted() const = 0;

protected:
    virtual bool IsCanConstructPath(const GpsPoint& start, const GpsPoint& goal) = 0;
    /// False: no way after all.
    virtual bool ReconstructPath(const GpsPoint& start, const GpsPoint& goal, Path& path) = 0;

    const GpsMap& map;

private:
    Path path;
    bool isThere = false;
    const GpsPoint* lastStart = nullptr;
    const GpsPoint* lastGoal = nullptr;
};

}  // namespace Vontra::Zan::Mission::GPS::Math
