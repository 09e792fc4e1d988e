/*
 * Gathers the particle emitters from its owner downwards once, and places the effect before it
 * starts them, so parameters that Place rejects by throwing start no emitter.
 */
#include "services/vfx/BaseVFX.h"

#include "engine/objects/Search.h"

namespace Vontra::Zan::Global::VFX {

WrongVFXParametersException::WrongVFXParametersException(const BaseVFX& effect)
    : std::runtime_error("Wrong parameters for VFX: " + effect.GetClass().FullName()) {}

void BaseVFX::OnCreated() { emitters = ComponentsBelow<ParticleEmitter>(Owner()); }

void BaseVFX::Attach(Object* parent) {
    if (!parent || parent == Owner().Parent()) return;
    Owner().SetParent(parent, Keep::LocalPose);
    // Position and rotation are reset against the new parent, while the scale stays.
    Pose().SetLocal({}, {}, Pose().LocalScale());
}

void BaseVFX::Emit(const VFXParameters& parameters) {
    Place(parameters);
    // Play would leave a looping emitter running, so it gives a burst instead.
    for (ParticleEmitter* emitter : emitters) emitter->Loops() ? emitter->Burst() : emitter->Play();
}

void BaseVFX::Play(const VFXParameters& parameters) {
    Place(parameters);
    for (ParticleEmitter* emitter : emitters) emitter->Play();
}

void BaseVFX::Stop() {
    for (ParticleEmitter* emitter : emitters) emitter->Stop();
}

bool BaseVFX::CanBeSeen() const {
    for (const ParticleEmitter* emitter : emitters) {
        if (emitter->HasParticles()) return true;
    }
    return false;
}

}  // namespace Vontra::Zan::Global::VFX
