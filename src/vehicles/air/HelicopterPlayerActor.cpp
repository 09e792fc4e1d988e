#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/stats/StatTypes.h"
#include "engine/math/Scalar.h"
#include "ui/hud/vehicles/IAirView.h"
#include "vehicles/air/HelicopterInfo.h"
#include "vehicles/air/HelicopterUtils.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/driving/SpecialVehiclePlayerActor.h"
#include "vehicles/physics/HelicopterVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

class HelicopterPlayerActor final : public SpecialVehiclePlayerActor, public virtual IHelicopterPlayerActor {
    COMPONENT()

    Inject<IAirView> helicopterView;
    Inject<ISoundManager> soundManager;

    HelicopterVehicleParent::Inputs inputs;

    HelicopterVehicleParent& Rotor() const {
        return dynamic_cast<IHelicopterPresenter&>(*vehicle).GetHelicopterVehicle();
    }
    void Play(int vehicleId) override {
        constexpr float XMaxAngle = 60 * ToRadians, YMaxAngle = 45 * ToRadians;
        inputs = {};
        if (!TakeSeat(vehicleId)) return;
        Obey(InputType::HorizontalMove, On<&HelicopterPlayerActor::OnSide>(this));
        Obey(InputType::VerticalMove, On<&HelicopterPlayerActor::OnAhead>(this));
        Obey(InputType::VerticalHelicopter, On<&HelicopterPlayerActor::OnHeight>(this));
        playerShootManager->SetBoundAngels(XMaxAngle, YMaxAngle);
        status->EngineSoundID = HelicopterUtils::PlayBladeSound(
            *soundManager, dynamic_cast<const HelicopterInfo&>(*info).bladeSound, *root);
    }
    void ReadSkills() override { Rotor().UpdateMoveParameters({statsManager->GetStatValue(StatTypes::CarSpeed)}); }
    void OnSide(float value) { inputs.XInput = value; }
    void OnAhead(float value) { inputs.ZInput = value; }
    void OnHeight(float value) { inputs.YInput = value; }

    void Move() override {
        Rotor().engineOn = CanDrive();  // it sinks
        inputs.CamPos = cameraManager->GetGameCameraPosition();
        Rotor().SetInput(inputs);
        Rotor().FixedUpdateProcess();
    }
    void MakeSounds(float) override {
        HelicopterUtils::SoundProcess(*soundManager, status->EngineSoundID, Rotor().EngineForce);
    }
    void CountTheWay(float way) override { achievementManager->SendEvent(AchievementType::DriveHelicopter, way); }

    IVehicleView& View() const override { return *helicopterView; }
    const char* CameraMode() const override { return CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName; }
    AchievementType DrownAchievement() const override { return AchievementType::None; }
    std::optional<float> IsHaveSpecificPlayerPower() const override { return info->powerForPlayer; }
    bool IsOnGround() const override { return !vehicle || !Rotor().IsEngineReady(); }
};

}  // namespace Vontra::Zan::Mission::Vehicle
