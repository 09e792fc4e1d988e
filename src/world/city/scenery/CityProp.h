#pragma once

#include <string>

#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::City {

/// A thing that stands in the city, by the name of its model.
struct CityProp {
    std::string model;
    engine::Vec3 at;
    float heading = 0;  ///< degrees
};

}  // namespace Vontra::Zan::Mission::City
