#pragma once

#include "core/container/SceneContext.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "player/manager/IPlayerManager.h"

/// The player comes to a floor high above that place: the streets round it are awake, and nobody sees or touches him.
inline void WatchFromAbove(engine::World& world, engine::Vec3 place) {
    constexpr float Height = 14;  // m
    engine::Object& floor = world.GetScenes().Find("Mission0")->Create("Lookout");
    floor.Pose().SetPosition(place + engine::Vec3::Up() * Height);
    floor.Add<engine::BoxCollider>().SetSize({4, 0.4f, 4});
    auto& player = Vontra::SceneContext::Instance(world).GetBean<Vontra::IPlayerManager>();
    player.TeleportPlayer(floor.Pose().Position() + engine::Vec3::Up() * 0.3f, {}, true);
}
