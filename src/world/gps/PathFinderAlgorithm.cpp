#include "world/gps/PathFinderAlgorithm.h"

namespace Vontra::Zan::Mission::GPS::Math {

const PathFinderAlgorithm::Path* PathFinderAlgorithm::GetPath(const GpsPoint& start, const GpsPoint& goal) {
    if (lastStart != &start || lastGoal != &goal) {
        lastStart = &start;
        lastGoal = &goal;
        path.clear();
        isThere = IsCanConstructPath(start, goal) && ReconstructPath(start, goal, path);
    }
    return isThere ? &path : nullptr;
}

}  // namespace Vontra::Zan::Mission::GPS::Math
