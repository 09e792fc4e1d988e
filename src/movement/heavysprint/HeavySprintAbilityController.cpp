#include "movement/ability/BaseAbility.h"
#include "movement/ability/LastingEffect.h"
#include "player/actors/IDefaultPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::HeavySprint {

struct HeavySprintAbilityParametrs final : BaseAbilityParametrs {
    RECORD()
    float FIELD(RigidbodyMass, 1000, "kg", {1, 1e4});  ///< from a tonne on he counts as a car to who is in his way
};

/// Who sprints is heavy: nobody stops him, and others fall.
class HeavySprintAbilityController final : public BaseAbility {
    RECORD()

    Inject<IDefaultPlayerActor> defaultPlayerActor;

    const HeavySprintAbilityParametrs* parametrs = nullptr;
    LastingEffect weight{"Power/HeavySprint", "Power/HeavySprint"};

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        parametrs = dynamic_cast<const HeavySprintAbilityParametrs*>(abilityParametrs);
    }
    void ProcessUpdate() override {
        if (!parametrs || !defaultPlayerActor->IsSprinting()) return EndWeight();
        Presenter().SetRigidbodyMass(parametrs->RigidbodyMass);
        defaultPlayerActor->SetRagdollImmune(true);
        weight.Start(Presenter().GetTransform());
    }
    void Deactivate(bool) override { EndWeight(); }
    void EndWeight() {
        Presenter().ResetRigidbodyMass();
        defaultPlayerActor->SetRagdollImmune(false);
        weight.Stop();
    }
};

}  // namespace Vontra::Zan::Mission::Ability::HeavySprint
