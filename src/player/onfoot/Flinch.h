#pragma once

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "engine/math/Vec3.h"
#include "services/content/IDatabaseManager.h"

namespace engine {
class Animator;
}

namespace Vontra::Zan::Mission::Player {

/// Now and then a hit makes the player flinch.
class Flinch {
public:
    /// Less often with a gun in his hand.
    void Play(Animator& animator, bool hasRangeWeapon, Vec3 hitDirection);

private:
    Inject<IDatabaseManager> databaseManager;
    Inject<Random> random;
};

}  // namespace Vontra::Zan::Mission::Player
