#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Mission::Vehicle {

/// In data its ratio alone, or all fields.
struct Gear {
    float FIELD(ratio);             ///< below 0: reverse; 0: neutral
    float FIELD(minRPM, 0, "rpm");  ///< of the wheels
    float FIELD(maxRPM, 0, "rpm");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}

namespace engine {

template <>
struct TypeIo<Vontra::Gear> {
    static void Read(const Value& from, Vontra::Gear& to, Reader& reader);
};

}  // namespace engine
