#include "engine/physics/Physics.h"
#include "movement/ability/BaseAbility.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/impactlanding/IImpactLandingPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::ImpactLanding {

struct ImpactLandingAbilityParameters final : BaseAbilityParametrs {
    RECORD()
    ExplosionType FIELD(impactType, ExplosionType::ImpactLanding);
};

/// Who falls gets ready to land once the ground is near.
class ImpactLandingAbilityController final : public BaseAbility {
    RECORD()

    static constexpr float GroundDistanceMin = 7;  // m

    Inject<IFreeFallPlayerActor> freeFallPlayerActor;
    Inject<IImpactLandingPlayerActor> impactActor;
    Inject<Physics> physics;

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        if (const auto* const own = dynamic_cast<const ImpactLandingAbilityParameters*>(abilityParametrs)) {
            impactActor->SetExplosionType(own->impactType);
        }
    }
    bool IsCanUseAbility() const override { return true; }
    void ProcessFixedUpdate() override {
        const Vec3 from = PlayersPose().Position() + Vec3(0, 0.1f, 0);
        const Queries::Filter ground(playerManager->GetGroundedLayerMask(), Triggers::Ignored);
        if (physics->Raycast({from, -Vec3::Up()}, GroundDistanceMin, ground)) freeFallPlayerActor->StartImpactLanding();
    }
};

}  // namespace Vontra::Zan::Mission::Ability::ImpactLanding
