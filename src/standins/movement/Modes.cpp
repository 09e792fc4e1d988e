#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "standins/movement/ModeToCome.h"

namespace Vontra::StandIns {

/// The player stays on foot.
class Modes final : public ModeToCome,
                    public virtual ISelfieStickPlayerActor,
                    public virtual ISkateBoardPlayerActor {
    COMPONENT()

    Inject<IDefaultPlayerActor> defaultPlayerActor;

    void Play() override { defaultPlayerActor->Play(); }
};

}  // namespace Vontra::StandIns
