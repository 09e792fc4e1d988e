#pragma once

#include "core/container/Mocks.h"
#include "engine/base/Tracked.h"
#include "engine/objects/System.h"

namespace engine {
class World;
}

namespace Vontra::Bindora::Core {

class BaseBindoraContext;

/// The containers of one world, and what all of them share.
struct Contexts final : System {
    Ref<BaseBindoraContext> global, scene;
    Mocks mocks;

    static Contexts& Of(World& world);

    /// Permanent objects get the game's neighbours, all others those of the mission.
    void Complete(Object& made) override;
};

/// A system of the world by any type that it has, its Random, Time, Scenes or Templates, or itself. Null for others.
void* FindEnginePart(World& world, const std::type_info& type);

}  // namespace Vontra::Bindora::Core
