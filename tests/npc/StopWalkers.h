#pragma once

#include "core/container/SceneContext.h"
#include "npc/pedestrians/IPedestrianHolder.h"

namespace Vontra {

/// The pavements are empty from now on, which saves half the time of tests and measures that are about something else.
inline void StopWalkers(World& world) {
    auto& people = SceneContext::Instance(world).GetBean<Zan::Mission::Pedestrian::IPedestrianHolder>();
    for (Component* const each : dynamic_cast<Component&>(people).Owner().Components()) {
        if (each->GetClass().Name() == "PedestrianSpawner") each->SetEnabled(false);
    }
    while (!people.All().empty()) people.Remove(people.All().back()->Status->NPCID);
}

}  // namespace Vontra
