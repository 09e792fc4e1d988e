#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "engine/math/Scalar.h"
#include "services/stats/StatTypes.h"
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

    float lift = 0;  // up or down

    HelicopterVehicleParent& Rotor() const {
        return dynamic_cast<IHelicopterPresenter&>(*vehicle).GetHelicopterVehicle();
    }
    void Play(int vehicleId) override {
        constexpr float XMaxAngle = 60 * ToRadians, YMaxAngle = 45 * ToRadians;
        lift = 0;
        if (!TakeSeat(vehicleId)) return;
        Obey(InputType::VerticalHelicopter, On<&HelicopterPlayerActor::OnHeight>(this));
        playerShootManager->SetBoundAngels(XMaxAngle, YMaxAngle);
        StartBladeSound();
        TellOfGettingIn();
    }
    void StartBladeSound() {
        status->EngineSoundID = HelicopterUtils::PlayBladeSound(
            *soundManager, dynamic_cast<const HelicopterInfo&>(*info).bladeSound, *root);
    }
    void WaterChanged() override {
        View().MainShootButtonToggle(!isInWater && info->mainGunAvailable);
        View().SecondShootButtonToggle(!isInWater && info->secondGunAvailable);
        if (!isInWater) return StartBladeSound();
        HelicopterUtils::StopSound(*soundManager, std::exchange(status->EngineSoundID, ISoundManager::NoPlayback));
    }
    void ReadSkills() override { Rotor().UpdateMoveParameters({statsManager->GetStatValue(StatTypes::CarSpeed)}); }
    void OnHeight(float value) { lift = value; }

    void Move() override {
        Rotor().engineOn = CanDrive();  // it sinks
        Rotor().SetInput({stick.x, lift, stick.y, cameraManager->GetGameCameraPosition()});
        Rotor().FixedUpdateProcess();
    }
    void MakeSounds(float) override {
        HelicopterUtils::SoundProcess(*soundManager, status->EngineSoundID, Rotor().EngineForce);
    }
    void CountTheWay(float way) override { achievementManager->SendEvent(AchievementType::DriveHelicopter, way); }

    IVehicleView& View() const override { return *helicopterView; }
    const char* CameraMode() const override { return CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName; }
    AchievementType DrownAchievement() const override { return AchievementType::None; }
    bool IsOnGround() const override { return !vehicle || !Rotor().IsEngineReady(); }
};

}  // namespace Vontra::Zan::Mission::Vehicle
