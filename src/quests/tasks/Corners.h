#pragma once

#include <span>

#include "combat/camera/IGameCamera.h"
#include "core/container/Inject.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Whoever joins a fight comes round a corner, out of a doorway or a passage, instead of out of thin air.
class Corners {
public:
    static constexpr float Far = 50;  ///< m, where the player doesn't notice who comes

    /// The nearest place from which one soon gets there, and which he doesn't see; that one itself where there is none.
    Vec3 Near(Vec3 place, std::span<const Vec3> taken) const;

private:
    bool IsHidden(Vec3 corner, Vec3 place, std::span<const Vec3> taken) const;
    bool LeadsTo(Vec3 corner, Vec3 place) const;

    Inject<IGameCamera> gameCamera;
    Inject<Navigation> navigation;
    Inject<Queries> queries;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
