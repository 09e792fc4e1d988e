#pragma once

#include <string>

#include "core/container/GlobalContext.h"
#include "engine/app/App.h"

namespace Vontra {

/// Starts the game, lets `act` do something with its managers once the menu is there, and ends it. What it saves lies
/// in that folder.
template <class Act>
void VisitMenu(const std::string& saves, Act act) {
    engine::App app({.headless = true, .seed = 1, .saves = saves, .data = GAME_DATA});
    engine::World& world = app.GetWorld();
    world.GetScenes().Load("Menu", engine::LoadMode::Single);
    for (int frame = 0; frame < 50; ++frame) world.RunFrame(engine::Time::Step);
    act(GlobalContext::Instance(world));
}

}  // namespace Vontra
