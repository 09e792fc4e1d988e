#pragma once

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// The modes of the camera, as ICameraManager::SetMode wants them.
struct CameraBehaviourNames {
    static constexpr const char* BasicCameraName = "BasicCameraBehaviour";
    static constexpr const char* OrbitCameraName = "OrbitCameraBehaviour";
    static constexpr const char* ControllableOrbitCameraName = "ControllableOrbitCameraBehaviour";
    static constexpr const char* ThirdPersonCameraName = "ThirdPersonCameraBehaviour";
    static constexpr const char* HardControllThirdPersonCameraBehaviourName = "HardControllThirdPersonCameraBehaviour";
    static constexpr const char* ThirdPersonCarCameraName = "ThirdPersonCarCameraBehaviour";
    static constexpr const char* DialogCameraName = "DialogCameraBehaviour";
    static constexpr const char* SwimmingCameraName = "SwimmingCameraBehaviour";
    static constexpr const char* WallClimbingCameraName = "WallClimbingCameraBehaviour";
    static constexpr const char* CarInWaterCameraName = "CarInWaterCameraName";
    static constexpr const char* ThirdPersonVehicleWithGunCameraName = "ThirdPersonTankCameraBehaviour";
    static constexpr const char* FreeFallCameraName = "FreeFallCameraBehaviour";
    static constexpr const char* ParachuteCameraName = "ParachuteCameraBehaviour";
    static constexpr const char* ScateboardCameraName = "ScateboardCameraBehaviour";
    static constexpr const char* RopeFlyCameraName = "RopeFlyCameraBehaviour";
    static constexpr const char* SelfieStickCameraName = "SelfieStickCameraBehaviour";
};

/// The configurations of the cameras that follow a person.
struct ThirdPersonConfigType {
    static constexpr const char* Default = "Default";
    static constexpr const char* Aim = "Aim";
    static constexpr const char* Ragdoll = "Ragdoll";
    static constexpr const char* Climbing = "Climbing";
    static constexpr const char* SwimAfloat = "SwimAfloat";
    static constexpr const char* SwimUnderwater = "SwimUnderwater";
    static constexpr const char* Fly = "Fly";
};

/// Those of the cameras of a fall.
struct FreeFallConfigType {
    static constexpr const char* Default = "Default";
    static constexpr const char* Fly = "Fly";
    static constexpr const char* Armed = "Armed";
    static constexpr const char* Shooting = "Shooting";
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour

namespace Vontra {
using namespace Zan::Mission::Camera::Behaviour;
}
