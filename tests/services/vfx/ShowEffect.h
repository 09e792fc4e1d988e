#pragma once

#include "services/vfx/BaseVFX.h"
#include "services/vfx/IVFXManager.h"

/// Plays any effect at an object and along its z axis, with parameters of the kind that the effect wants.
inline void ShowEffect(Vontra::IVFXManager& vfx, const Vontra::BaseVFX& effect, engine::Object& at, float radius = 4) {
    using namespace Vontra;
    const std::string_view kind = effect.GetClass().Name();
    const Vec3 position = at.Pose().Position(), forward = at.Pose().Forward();
    if (kind == "SimplePointEffect") {
        SimplePointVFXParameters parameters(effect.effectType);
        parameters.Set(position);
        vfx.PlayEffect(parameters);
    } else if (kind == "SimpleDirectedEffect") {
        SimpleDirectedVFXParameters parameters(effect.effectType);
        parameters.Set(position, forward);
        vfx.PlayEffect(parameters);
    } else if (kind == "SizedExplosionEffect") {
        SizedExplosionParametrs parameters(effect.effectType);
        parameters.Set(position, radius);
        vfx.EmitEffect(parameters);
    } else if (kind == "VoidZoneEffect") {
        VoidZoneEffectParametrs parameters(effect.effectType);
        parameters.Set(position, radius);
        vfx.PlayEffect(parameters);
    } else if (kind == "ShotTracerVFX") {
        ShotTracerVFXParameters parameters(effect.effectType);
        parameters.Set(position, forward, 30);
        vfx.EmitEffect(parameters);
    } else if (kind == "TireParentedEffect") {
        TireParentedVFXParameters parameters(effect.effectType, &at);
        parameters.Set(forward * 7, position);
        vfx.EmitEffect(parameters);
    } else if (kind == "SizedBoxEffect") {
        SizedBoxEffectParametrs parameters;
        parameters.Set(effect.effectType, &at, {}, {radius, radius / 2, radius * 2});
        vfx.PlayEffect(parameters);
    } else {
        vfx.PlayEffect(ParentedVFXParameters(effect.effectType, &at));
    }
}
