#pragma once

#include "engine/data/Describe.h"
#include "engine/math/Curve.h"

namespace engine {

/// Up to four numbers: an opacity, a place, a colour.
struct PropertyValue {
    float parts[4] = {};
};

/// How one property of an object changes in the course of a clip.
struct PropertyCurve {
    struct Keys {
        std::vector<Curve> parts;
    };

    std::string FIELD(object);    ///< path from the animator's object; empty: itself
    std::string FIELD(property);  ///< as AnimatedProperty reads it
    Keys FIELD(keys);

    PropertyValue At(float share) const;
};

DECLARE_TYPE_READ(PropertyCurve::Keys)  // [[0, 1], [0.5, [1, 0, 0]]]: values at shares of the clip's length

}  // namespace engine
