#pragma once

#include <string>

#include "combat/camera/CameraPosture.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec2.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Common::Input {
class IInputManager;
}

namespace Vontra::Zan::Mission::Camera {

class ICameraDummy;
class ICameraManager;

/// When a mode moves the camera.
ENUM(UpdateLoop, AfterFrame, PhysicsStep)

/// What every mode works with.
struct CameraBehaviourReferences {
    ICameraManager* CameraManager = nullptr;
    ICameraDummy* CameraDummy = nullptr;
    Common::Input::IInputManager* InputManager = nullptr;
};

/// A way in which the camera follows its target: a component below the camera manager.
class ICameraBehaviour {
public:
    virtual ~ICameraBehaviour() = default;

    virtual void Init(const CameraBehaviourReferences& references) = 0;  ///< once, at the start
    virtual std::string GetName() const = 0;                             ///< one of CameraBehaviourNames
    virtual std::string GetCurrentConfig() const = 0;
    virtual UpdateLoop GetLoop() const = 0;

    // The manager changes the mode: the old one gets OnDeactivate, the new one OnActivate and then its configuration.
    virtual void OnActivate(Object* target) = 0;
    virtual void OnDeactivate() = 0;
    virtual void SetConfig(const std::string& configName, bool onActivate) = 0;

    virtual void SetNewTarget(Object* target) = 0;
    virtual void SetTargetBounds(Vec3 center, Vec3 bounds) = 0;  ///< in the target's own space
    /// It goes over from where the camera is to where the mode wants it, within so many seconds.
    virtual void StartInterpolation(float interpolationDuration) = 0;
    /// Where the camera is to be next. The manager keeps the posture that it gets, and hands the same one back next
    /// time. A raw input is an exact turn: radians, divided by the step's time and by GetSpeedMultiplier().
    virtual CameraPosture& ProceedCameraPosture(Object* target, CameraPosture& currentPosture, Vec2 input,
                                                float deltaTime, bool useRawInput) = 0;

    virtual float GetSpeedMultiplier() const = 0;
    virtual bool IsNeedAimAssist() const = 0;
    virtual bool IsModeForPlayer() const = 0;  ///< not when someone else is in the picture
};

struct CameraFovControllerSettings;

/// A mode whose field of view follows the target's speed.
class IFOVControlled {
public:
    virtual ~IFOVControlled() = default;
    virtual const CameraFovControllerSettings& GetCameraFovControllerSettings() const = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
