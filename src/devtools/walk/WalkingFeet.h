#pragma once

#include "engine/input/HeldKeys.h"
#include "engine/math/Vec3.h"

namespace engine {
class Navigation;
class World;
}  // namespace engine
namespace Vontra::Zan::Mission {
namespace Camera {
class ICameraManager;
}
namespace Player {
class IPlayerManager;
}
}  // namespace Vontra::Zan::Mission

namespace Vontra::Zan::Mission::Duel {

/// Someone who goes on foot, on the usual keys: he looks where he wants to go, and goes round what is in his way.
class WalkingFeet {
public:
    struct Surroundings {
        engine::World& world;
        Player::IPlayerManager& player;
        Camera::ICameraManager& camera;
        const engine::Navigation& navigation;
    };
    explicit WalkingFeet(const Surroundings& surroundings) : around(surroundings) {}

    /// Each frame.
    void StepTo(engine::Vec3 goal, bool isRunning = false);
    void LetGo();
    /// Whether a way leads there; else it may still be a jump away.
    bool CanReach(engine::Vec3 goal) const;

private:
    engine::Vec3 NextCorner(engine::Vec3 goal) const;

    const Surroundings around;
    engine::HeldKeys held;
};

}  // namespace Vontra::Zan::Mission::Duel
