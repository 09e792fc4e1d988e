#include "combat/explosion/IExplosionManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "world/pdo/HittablePseudoDynamicObject.h"

namespace Vontra::Zan::Mission::PDOManager {

/// Blows up without its health, perhaps a little later.
class ExplosivePseudoDynamicObject final : public HittablePseudoDynamicObject {
    COMPONENT()

    ExplosionType FIELD(explosionType, ExplosionType::RedBarrel);
    Vec3 FIELD(explosionCenterOffset, {}, "m");
    float FIELD(explosionDelay, 0, "s", {0, 100});
    std::string FIELD(onDelayEffect, "None", "VisualEffect");
    std::string FIELD(onDelaySound, "None", "SoundTypes");

    int fuse = 0;  // another number for each: what was reset doesn't go off
    int delaySoundID = ISoundManager::NoPlayback;
    ParentedVFXParameters parameters;

    PDOType GetPDOType() const override { return PDOType::Explosive; }

    void OnPDODestroy() override {
        if (explosionDelay <= 0) return Explode();
        parameters.Set(onDelayEffect, &Owner());
        Neighbours().vfxManager.PlayEffect(parameters);
        delaySoundID = Neighbours().soundManager.Play(onDelaySound, Owner());
        After(explosionDelay, [this, lit = fuse] {
            if (lit == fuse) Explode();
        });
    }
    void Explode() {
        const Vec3 center = Pose().ToWorld().Point(explosionCenterOffset);
        const int initiator = LastHitID;
        Vanish();  // first: it can't be hit by itself, nor by what it sets off
        Neighbours().explosionManager.InitExplosion(initiator, explosionType, center);
    }
    void ResetPDO() override {
        ++fuse;
        Neighbours().vfxManager.StopEffect(parameters);
        Neighbours().soundManager.Stop(std::exchange(delaySoundID, ISoundManager::NoPlayback));
        HittablePseudoDynamicObject::ResetPDO();
    }
};

}  // namespace Vontra::Zan::Mission::PDOManager
