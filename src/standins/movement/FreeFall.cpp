#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/ragdoll/IRagdollPlayerActor.h"
#include "standins/movement/ModeToCome.h"

namespace Vontra::StandIns {

/// Who falls deep, tumbles.
class FreeFall final : public ModeToCome, public virtual IFreeFallPlayerActor {
    COMPONENT()

    Inject<IRagdollPlayerActor> ragdollPlayerActor;

    void Play() override { ragdollPlayerActor->Play(); }
};

}  // namespace Vontra::StandIns
