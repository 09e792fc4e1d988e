#pragma once

#include "engine/physics/Collision.h"
#include "services/vfx/VFXParameters.h"
#include "world/sectormanager/SectorHelper.h"

namespace Vontra::Zan::Global::VFX {
class IVFXManager;
}

namespace Vontra::Zan::Mission::Jumper {

class IJumperManager;

/// Shows one of its lights after the other.
class JumperEffect final : public Component {
    COMPONENT()

    std::vector<Ref<Object>> FIELD(effects);
    float FIELD(period, 0.2f, "s", {0.01, 100});

    int currentEffect = 0;
    double nextUpdateTime = 0;  // s

    void OnFrame() override;
};

/// A pad with a trigger. What touches it is thrown along forceDirection, which turns with the pad.
class SimpleJumper final : public Component, public TriggerReceiver {
    COMPONENT()

    Vec3 FIELD(forceDirection, Vec3(0, 1, 0));
    float FIELD(forceMultipler, 0, "m/s", {0, 200});
    std::string FIELD(jumpSound, "None", "SoundTypes");
    std::string FIELD(liveEffectType, "None", "VisualEffect");

public:
    void Init(IJumperManager& manager, IVFXManager& effects);
    /// Switched off it is neither seen nor felt.
    void ToggleJumper(bool status);

    Vec3 GetForceDirection() const { return forceDirection; }
    const std::string& GetJumpSound() const { return jumpSound; }
    float GetForceMultipler() const { return forceMultipler; }

private:
    void OnTriggerEnter(Collider& other) override;

    Ref<IJumperManager> jumperManager;
    Ref<IVFXManager> vfxManager;
    ParentedVFXParameters parentedVFXParameters;
};

/// On a root object of a location.
class JumperHelper final : public SectorHelper<SimpleJumper> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Jumper

namespace Vontra {
using namespace Zan::Mission::Jumper;
}
