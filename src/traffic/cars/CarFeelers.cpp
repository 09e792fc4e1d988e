#include "traffic/cars/CarFeelers.h"

#include <algorithm>

#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Mission::TrafficManager {

std::array<Feeler, 4> FeelersOf(const CarInfo& info) {
    constexpr float Height = 0.8f, HalfHeight = 0.5f;
    constexpr float EdgeOfLane = 1.45f;  // m from its middle: beyond it others park
    const float width = info.vehicleDimensions.x, front = info.vehicleDimensions.z / 2;
    const float inner = 0.55f * width - 0.3f, outer = std::min(0.55f * width + 0.3f, EdgeOfLane);
    const Vec3 right((inner + outer) / 2, Height, front + 0.9f), left(-right.x, right.y, right.z);
    const Vec3 halfAside((outer - inner) / 2, HalfHeight, 0.8f);
    const float halfAhead = 0.42f * width;
    return {{{{0, Height, front + 1.2f}, {halfAhead, HalfHeight, 1.1f}},
             {right, halfAside},
             {left, halfAside},
             {{0, Height, front + 5}, {halfAhead + 0.45f, HalfHeight, 2.6f}}}};
}

}  // namespace Vontra::Zan::Mission::TrafficManager
