#pragma once

#include <stdexcept>

#include "engine/objects/Component.h"
#include "engine/render/particles/ParticleEmitter.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Global::VFX {

class BaseVFX;

class WrongVFXParametersException : public std::runtime_error {
public:
    explicit WrongVFXParametersException(const BaseVFX& effect);
};

/// An effect: it stands on the root of its template, which has emitters of particles on it and below it. Its kinds know
/// from which parameters they take their place.
class BaseVFX : public Component {
public:
    std::string FIELD(effectType, VisualEffectType::None, "VisualEffect");
    int FIELD(initPoolCount, 5, nullptr, {1, 100});  ///< copies that are made at the start
    bool FIELD(singleton);                           ///< there is but one, whoever asks for it
    bool FIELD(instantiate);                         ///< each time another one, which nobody can stop
    bool FIELD(oneshot);                             ///< goes back to its pool when it is stopped
    float FIELD(lifeTime, -1, "s");                  ///< after which it is stopped by itself; below 0: never

    virtual void Emit(const VFXParameters& parameters);
    void Play(const VFXParameters& parameters);
    void Stop();
    bool CanBeSeen() const;  ///< also what is left of it after it was stopped

protected:
    virtual void Place(const VFXParameters& parameters) = 0;
    /// From now on it moves with that object, and goes with it. Null changes nothing.
    void Attach(Object* parent);

    template <class T>
    const T& As(const VFXParameters& parameters) const {
        if (const T* const right = dynamic_cast<const T*>(&parameters)) return *right;
        throw WrongVFXParametersException(*this);
    }

    std::vector<ParticleEmitter*> emitters;

private:
    void OnCreated() override;
};

}  // namespace Vontra::Zan::Global::VFX
