#pragma once

#include <optional>
#include <string>

#include "combat/camera/CameraPosture.h"
#include "engine/data/Enum.h"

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

/// What turns the view.
struct CameraLook {
    Vec2 input;  ///< of the player's hands: x to the left, y down; the mode's curves make turns of it
    Vec2 turn;   ///< degrees on top of that in this step: x down, y to the right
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
    /// Where the camera is to be next.
    virtual CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture,
                                               const CameraLook& look, float deltaTime) = 0;

    /// The place in or above the target that nothing may cover.
    virtual std::optional<Vec3> GetPivot() const = 0;
    virtual bool IsNeedAimAssist() const = 0;
    virtual bool IsModeForPlayer() const = 0;  ///< not when someone else is in the picture
    virtual bool HasCuts() const = 0;          ///< the camera jumps there and back, and doesn't glide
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
