#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "ui/hud/vehicles/IAircraftView.h"
#include "vehicles/air/AircraftInfo.h"
#include "vehicles/air/HelicopterUtils.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/driving/SpecialVehiclePlayerActor.h"
#include "vehicles/physics/AircraftVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

class AircraftPlayerActor final : public SpecialVehiclePlayerActor, public virtual IAircraftPlayerActor {
    COMPONENT()

    Inject<IAircraftView> aircraftView;
    Inject<ISoundManager> soundManager;

    float power = 0;  // more or less of it, that he wants

    AircraftVehicleParent& Wings() const { return dynamic_cast<IAircraftPresenter&>(*vehicle).GetAircraftVehicle(); }
    void Play(int vehicleId) override {
        power = 0;
        if (!TakeSeat(vehicleId)) return;
        Wings().eulerAngles = root->Pose().Rotation().EulerAngles();
        Obey(InputType::VerticalHelicopter, On<&AircraftPlayerActor::OnPower>(this));
        status->EngineSoundID =
            AircraftUtils::PlayBladeSound(*soundManager, dynamic_cast<const AircraftInfo&>(*info).engineSound, *root);
        TellOfGettingIn();
    }
    void ReadSkills() override { Wings().SetMoveValues(SpeedLimit()); }
    void OnPower(float value) { power = value; }

    void Move() override {
        if (isInWater) return;
        using Inputs = AircraftVehicleParent::Inputs;
        Wings().SetInput(isPlayerDead ? Inputs() : Inputs{stick.x, power, stick.y});
        Wings().FixedUpdateProcess();
    }
    void MakeSounds(float) override {
        AircraftUtils::SoundProcess(*soundManager, status->EngineSoundID, Wings().EngineForce / Wings().forwardSpeed);
    }
    void CountTheWay(float way) override { achievementManager->SendEvent(AchievementType::DrivePlane, way); }
    /// He goes on as fast as it was.
    void GetOutFromVehicle(bool instantly) override {
        const Vec3 velocity = GetPlayerVelocity();
        SpecialVehiclePlayerActor::GetOutFromVehicle(instantly);
        if (IsStopped() && Player().GetRigidbody()) Player().GetRigidbody()->SetVelocity(velocity);
    }

    IVehicleView& View() const override { return *aircraftView; }
    const char* CameraMode() const override { return CameraBehaviourNames::ThirdPersonCarCameraName; }
    AchievementType DrownAchievement() const override { return AchievementType::DrownPlane; }
    bool ProtectsHim(DamageType) const override { return true; }
    bool IsOnGround() const override { return vehicle && Wings().isOnGround; }
};

}  // namespace Vontra::Zan::Mission::Vehicle
