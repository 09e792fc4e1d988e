#include "world/gps/GpsMap.h"

#include <algorithm>

namespace Vontra::Zan::Mission::GPS {

void GpsMap::Add(GpsPoint point) {
    point.MapIndex = Count();
    gpsPoints.push_back(std::move(point));
}

void GpsMap::FixLinks() {
    for (int i = 0; i < Count(); ++i) {
        for (const int linked : std::vector(gpsPoints[i].LinkedPointIndexes)) {
            std::vector<int>& back = gpsPoints[linked].LinkedPointIndexes;
            if (std::ranges::find(back, i) == back.end()) back.push_back(i);
        }
    }
}

}  // namespace Vontra::Zan::Mission::GPS
