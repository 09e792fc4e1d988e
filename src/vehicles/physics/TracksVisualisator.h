#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Vehicle {

class Wheel;

/// Moves the tracks of a tank with its wheels.
class TracksVisualisator final : public Component {
    COMPONENT()
public:
    struct Track {
        Ref<Wheel> wheel;  ///< one of those that it runs round
        Ref<Object> upper, lower;
        float padLength = 0;  ///< m; after that it looks the same again

        float rolled = 0;  // m, within one pad
        float lastSpin = 0;
    };
    std::vector<Track> tracks;

    void ProcessUpdate();
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
