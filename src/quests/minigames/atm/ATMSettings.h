#pragma once

#include <memory>
#include <vector>

#include "core/Names.h"
#include "engine/data/Kinds.h"
#include "engine/math/Curve.h"
#include "engine/math/Vec2.h"
#include "quests/minigames/IMiniGameActor.h"

namespace engine {
class Random;
}

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

/// Where the line through a cash machine goes.
struct ATMScheme : Described {
    /// Its points in an area of that size, from the lower left corner. None: data forgot them.
    virtual std::vector<Vec2> CalculateScheme(float width, float height, Random& random) const = 0;
};

struct ATMSettings : IMiniGameSettings {
    float FIELD(time, 20, "s", {1, 1e3});
    Curve FIELD(score, Curve::Linear({{0, 0}, {1, 100}}));  ///< by the share of the time that is left
    float FIELD(criticalDistance, 22, "canvas units, from the line", {1, 1e3});
    std::shared_ptr<const ATMScheme> FIELD(scheme);

    int CalculateScore(float timePercent) const;
    std::vector<Vec2> GetScheme(float width, float height, Random& random) const;
};

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking

namespace Vontra {
using namespace Zan::Mission::MiniGame::ATMHacking;
}
