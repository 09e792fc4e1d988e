#pragma once

#include <vector>

#include "engine/data/Describe.h"
#include "quests/minigames/IMiniGameActor.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

struct MultiplyThreshold {
    float FIELD(Threshold, 0, "taps/s");  ///< above it they count
    int FIELD(Multiply, 1, "times", {1, 1000});
};

/// How long the player runs, and what his taps are worth.
struct TreadmillSettings : IMiniGameSettings {
    float FIELD(profitTime, 1, "s, for which he is paid at a time", {0.1, 1e3});
    float FIELD(totalTime, 30, "s", {1, 1e4});
    float FIELD(delayBreakTime, 4, "s, in which he may be slow", {0, 1e4});
    std::vector<MultiplyThreshold> FIELD(multiplyThresholds);
    float FIELD(runThreshold, 2, "taps/s: no faster is too slow", {0, 100});

    bool IsRun(float speed) const { return runThreshold < speed; }
    int GetMultiply(float coinsPerMoment) const;
    /// How good that is: 0 without any threshold, else 1 more than the place of the best one reached.
    int GetCeilIndexMultiplay(int multiplay) const;
};

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill

namespace Vontra {
using namespace Zan::Mission::MiniGame::TrainerTreadmill;
}
