#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "standins/movement/ModeToCome.h"
#include "world/water/IWaterManager.h"

namespace Vontra::StandIns {

/// The player can't swim: he finds himself where he last stood dry.
class Swimming final : public ModeToCome, public virtual ISwimmingPlayerActor {
    COMPONENT()

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IWaterManager> waterManager;

    Vec3 dryPlace;

    void OnStep() override {
        const IPlayerActor* const actor = currentActorProcessor->GetCurrentActor();
        if (!actor || !actor->IsOnGround()) return;
        const Vec3 place = actor->GetPlayerPosition();
        if (!waterManager->IsInWater(place)) dryPlace = place;
    }
    void Play() override {
        defaultPlayerActor->Play();
        defaultPlayerActor->TeleportPlayer(dryPlace, {}, true);
    }
};

}  // namespace Vontra::StandIns
