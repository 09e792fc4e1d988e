#include "world/gps/AlgorithmAStar.h"

#include <bit>

namespace Vontra::Zan::Mission::GPS::Math {

AlgorithmAStar::AlgorithmAStar(const GpsMap& map) : PathFinderAlgorithm(map), data(map.Count()) {
    for (const GpsPoint& point : map) {
        places.push_back(point.Point);
        firstLinks.push_back(static_cast<int>(links.size()));
        for (const int to : point.LinkedPointIndexes) links.push_back({to, Distance(point.Point, map[to].Point)});
    }
    firstLinks.push_back(static_cast<int>(links.size()));
}

/// The bits of numbers from 0 on have the order of the numbers.
uint64_t AlgorithmAStar::RankOf(const AStarData& point) {
    return uint64_t{std::bit_cast<uint32_t>(point.Dist + point.Cost)} << 32 | point.order;
}

/// Takes the way there over `from` if it is the best so far.
void AlgorithmAStar::Visit(int node, int from, float cost, Vec3 goal) {
    AStarData& point = data[node];
    if (point.search != search) {
        point = {Distance(places[node], goal), cost, from, search, met++};
    } else if (!point.isClosed && cost < point.Cost) {
        point.Cost = cost;
        point.CameFromNode = from;
    } else {
        return;
    }
    open.AddItem({RankOf(point), node});
}

bool AlgorithmAStar::IsCanConstructPath(const GpsPoint& start, const GpsPoint& goal) {
    ++search;
    met = 0;
    open.Clear();
    Visit(start.MapIndex, -1, 0, goal.Point);
    while (!open.IsEmpty()) {
        const int node = open.ExtractRootItem().node;
        if (node == goal.MapIndex) return true;
        AStarData& point = data[node];
        if (point.isClosed) continue;  // it was reached on a better way since
        point.isClosed = true;
        for (int i = firstLinks[node]; i < firstLinks[node + 1]; ++i) {
            Visit(links[i].to, node, point.Cost + links[i].length, goal.Point);
        }
    }
    return false;
}

bool AlgorithmAStar::ReconstructPath(const GpsPoint&, const GpsPoint& goal, Path& path) {
    for (int node = goal.MapIndex; node >= 0; node = data[node].CameFromNode) path.push_back(&map[node]);
    return true;
}

}  // namespace Vontra::Zan::Mission::GPS::Math
