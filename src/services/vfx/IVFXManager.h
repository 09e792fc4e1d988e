#pragma once

#include "core/container/Bean.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Global::VFX {

/// Shows all that flashes, smokes and splashes:
/// ```
/// SimpleDirectedVFXParameters hit(VisualEffectType::HitBlood);  // a member
/// hit.Set(hitPos, -hitDir);
/// vfxManager->PlayEffect(hit);
/// ```
/// Nothing happens for keys without an effect, such as "None". Each effect wants parameters of its kind, see its file
/// in templates/Effect; others throw a WrongVFXParametersException.
class IVFXManager : public virtual IBean {
public:
    /// Once; what burns or runs is not started by it.
    virtual void EmitEffect(const VFXParameters& parameters) = 0;
    /// Once, or until it is stopped.
    virtual void PlayEffect(const VFXParameters& parameters) = 0;
    /// What is in the air stays there until it has gone by itself.
    virtual void StopEffect(const VFXParameters& parameters) = 0;
};

}  // namespace Vontra::Zan::Global::VFX

namespace Vontra {
using namespace Zan::Global::VFX;
}
