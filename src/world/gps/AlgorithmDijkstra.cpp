#include "world/gps/AlgorithmDijkstra.h"

#include <algorithm>
#include <limits>

namespace Vontra::Zan::Mission::GPS::Math {

namespace {

constexpr float Unreached = std::numeric_limits<float>::infinity();

}  // namespace

bool AlgorithmDijkstra::IsCanConstructPath(const GpsPoint& start, const GpsPoint& goal) {
    if (labelledGoal != &goal) Relabel(goal);
    return data[start.MapIndex].Dist < Unreached;
}

void AlgorithmDijkstra::Relabel(const GpsPoint& goal) {
    labelledGoal = &goal;
    std::ranges::fill(data, DijkstraData{Unreached});
    data[goal.MapIndex].Dist = 0;
    BinaryMinHeap<Label> labels;
    labels.AddItem({0, &goal});
    while (!labels.IsEmpty()) {
        const Label label = labels.ExtractRootItem();
        const float own = data[label.Node->MapIndex].Dist;
        if (label.Distance > own) continue;  // it was reached on a shorter way since
        for (const int linked : label.Node->LinkedPointIndexes) {
            float distance = label.Distance + Distance(label.Node->Point, map[linked].Point);
            if (distance == own) distance += MinDifference;
            if (distance >= data[linked].Dist) continue;
            data[linked] = {distance, label.Node};
            labels.AddItem({distance, &map[linked]});
        }
    }
}

bool AlgorithmDijkstra::ReconstructPath(const GpsPoint& start, const GpsPoint& goal, Path& path) {
    for (const GpsPoint* point = &start; point != &goal; point = data[point->MapIndex].NextPoint) {
        if (path.size() == MaxCycleDurability) return false;
        path.push_back(point);
    }
    path.push_back(&goal);
    return true;
}

}  // namespace Vontra::Zan::Mission::GPS::Math
