/*
 * Answers camera questions from the scene object named "Player": its pose gives position and
 * rotation, and its Camera component gives the view used for projections. Nothing is cached, so
 * answers follow the object as it moves. Modes, effects, focus and follow targets are accepted and
 * ignored, and ray queries return empty results.
 */
#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "engine/audio/AudioListener.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/render/Camera.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::StandIns {

/// The camera is the player himself, and meets nothing.
class CameraManager final : public Component, public virtual ICameraManager {
    COMPONENT()

    Inject<ISoundManager> soundManager;

    // Dereferences the search result at once, so the scene must contain this object before any
    // camera query is made.
    Object& Player() const { return *Owner().GetScene().Find("Player"); }
    View GetView() const { return FindComponent<Camera>(Player())->GetView(); }

    // Switches the whole player object, not just its camera. The audio listener is handed over
    // only when switching on; switching off leaves the sound manager's choice alone.
    void SetCameraState(bool state) override {
        Player().SetActive(state);
        if (state) soundManager->SetDefaultAudioListener(FindComponent<AudioListener>(Player()));
    }

    Vec3 GetGameCameraPosition() const override { return Player().Pose().Position(); }
    // Turns the world's forward axis by the player's rotation, so looking up or down tilts the
    // result too.
    Vec3 GetGameCameraForward() const override { return GetGameCameraRotation() * Vec3::Forward(); }
    Quat GetGameCameraRotation() const override { return Player().Pose().Rotation(); }
    Object& GetGameCameraTransform() const override { return Player(); }
    Vec2 GetNearClipPlaneSize() const override { return GetView().HalfExtent(GetView().nearPlane); }
    Vec3 WorldToViewportPoint(Vec3 position) const override { return GetView().WorldToViewport(position); }
    Vec3 ViewportToScreenPoint(Vec3 position) const override { return GetView().ViewportToScreen(position); }
    Vec3 WorldToScreenPoint(Vec3 position) const override { return GetView().WorldToScreen(position); }
    bool IsInCameraFrustrum(Vec3) const override { return false; }
    // Viewport coordinates run from 0 to 1, so (0.5, 0.5) is the middle of the screen, wherever
    // SetCrosshairPosition was told to put the crosshair.
    Ray GetShootRay() const override { return GetView().ViewportToRay({0.5f, 0.5f}); }
    CameraRayResult GetCameraFocus(float) const override { return {}; }
    CameraRayResult CastCameraRayByScreenPoint(Vec3) const override { return {}; }

    Object* SetFollowTarget(Object*, bool) override { return nullptr; }
    void SetFollowTargetBounds(Vec3, Vec3) override {}
    // Stays the player even after SetFollowTarget was given another object.
    Object* GetFollowTarget() const override { return &Player(); }
    void SetMode(const std::string&, const std::string&) override {}
    void SetConfig(const std::string&) override {}
    ICameraBehaviour* GetCurrentMode() const override { return nullptr; }
    bool IsCurrentModeForPlayer() const override { return true; }
    // A factor of 1 leaves whatever speed it multiplies unchanged.
    float GetSpeedMultiplier() const override { return 1; }
    void SetCrosshairPosition(Vec2) override {}
    void StartCameraEffect(CameraEffect) override {}
    void StopCameraEffect() override {}
    void SetTransparencyAffectedMaterials(std::vector<Material>) override {}
    void SetClearFlags(ClearFlags) override {}
    void SetBackgroundColor(Color) override {}
    void SetCameraSensitivity(float) override {}
    float GetCameraSensitivity() const override { return 1; }
    void FocusOnTarget(const CameraFocusParameters&) override {}
};

}  // namespace Vontra::StandIns
