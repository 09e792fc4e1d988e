#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Who is done within `MinTime` has earned `Score`.
struct ScoreByTime {
    float FIELD(MinTime, 0, "s", {0, 1e5});
    int FIELD(Score, 0, nullptr, {0, 1e9});
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
