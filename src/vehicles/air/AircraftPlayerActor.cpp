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

    AircraftVehicleParent::Inputs inputs;

    AircraftVehicleParent& Wings() const { return dynamic_cast<IAircraftPresenter&>(*vehicle).GetAircraftVehicle(); }
    void Play(int vehicleId) override {
        inputs = {};
        if (!TakeSeat(vehicleId)) return;
        Wings().eulerAngles = root->Pose().Rotation().EulerAngles();
        Obey(InputType::HorizontalMove, On<&AircraftPlayerActor::OnSide>(this));
        Obey(InputType::VerticalMove, On<&AircraftPlayerActor::OnNose>(this));
        Obey(InputType::VerticalHelicopter, On<&AircraftPlayerActor::OnPower>(this));
        status->EngineSoundID =
            AircraftUtils::PlayBladeSound(*soundManager, dynamic_cast<const AircraftInfo&>(*info).engineSound, *root);
    }
    void ReadSkills() override { Wings().SetMoveValues(SpeedLimit()); }
    void OnSide(float value) { inputs.XInput = value; }
    void OnNose(float value) { inputs.ZInput = value; }
    void OnPower(float value) { inputs.YInput = value; }

    void Move() override {
        if (isInWater) return;
        Wings().SetInput(isPlayerDead ? AircraftVehicleParent::Inputs() : inputs);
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
    std::optional<float> IsHaveSpecificPlayerPower() const override { return info->powerForPlayer; }
    bool IsOnGround() const override { return vehicle && Wings().isOnGround; }
};

}  // namespace Vontra::Zan::Mission::Vehicle
