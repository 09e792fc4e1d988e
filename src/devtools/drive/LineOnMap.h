#pragma once

#include <string>
#include <vector>

#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/surfaces/LineView.h"

namespace Vontra::Zan::Mission::Duel {

/// The way that the map shows, from the goal to the player: his own ("OwnRoute") or that of his quest ("QuestRoute").
/// Empty while there is none.
inline std::vector<engine::Vec3> LineOnMap(engine::World& world, const std::string& route) {
    const engine::Object* const shown = engine::FindShown(world, route + "/Line");
    return shown ? engine::FindComponent<engine::LineView>(*shown)->Points() : std::vector<engine::Vec3>();
}

}  // namespace Vontra::Zan::Mission::Duel
