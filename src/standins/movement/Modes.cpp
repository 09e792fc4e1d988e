#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/parachute/IParachutePlayerActor.h"
#include "movement/rope/IRopeFlyActor.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "standins/movement/ModeToCome.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/tank/ITankPlayerActor.h"

namespace Vontra::StandIns {

/// The player stays on foot.
class Modes final : public ModeToCome,
                    public virtual IWallClimbPlayerActor,
                    public virtual IFlyPlayerActor,
                    public virtual IParachutePlayerActor,
                    public virtual IRopeFlyActor,
                    public virtual ISelfieStickPlayerActor,
                    public virtual ISkateBoardPlayerActor,
                    public virtual IAircraftPlayerActor,
                    public virtual IHelicopterPlayerActor,
                    public virtual ITankPlayerActor {
    COMPONENT()

    Inject<IDefaultPlayerActor> defaultPlayerActor;

    void Play() override { defaultPlayerActor->Play(); }
    void Play(const WallClimbAbilityParametrs&) override { Play(); }
    void Play(Vec3, Action<void()> endAction) override {
        endAction();
        Play();
    }
    void Play(int) override { Play(); }
    void StopFly() override {}
    void StopClimbing() override {}
    void WallInfo(Vec3, float) override {}
    void JumpOnRoof() override {}
};

}  // namespace Vontra::StandIns
