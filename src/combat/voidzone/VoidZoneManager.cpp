#include <algorithm>
#include <map>
#include <stdexcept>

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneManager.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Time.h"
#include "engine/physics/Physics.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::VoidZone {

namespace {

struct VoidZoneParametrs {
    VoidZoneType FIELD(Type);
    Vontra::DamageType FIELD_AS(damageType, "DamageType");
    float FIELD(LifeTime, 8, "s", {0, 1000});
    float FIELD(TicPeriod, 0.5f, "s", {0, 100});  ///< between two hits of the same one
    float FIELD(DamagePerTic);
    bool FIELD(DropToRagdoll);
    float FIELD(HitForce, 0, "N·s");
    std::string FIELD(EffectType, "None", "VisualEffect");
};

}  // namespace

class VoidZoneManager final : public Component, public virtual IVoidZoneManager {
    COMPONENT()

    static constexpr int MostColliders = 20;

    std::vector<VoidZoneParametrs> FIELD(voidZoneParametrs);
    LayerMask FIELD(overlapLayerMask);
    LayerMask FIELD(groundLayerMask);

    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<Physics> physics;

    struct VoidZoneContainer {
        int InitiatorID;
        const VoidZoneParametrs* Parametrs;
        Volume Shape;
        Vec3 Point, HitForce;
        double CreateTime;                    // s
        std::map<int, double> HittedObjects;  // when each was hit last, s
        VoidZoneEffectParametrs EffectParametrs;
    };
    std::vector<VoidZoneContainer> voidZonesContainers;
    size_t currentProcessedZoneIndex = 0;
    int createdZones = 0;
    SlowUpdateProc slowUpdateProc{[this] { ProcessNextZone(); }, 0.235f};

    void CreateRoundVoidZone(int initiatorID, VoidZoneType type, Vec3 point, float radius) override {
        if (type == VoidZoneType::None) return;
        const Vec3 ground = GroundBelow(point);
        VoidZoneContainer zone = Make(initiatorID, type, Sphere{ground, radius}, ground, {});
        zone.EffectParametrs.Set(ground, radius);
        Add(std::move(zone));
    }
    /// What bursts on somebody's chest runs down to his feet.
    Vec3 GroundBelow(Vec3 point) const {
        constexpr float Highest = 30, Above = 0.1f;  // m
        const Ray down{point + Vec3(0, Above, 0), -Vec3::Up()};
        const auto ground = physics->Raycast(down, Highest, {groundLayerMask, Triggers::Ignored});
        return ground ? ground->point : point;
    }
    void CreateBoxVoidZone(int initiatorID, VoidZoneType type, Vec3 point, Quat rotation, Vec3 size) override {
        if (type == VoidZoneType::None) return;
        VoidZoneContainer zone = Make(initiatorID, type, Box{point, size / 2, rotation}, point, rotation);
        zone.EffectParametrs.Set(point, rotation, size);
        Add(std::move(zone));
    }
    void ProcessBoxZone(int initiatorID, VoidZoneType type, Vec3 point, Quat rotation, Vec3 size) override {
        VoidZoneContainer zone = Make(initiatorID, type, Box{point, size / 2, rotation}, point, rotation);
        HitAllIn(zone);
    }

    VoidZoneContainer Make(int initiatorID, VoidZoneType type, const Volume& shape, Vec3 point, Quat rotation) const {
        const auto found = std::ranges::find(voidZoneParametrs, type, &VoidZoneParametrs::Type);
        if (found == voidZoneParametrs.end()) {
            throw std::runtime_error("Not found parametrs for void zone with type: '" + ToText(type) + "'.");
        }
        return {initiatorID, &*found, shape, point, rotation * Vec3::Forward() * found->HitForce, GetTime().Now(), {},
                VoidZoneEffectParametrs(found->EffectType)};
    }
    void Add(VoidZoneContainer zone) {
        zone.EffectParametrs.InstanceIdentificator = ++createdZones;  // each has an effect of its own
        voidZonesContainers.push_back(std::move(zone));
        vfxManager->PlayEffect(voidZonesContainers.back().EffectParametrs);
    }

    void OnStep() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().Delta()); }
    void ProcessNextZone() {
        if (voidZonesContainers.empty()) return;
        const size_t index = currentProcessedZoneIndex++ % voidZonesContainers.size();
        VoidZoneContainer zone = std::move(voidZonesContainers[index]);  // hits may make further ones
        HitAllIn(zone);
        if (GetTime().Now() - zone.CreateTime >= zone.Parametrs->LifeTime) {
            vfxManager->StopEffect(zone.EffectParametrs);
            voidZonesContainers.erase(voidZonesContainers.begin() + static_cast<std::ptrdiff_t>(index));
        } else {
            voidZonesContainers[index] = std::move(zone);
        }
    }
    void HitAllIn(VoidZoneContainer& zone) {
        std::vector<int> seen{zone.InitiatorID, -1};
        for (Collider* const each : physics->Overlap(zone.Shape, {overlapLayerMask, Triggers::Ignored}, MostColliders)) {
            if (each->IsDestroyed()) continue;  // by a hit before
            const int id = EntityIdOf(*each);
            if (std::ranges::find(seen, id) != seen.end()) continue;
            seen.push_back(id);
            const auto last = zone.HittedObjects.find(id);
            const double now = GetTime().Now();
            if (last != zone.HittedObjects.end() && now - last->second < zone.Parametrs->TicPeriod) continue;
            zone.HittedObjects[id] = now;
            universalDialer->Dial<IVoidZoneReactable>(id).HitByVoidZone(
                id, zone.InitiatorID, zone.Parametrs->DamagePerTic, zone.Parametrs->damageType,
                each->ClosestPoint(zone.Point), zone.Parametrs->DropToRagdoll, zone.HitForce);
        }
    }
};

}  // namespace Vontra::Zan::Mission::VoidZone
