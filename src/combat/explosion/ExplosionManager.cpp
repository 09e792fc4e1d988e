#include <algorithm>
#include <deque>
#include <stdexcept>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "engine/math/Curve.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "engine/physics/Physics.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/ISoundManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatTypes.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Explosion {

namespace {

struct ExplosionParametrs {
    ExplosionType FIELD_AS(explosionType, "Type");
    float FIELD(Range, 0, "m", {0, 100});
    float FIELD(MaxDamage);  ///< in its middle, like the force
    float FIELD(MaxForce);
    ForceMode FIELD(ApplyForceMode, ForceMode::Impulse);
    DamageType FIELD(DmgType);
    std::string FIELD(EffectType, "None", "VisualEffect");
    std::string FIELD(SoundType, "None", "SoundTypes");
    bool FIELD(UseCurveForMutipler);
    Curve FIELD(DistanceToMultipler);  ///< by the share of the range
    bool FIELD(UseDefferedDamage);
};

}  // namespace

class ExplosionManager final : public Component, public virtual IExplosionManager {
    COMPONENT()

    std::vector<ExplosionParametrs> FIELD(explosionParametrs);
    LayerMask FIELD(explosionLayerMask);
    LayerMask FIELD(checkHidingLayerMask);  ///< saves who stands behind it

    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatsManager> statsManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPlayerManager> playerManager;
    Inject<Physics> physics;
    Inject<Random> random;

    /// What someone gets of it.
    struct HittedResult {
        int ID = 0, InitiatorID = 0;
        float Damage = 0, Force = 0;
        Vec3 Direction, ClosestPoint;
        Vontra::DamageType DamageType{};
        Vontra::ForceMode ForceMode{};
    };
    std::deque<HittedResult> defferedDamageQueue;
    double lastDefferedDamageApply = 0;  // s

    const ExplosionParametrs& Find(ExplosionType type) const {
        for (const ExplosionParametrs& parametrs : explosionParametrs) {
            if (parametrs.explosionType == type) return parametrs;
        }
        throw std::runtime_error("Not found explosion parametrs for type '" + ToText(type) + "'.");
    }

    void InitExplosion(int initiatorID, ExplosionType type, Vec3 point,
                       const std::vector<Collider*>& ignoredColliders) override {
        constexpr float AdditionalRangeCoefForBf = 1.5f;
        const ExplosionParametrs& parametrs = Find(type);
        for (const HittedResult& result : Reach(parametrs, initiatorID, point, ignoredColliders)) {
            Deliver(result, parametrs.UseDefferedDamage);
        }
        SizedExplosionParametrs effect(parametrs.EffectType);
        effect.Set(point, parametrs.Range);
        vfxManager->EmitEffect(effect);
        soundManager->Play(parametrs.SoundType, point);
        battlefieldManager->RegisterSource(initiatorID, BfSourceType::Explosion, point,
                                           parametrs.Range * AdditionalRangeCoefForBf);
    }

    /// What each entity gets, once. What is none flies off at once.
    std::vector<HittedResult> Reach(const ExplosionParametrs& parametrs, int initiatorID, Vec3 point,
                                    const std::vector<Collider*>& ignored) {
        constexpr int MostColliders = 50;
        std::vector<HittedResult> results;
        if (parametrs.Range <= 0) return results;
        const auto isIgnored = [&](const Collider* collider) {
            return std::ranges::find(ignored, collider) != ignored.end();
        };
        const int most = MostColliders + static_cast<int>(ignored.size());
        for (Collider* const collider :
             physics->Overlap(Sphere{point, parametrs.Range}, {explosionLayerMask, Triggers::Ignored}, most)) {
            if (isIgnored(collider)) continue;
            const Vec3 target = collider->ClosestPoint(point);
            if (IsHidden(point, target, *collider, isIgnored)) continue;
            HittedResult result = MakeResult(parametrs, initiatorID, target, target - point);
            result.ID = EntityIdOf(*collider);
            if (result.ID == -1) {
                Push(*collider, result);
                continue;
            }
            const auto known = std::ranges::find(results, result.ID, &HittedResult::ID);
            if (known == results.end()) {
                results.push_back(result);
            } else if (result.Damage > known->Damage) {
                *known = result;
            }
        }
        return results;
    }
    template <class IsIgnored>
    bool IsHidden(Vec3 point, Vec3 target, const Collider& collider, IsIgnored isIgnored) const {
        const Vec3 way = target - point;
        for (const Queries::Hit& hit :
             physics->RaycastAll({point, way.Normalized()}, way.Length(), {checkHidingLayerMask, Triggers::Ignored},
                                 Queries::ManyHits)) {
            if (!isIgnored(hit.collider)) return hit.collider != &collider;
        }
        return false;
    }

    HittedResult MakeResult(const ExplosionParametrs& parametrs, int initiatorID, Vec3 target, Vec3 way) {
        constexpr float Aside = 0.01f;  // m: what stands right in it flies up, a little to some side
        if (way.SquaredLength() < 1e-4f) way += {random->Range(-Aside, Aside), Aside, random->Range(-Aside, Aside)};
        const float share = way.Length() / parametrs.Range;
        const float strength =
            parametrs.UseCurveForMutipler ? parametrs.DistanceToMultipler.Evaluate(share) : 1 - share;
        const bool isPlayers = initiatorID == playerManager->GetPlayerID();
        const float skill = isPlayers ? 1 + statsManager->GetStatValue("Stat/Heavy/Damage") : 1;
        return {-1,
                initiatorID,
                parametrs.MaxDamage * strength * skill,
                parametrs.MaxForce * strength,
                way.Normalized(),
                target,
                parametrs.DmgType,
                parametrs.ApplyForceMode};
    }

    static void Push(const Collider& collider, const HittedResult& result) {
        constexpr const char* IgnoreForceTag = "IgnoreExplosionForce";
        Body* const body = collider.GetBody();
        if (body && collider.Owner().Tag() != IgnoreForceTag) {
            body->AddForce(result.Direction * result.Force, result.ForceMode);
        }
    }

    void Deliver(HittedResult result, bool mayWait) {
        auto& receiver = universalDialer->Dial<IExplodableManager>(result.ID);
        if (mayWait && receiver.NeedDefferedExplodeDamage()) {
            defferedDamageQueue.push_back(result);
            defferedDamageQueue.back().Force = 0;
            lastDefferedDamageApply = GetTime().Now();
            result.Damage = 0;
        }
        Send(receiver, result);
    }
    static void Send(IExplodableManager& receiver, const HittedResult& result) {
        receiver.Explode(result.ID, result.InitiatorID, result.ClosestPoint, result.Direction, result.Damage,
                         result.DamageType, result.Force, result.ForceMode);
    }

    void OnStep() override {
        constexpr double DefferedDamageCooldown = 0.25;  // s
        if (defferedDamageQueue.empty()) return;
        if (GetTime().Now() - lastDefferedDamageApply < DefferedDamageCooldown) return;
        const HittedResult result = defferedDamageQueue.front();
        defferedDamageQueue.pop_front();
        lastDefferedDamageApply = GetTime().Now();
        Send(universalDialer->Dial<IExplodableManager>(result.ID), result);
    }
};

}  // namespace Vontra::Zan::Mission::Explosion
