#pragma once

#include <optional>
#include <string>

#include "devtools/duel/FighterNeighbours.h"
#include "engine/math/Vec3.h"
#include "engine/navigation/Navigation.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "world/map/IMapManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Duel {

/// What hands that play a quest know of the game.
struct QuestNeighbours : FighterNeighbours {
    Inject<ICurrentActorProcessor> actors;
    Inject<ITargetMarkManager> marks;
    Inject<IQuestManager> quests;
    Inject<Map::IMapManager> map;
    Inject<Navigation> navigation;
    Inject<IDatabaseManager> database;

    /// Whether he is in a mode of that kind.
    template <class Mode>
    bool Does() const {
        return dynamic_cast<const Mode*>(actors->GetCurrentActor());
    }
};

/// What he is at.
struct QuestTask {
    std::string name;
    double start = 0;             ///< s
    Vec3 place;                   ///< where he was then, or now waits
    std::optional<Vec3> vehicle;  ///< where he last drove, since then
};

}  // namespace Vontra::Zan::Mission::Duel
