#pragma once

#include "combat/universaldialing/IEntityProcessor.h"
#include "core/Manager.h"
#include "movement/ability/AbilityInfo.h"
#include "movement/ability/IAbility.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"

namespace Vontra::Zan::Mission::Ability {

/// An ability that does nothing yet: `class KickAbilityController final : public BaseAbility { RECORD() ...`. Its
/// neighbours come by Inject, as those of a manager do.
class BaseAbility : public Described, public Tracked, public IAbility {
public:
    void Init(const BaseAbilityParametrs*) override {}
    void Activate() override {}
    void Deactivate(bool) override {}
    void ProcessUpdate() override {}
    void ProcessFixedUpdate() override {}
    void InactiveUpdate() override {}
    void InactiveFixedUpdate() override {}
    bool IsCanUseAbility() const override { return false; }
    void SetInput(float) override {}

protected:
    IPlayerPresenter& Presenter() const { return playerManager->GetCurrentPlayerPresenter(); }
    Transform& PlayersPose() const { return Presenter().GetTransform().Pose(); }
    /// The mode that the player is in, if it is of that kind; else null.
    template <class Kind>
    Kind* CurrentActorAs() const {
        return dynamic_cast<Kind*>(currentActorProcessor->GetCurrentActor());
    }
    float Now() const { return static_cast<float>(time->Now()); }

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<Time> time;
};

/// What an ability does to one kind of entity.
template <class Parametrs>
const Parametrs* FindFor(EntityType type, const std::vector<Parametrs>& all) {
    for (const Parametrs& each : all) {
        if (each.TargetType == type) return &each;
    }
    return nullptr;
}

}  // namespace Vontra::Zan::Mission::Ability
