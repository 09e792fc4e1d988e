#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/rope/IRopeFlyActor.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "standins/movement/ModeToCome.h"

namespace Vontra::StandIns {

/// The player stays on foot.
class Modes final : public ModeToCome,
                    public virtual IWallClimbPlayerActor,
                    public virtual IFlyPlayerActor,
                    public virtual IRopeFlyActor,
                    public virtual ISelfieStickPlayerActor,
                    public virtual ISkateBoardPlayerActor {
    COMPONENT()

    Inject<IDefaultPlayerActor> defaultPlayerActor;

    void Play() override { defaultPlayerActor->Play(); }
    void Play(const WallClimbAbilityParametrs&) override { Play(); }
    void Play(Vec3, Action<void()> endAction) override {
        endAction();
        Play();
    }
    void StopFly() override {}
    void StopClimbing() override {}
    void WallInfo(Vec3, float) override {}
    void JumpOnRoof() override {}
};

}  // namespace Vontra::StandIns
