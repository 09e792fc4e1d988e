#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Hud {

/// Splashes on the screen while the player is being hurt. Its children are the
/// splashes that there can be at a time.
class BloodEmitter final : public Component {
    COMPONENT()
public:
    void Emit();
    void Stop();

private:
    void OnFrame() override;

    float FIELD(fadeTime, 1.2f, "s", {0.01, 60});

    std::vector<float> splashes;  // s that each of them has left; none: it is free
};

}  // namespace Vontra::Zan::Mission::Hud
