#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "engine/math/Scalar.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/radio/IRadioManager.h"
#include "services/stats/StatTypes.h"
#include "ui/hud/vehicles/ITankView.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarSounds.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/driving/SpecialVehiclePlayerActor.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/tank/ITankPlayerActor.h"
#include "vehicles/vehicle/Turret.h"

namespace Vontra::Zan::Mission::Vehicle::Tank {

/// He shoots where he looks, and drives there too, unless he wants to steer.
class TankPlayerActor final : public SpecialVehiclePlayerActor, public virtual ITankPlayerActor {
    COMPONENT()

    Inject<ITankView> tankView;
    Inject<IRadioManager> radioManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IPreferenceManager> preferenceManager;

    CarSounds sounds;
    float tankSpeedLimit = 0;  // km/h
    float accInputLimit = 0;
    bool isInputsAboutCamera = true;  // else about the tank

    CarVehicleParent& Wheels() const { return dynamic_cast<ICarPresenter&>(*vehicle).GetCarVehicle(); }

    void PostResolved() override {
        canvasManager->AddListener<PauseDeactivateEvent>(On<&TankPlayerActor::LoadPreferences>(this));
    }
    void LoadPreferences() { isInputsAboutCamera = preferenceManager->LoadValue("IsTankInputsAboutCameraKey", true); }

    void Play(int vehicleId) override {
        LoadPreferences();
        if (!TakeSeat(vehicleId)) return;
        subscriptions.Listen<PlayerShootEvent>(*playerShootManager, On<&TankPlayerActor::OnShot>(this));
        radioManager->SetActiveRadio(true);
        sounds.Start(dynamic_cast<const CarInfo&>(*info), *root);
        TellOfGettingIn();
    }
    void Stop() override {
        sounds.Stop();
        radioManager->SetActiveRadio(false);
        SpecialVehiclePlayerActor::Stop();
    }
    void ReadSkills() override {
        constexpr float DefaultAccelerationLimit = 0.85f;
        tankSpeedLimit = SpeedLimit();
        accInputLimit = statsManager->GetStatValue(StatTypes::CarAcceleration) + DefaultAccelerationLimit;
    }
    /// The recoil rocks it.
    void OnShot(const PlayerShootEventParametrs& shot) {
        for (const Object* muzzle : vehicle->GetMainGunsFireTransforms()) {
            OwnBody().AddTorque(-muzzle->Pose().Right() * static_cast<float>(shot.RecoilForce), ForceMode::Impulse);
        }
    }

    void Move() override {
        constexpr float FrontBlockAngle = 140;  // degrees, from where on it drives backwards
        constexpr float SteerBlindArea = 0.1f;
        constexpr float Rolls = 1;  // m/s
        CarVehicleParent& wheels = Wheels();
        const Vec3 view = isInputsAboutCamera ? cameraManager->GetGameCameraForward() : wheels.Pose().Forward();
        const Vec3 ahead = view.Flat().Normalized();
        const Vec3 wish = ahead * stick.y + Cross(Vec3::Up(), ahead) * stick.x;
        const float angle = SignedAngle(wheels.Pose().Forward().Flat(), wish, Vec3::Up());
        const float side = wheels.Pose().DirectionToLocal(wish).x;
        const bool isTooFast = std::abs(GetVehicleSpeed()) >= tankSpeedLimit;
        const float throttle = CanDrive() && !isTooFast ? Min(Min(stick.Length(), 1), accInputLimit) : 0;
        wheels.VehicleEnv = isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;
        const float way = std::abs(angle) > FrontBlockAngle ? -1.0f : 1.0f;
        const bool stillRolls =
            wheels.localVelocity.z * way < -Rolls;  // the other way: there it turns the other way, too
        wheels.SetAccel(throttle * way, false);
        wheels.SetSteer(std::abs(side) <= SteerBlindArea ? 0 : stillRolls ? -side : side);
        wheels.FixedUpdateProcess();
    }
    void WaterChanged() override { radioManager->SetActiveRadio(!isInWater); }
    void MakeSounds(float delta) override { sounds.Process(Wheels(), delta); }
    void CountTheWay(float way) override { achievementManager->SendEvent(AchievementType::DriveTank, way); }

    IVehicleView& View() const override { return *tankView; }
    const char* CameraMode() const override { return CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName; }
    AchievementType DrownAchievement() const override { return AchievementType::DrownTank; }
    bool ProtectsHim(DamageType) const override { return true; }
    bool IsInvincible() const override { return false; }  // not even with god's help
    bool IsOnGround() const override { return vehicle && Wheels().groundedWheels > 0; }
};

}  // namespace Vontra::Zan::Mission::Vehicle::Tank
