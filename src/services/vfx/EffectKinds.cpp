#include "services/vfx/BaseVFX.h"

namespace Vontra::Zan::Global::VFX {

class SimplePointEffect final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        Pose().SetPosition(As<SimplePointVFXParameters>(parameters).Position);
    }
};

/// Points along z to where its parameters say.
class SimpleDirectedEffect final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        const auto& where = As<SimpleDirectedVFXParameters>(parameters);
        Pose().SetPose(where.Position, Quat::Look(where.Direction));
    }
};

/// Grows with the explosion's radius.
class SizedExplosionEffect final : public BaseVFX {
    COMPONENT()

    float FIELD(radiusForDefaultParams, 5, "m", {0.1, 100});  // of one as large as its file says

    void Place(const VFXParameters& parameters) override {
        const auto& explosion = As<SizedExplosionParametrs>(parameters);
        Pose().SetLocal(explosion.Position, {}, Vec3::One() * (explosion.Radius / radiusForDefaultParams));
    }
};

/// Fills the whole zone; a round one lies on the ground.
class VoidZoneEffect final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        const auto& zone = As<VoidZoneEffectParametrs>(parameters);
        const bool isRound = zone.Radius > 0;
        Pose().SetPose(zone.Position, isRound ? Quat() : zone.Rotation);
        for (ParticleEmitter* emitter : emitters) {
            if (isRound) {
                emitter->SetEmitter(EmitterShape::Sphere, zone.Radius, {1, 0.05f, 1});
            } else {
                emitter->SetEmitter(EmitterShape::Box, 0, zone.Size);
            }
        }
    }
};

/// Flies from the muzzle to where the bullet has hit.
class ShotTracerVFX final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        const auto& shot = As<ShotTracerVFXParameters>(parameters);
        Pose().SetPose(shot.position, Quat::Look(shot.direction));
        for (ParticleEmitter* emitter : emitters) emitter->SetLifetime(shot.length / emitter->Speed());
    }
};

/// Follows an object.
class SimpleParentedEffect final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override { Attach(As<ParentedVFXParameters>(parameters).Parent.Get()); }
};

/// Leaves puffs behind where wheels slip.
class TireParentedEffect final : public BaseVFX {
    COMPONENT()

    Curve FIELD(lifetimeByVelocity, Curve(1), "s by m/s");

    void Place(const VFXParameters& parameters) override { Attach(As<ParentedVFXParameters>(parameters).Parent.Get()); }
    void Emit(const VFXParameters& parameters) override {
        const auto* const tire = dynamic_cast<const TireParentedVFXParameters*>(&parameters);
        if (!tire) return BaseVFX::Emit(parameters);
        Place(parameters);
        const float seconds = lifetimeByVelocity.Evaluate(tire->ParentVelocity.Length());
        for (ParticleEmitter* emitter : emitters) emitter->Emit(tire->EmitPosition, tire->ParentVelocity, seconds);
    }
};

/// Stands round an object, as large as that is.
class SizedBoxEffect final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        const auto& box = As<SizedBoxEffectParametrs>(parameters);
        Attach(box.Parent.Get());
        Pose().SetLocal(box.PosOffset, {}, box.Dimensions);
    }
};

/// Is seen behind and between the widgets of the menu. Its sizes are in heights of the screen.
class BaseUIVFX final : public BaseVFX {
    COMPONENT()

    void Place(const VFXParameters& parameters) override {
        const auto& where = As<BaseUIVFXParameters>(parameters);
        Attach(where.TargetRect.Get());
        Pose().SetPosition(where.WorldPosition);
        const float ownHeight = Pose().ToWorld().up.Length();
        Pose().SetLocalScale(Pose().LocalScale() * (where.ScreenHeight / ownHeight));
    }
};

}  // namespace Vontra::Zan::Global::VFX
