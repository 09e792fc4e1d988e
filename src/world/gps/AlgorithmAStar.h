#pragma once

#include "world/gps/BinaryMinHeap.h"
#include "world/gps/PathFinderAlgorithm.h"

namespace Vontra::Zan::Mission::GPS::Math {

/// Looks first where the goal lies.
class AlgorithmAStar final : public PathFinderAlgorithm {
public:
    explicit AlgorithmAStar(const GpsMap& map);
    bool PathIsInverted() const override { return true; }

private:
    bool IsCanConstructPath(const GpsPoint& start, const GpsPoint& goal) override;
    bool ReconstructPath(const GpsPoint& start, const GpsPoint& goal, Path& path) override;

    /// What a search knows of a point.
    struct AStarData {
        float Dist = 0;         ///< m, straight on to the goal
        float Cost = 0;         ///< m, of the best way so far
        int CameFromNode = -1;  ///< the point before it on that way
        unsigned search = 0;    ///< that has met it; what others have left here doesn't count
        unsigned order = 0;     ///< in which it was met
        bool isClosed = false;
    };
    struct Open {
        uint64_t rank = 0;  ///< the estimated cost of the path, and then the order: one number compares fastest
        int node = 0;

        bool operator<(const Open& other) const { return rank < other.rank; }
    };
    static uint64_t RankOf(const AStarData& point);
    /// From one point to the next.
    struct Link {
        int to;
        float length;  ///< m
    };

    void Visit(int node, int from, float cost, Vec3 goal);

    std::vector<Vec3> places;  // of the points, close together in memory
    std::vector<Link> links;
    std::vector<int> firstLinks;  // of each point, and the end of the last one's
    std::vector<AStarData> data;
    BinaryMinHeap<Open> open;
    unsigned search = 0, met = 0;
};

}  // namespace Vontra::Zan::Mission::GPS::Math
