#pragma once

#include <cmath>
#include <vector>

#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"

namespace Vontra::Zan::Mission::Duel {

/// His keys that neither fight, walk nor drive.
class Fingers {
public:
    explicit Fingers(engine::World& world) : world(world) {}

    /// These, and no others.
    void Hold(const std::vector<engine::Key>& keys) { held.HoldOnly(world.Get<engine::Input>(), keys); }
    /// For so long at the beginning of each span. All in s.
    void Tap(engine::Key key, double now, double span, double length) {
        Hold(std::fmod(now, span) < length ? std::vector{key} : std::vector<engine::Key>());
    }
    void LetGo() { Hold({}); }

private:
    engine::World& world;
    engine::HeldKeys held;
};

}  // namespace Vontra::Zan::Mission::Duel
