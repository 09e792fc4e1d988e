#pragma once

#include <string>
#include <vector>

#include "combat/camera/CameraEffect.h"
#include "combat/camera/IGameCamera.h"

namespace engine {
struct Color;
class Material;
enum class ClearFlags;
}  // namespace engine

namespace Vontra::Zan::Mission::Camera {

struct CameraFocusParameters;
class ICameraBehaviour;

/// Moves the camera of a mission after whom the player steers, each time in the way that suits it.
class ICameraManager : public virtual IGameCamera {
public:
    /// Gives back whom it has followed until now. Null: it stays where it is.
    virtual Object* SetFollowTarget(Object* targetTransform, bool IsInterpolateCameraPosition) = 0;
    /// The box around the target's body, in the target's own space.
    virtual void SetFollowTargetBounds(Vec3 center, Vec3 bounds) = 0;
    virtual Object* GetFollowTarget() const = 0;

    /// A name of CameraBehaviourNames, and one of the configurations that the mode has; empty: its usual one.
    virtual void SetMode(const std::string& modeName, const std::string& configName = {}) = 0;
    virtual void SetConfig(const std::string& configName) = 0;
    virtual ICameraBehaviour* GetCurrentMode() const = 0;
    virtual bool IsCurrentModeForPlayer() const = 0;

    /// On or off, with its ears.
    virtual void SetCameraState(bool state) = 0;
    virtual void SetCrosshairPosition(Vec2 normalizedPosition) = 0;  ///< in the viewport
    virtual void StartCameraEffect(CameraEffect effectType) = 0;
    virtual void StopCameraEffect() = 0;
    /// They fade when the camera comes too close to whom it follows.
    virtual void SetTransparencyAffectedMaterials(std::vector<Material> materials) = 0;
    virtual void SetClearFlags(ClearFlags flags) = 0;
    virtual void SetBackgroundColor(Color color) = 0;
    virtual void SetCameraSensitivity(float value) = 0;  ///< 0.5 to 2
    virtual float GetCameraSensitivity() const = 0;
    /// Turns the view for a while; the player's own look waits.
    virtual void FocusOnTarget(const CameraFocusParameters& parameters) = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
