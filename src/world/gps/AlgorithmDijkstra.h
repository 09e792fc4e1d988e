#pragma once

#include "world/gps/BinaryMinHeap.h"
#include "world/gps/PathFinderAlgorithm.h"

namespace Vontra::Zan::Mission::GPS::Math {

/// Measures the ways from all points to a goal once: then each start has its way at once.
class AlgorithmDijkstra final : public PathFinderAlgorithm {
public:
    explicit AlgorithmDijkstra(const GpsMap& map) : PathFinderAlgorithm(map), data(map.Count()) {}
    bool PathIsInverted() const override { return false; }

private:
    static constexpr float MinDifference = 0.0001f;  // m, for points that lie in one place
    static constexpr int MaxCycleDurability = 1000;  // steps of a path

    struct DijkstraData {
        float Dist = 0;                       ///< m, to the goal
        const GpsPoint* NextPoint = nullptr;  ///< towards it
    };
    struct Label {
        float Distance = 0;
        const GpsPoint* Node = nullptr;

        bool operator<(const Label& other) const { return Distance < other.Distance; }
    };

    bool IsCanConstructPath(const GpsPoint& start, const GpsPoint& goal) override;
    bool ReconstructPath(const GpsPoint& start, const GpsPoint& goal, Path& path) override;
    void Relabel(const GpsPoint& goal);

    std::vector<DijkstraData> data;
    const GpsPoint* labelledGoal = nullptr;
};

}  // namespace Vontra::Zan::Mission::GPS::Math
