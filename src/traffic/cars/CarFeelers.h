#pragma once

#include <array>

#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Vehicle {
struct CarInfo;
}

namespace Vontra::Zan::Mission::TrafficManager {

/// A box that a driver in road traffic looks ahead with, seen from the car.
struct Feeler {
    engine::Vec3 offset, half;
};
/// For the first ones it stops: right before it, to the right and to the left of that; for the last one it slows down.
std::array<Feeler, 4> FeelersOf(const Vehicle::CarInfo& info);

}  // namespace Vontra::Zan::Mission::TrafficManager
