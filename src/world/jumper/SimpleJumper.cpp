#include "world/jumper/SimpleJumper.h"

#include "engine/objects/Time.h"
#include "engine/physics/Collider.h"
#include "services/vfx/IVFXManager.h"
#include "world/jumper/IJumperManager.h"

namespace Vontra::Zan::Mission::Jumper {

void JumperEffect::OnFrame() {
    if (effects.empty() || GetTime().Now() < nextUpdateTime) return;
    nextUpdateTime = GetTime().Now() + period;
    currentEffect = (currentEffect + 1) % static_cast<int>(effects.size());
    for (size_t i = 0; i < effects.size(); ++i) {
        if (effects[i]) effects[i]->SetActive(static_cast<int>(i) == currentEffect);
    }
}

void SimpleJumper::Init(IJumperManager& manager, IVFXManager& effects) {
    jumperManager = &manager;
    vfxManager = &effects;
    parentedVFXParameters.Set(liveEffectType, &Owner());
}

void SimpleJumper::ToggleJumper(bool status) {
    if (!vfxManager) return;
    status ? vfxManager->PlayEffect(parentedVFXParameters) : vfxManager->StopEffect(parentedVFXParameters);
    Owner().SetActive(status);
}

void SimpleJumper::OnTriggerEnter(Collider& other) {
    if (jumperManager && !other.IsTrigger()) jumperManager->JumperTriggerEnter(*this, other);
}

}  // namespace Vontra::Zan::Mission::Jumper
