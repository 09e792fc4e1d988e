#include "movement/ability/BaseAbility.h"
#include "movement/fly/IFlyPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::Fly {

/// One press of its button takes off, the next one ends the flight.
class FlyAbilityController final : public BaseAbility {
    RECORD()

    Inject<IFlyPlayerActor> flyPlayerActor;

    bool IsFlying() const { return !flyPlayerActor->IsStopped(); }

    void Deactivate(bool completely) override {
        if (completely && IsFlying()) flyPlayerActor->StopFly();
    }
    bool IsCanUseAbility() const override {
        const auto* const start = CurrentActorAs<IAvailableToFlyActor>();
        return IsFlying() || (start && start->IsCanStartFly());
    }
    void SetInput(float value) override {
        if (value < 1 || !IsCanUseAbility()) return;
        IsFlying() ? flyPlayerActor->StopFly() : CurrentActorAs<IAvailableToFlyActor>()->StartFly();
    }
};

}  // namespace Vontra::Zan::Mission::Ability::Fly
