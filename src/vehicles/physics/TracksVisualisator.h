#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/objects/Component.h"

namespace engine {
class Visual;
}

namespace Vontra::Zan::Mission::Vehicle {

class Suspension;

/// Moves the tracks of a tank with its wheels.
class TracksVisualisator final : public Component {
    COMPONENT()
public:
    struct VisualisationContent {
        Ref<Suspension> Strut;
        Ref<Object> WheelModel;  ///< a road wheel
        Ref<Object> TrackBone;   ///< the piece of the track below it; may be none
    };
    std::vector<VisualisationContent> visualisationContents;
    std::vector<Ref<Visual>> trackRenderers;

    void ProcessUpdate();

private:
    float FIELD(yTrackOffset, 0.1f, "m");
    float trackOffset = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
