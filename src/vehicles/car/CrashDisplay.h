#pragma once

#include <map>

#include "core/container/Inject.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"

namespace engine {
struct Collision;
}

namespace Vontra::Zan::Mission::Vehicle {

/// Sparks and noise where a vehicle bumps into something, once a second for each thing.
class CrashDisplay {
public:
    void Show(int otherID, const Collision& collision, double now);

private:
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    SimpleDirectedVFXParameters sparks{VisualEffectType::DirectedSparks};
    std::map<int, double> lastTimes;  // s, by the other one's id
};

}  // namespace Vontra::Zan::Mission::Vehicle
