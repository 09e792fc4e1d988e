#include <map>
#include <utility>

#include "combat/camera/AimAssistController.h"
#include "combat/camera/CameraFovController.h"
#include "combat/camera/CameraGlide.h"
#include "combat/camera/EffectHandler.h"
#include "combat/camera/FocusLook.h"
#include "combat/camera/GameCamera.h"
#include "combat/camera/IAimAssistManager.h"
#include "combat/camera/ICameraBoundsManager.h"
#include "combat/camera/ICameraDummy.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/LookInput.h"
#include "combat/camera/TransparencyHandler.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "engine/audio/AudioListener.h"
#include "engine/input/Input.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "player/input/IInputManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/sound/ISoundManager.h"
#include "ui/options/IQualityManager.h"
#include "world/map/IMapCompass.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

constexpr float DefaultCameraSensitivityValue = 1, MinCameraSensivityValue = 0.5f, MaxCameraSensivityValue = 2;
constexpr float CameraSensitivityX = 1, CameraSensitivityY = 2.15f;
constexpr float LongestStep = 0.04f;  // s
constexpr float NearPlane = 0.1f;     // m; its corners stay within the ball that keeps the camera out of walls
constexpr float BodyHeight = 1.7f;    // m

/// `pivot` is just below its top, also while it lies.
float DistanceToBody(Vec3 point, Vec3 feet, std::optional<Vec3> pivot) {
    const float height = pivot ? Clamp(pivot->y - feet.y, 0.0f, BodyHeight) : BodyHeight;
    return Distance(point, feet + Vec3(0, Clamp(point.y - feet.y, 0.0f, height), 0));
}

}  // namespace

class CameraManager final : public GameCamera,
                            public virtual ICameraManager,
                            public virtual IAimAssistManager,
                            public virtual IPostResolved {
    COMPONENT()

    Inject<IInputManager> inputManager;
    Inject<ICameraDummy> cameraDummy;
    Inject<IQualityManager> qualityManager;
    Inject<IWaterManager> waterManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ISoundManager> soundManager;
    Inject<ICameraBoundsManager> cameraBoundsManager;
    InjectAll<IMapCompass> compasses;

    Ref<Object> FIELD(FollowTarget);
    TransparencyProcessInfo FIELD(transparancyProcessInfo);

    std::map<std::string, ICameraBehaviour*> initiatedMods;  // by name
    ICameraBehaviour* currentBehaviour = nullptr;
    CameraPosture currentPosture;  // as the mode wants it
    CameraGlide glide;
    bool isCutDue = false;  // the picture is to show the new look at once
    std::optional<CameraFovController> cameraFovController;

    LookInput input;
    float cameraSensivityMultiplier = DefaultCameraSensitivityValue;
    bool useAimAssist = true;
    AimAssistController aimAssistController;
    FocusLook focusLook;

    EffectHandler effectHandler;
    TransparencyHandler transparencyHandler;

    float cameraTargetSpeed = 0;  // m in a physics step
    Vec3 cameraTargetLastPos;

    // The start

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {
        LoadPreferences();
        inputManager->SubscribeToInputEvent(InputType::Horizontal, On<&CameraManager::LookRound>(this));
        inputManager->SubscribeToInputEvent(InputType::Vertical, On<&CameraManager::LookUpAndDown>(this));
        canvasManager->AddListener<PauseDeactivateEvent>(On<&CameraManager::LoadPreferences>(this));
        qualityManager->AddListener<QualityChangeEvent>(On<&CameraManager::FitPlanes>(this));
        FitPlanes();
        currentPosture = {gameCamera->Pose().Position(), gameCamera->Pose().Rotation()};
        cameraDummy->SetPosture(currentPosture);
        GatherModes();
        Start(FollowSteps());
    }
    void LoadPreferences() {
        cameraSensivityMultiplier = preferenceManager->LoadValue("CameraSensitivity", DefaultCameraSensitivityValue);
        useAimAssist = preferenceManager->LoadValue("UseAimAssist", true);
    }
    void FitPlanes() {
        gameCamera->SetPlanes(NearPlane, qualityManager->GetMaxFarClipPlane());
        cameraDummy->ChangeNearPlaneOffset(NearPlane);
        const Vec2 half = GetNearClipPlaneSize();
        cameraDummy->ChangeSize(half.x, half.y);
    }
    void GatherModes() {
        for (ICameraBehaviour* const mode : ComponentsBelow<ICameraBehaviour>(Owner(), Inactive::Included)) {
            mode->Init({this, &*cameraDummy, &*inputManager});
            if (!initiatedMods.emplace(mode->GetName(), mode).second) {
                throw std::logic_error("two cameras are called " + mode->GetName());
            }
            if (!currentBehaviour) SetMode(mode->GetName(), {});
        }
    }

    // The player's look

    void LookRound(float value) { input.SetX(value * cameraSensivityMultiplier * CameraSensitivityX); }
    void LookUpAndDown(float value) { input.SetY(value * cameraSensivityMultiplier * CameraSensitivityY); }
    void SetCameraSensitivity(float value) override {
        cameraSensivityMultiplier = Clamp(value, MinCameraSensivityValue, MaxCameraSensivityValue);
        preferenceManager->SaveValue("CameraSensitivity", cameraSensivityMultiplier);
    }
    float GetCameraSensitivity() const override { return cameraSensivityMultiplier; }
    void FocusOnTarget(const CameraFocusParameters& parameters) override {
        focusLook.Start(parameters, GetGameCameraForward());
        if (parameters.TransferTime > 0) return;
        currentBehaviour->StartInterpolation(0);
        glide.Stop();
        // The next move may miss a picture: between two steps, or when a pause ends.
        isCutDue = currentBehaviour->GetLoop() == UpdateLoop::AfterFrame;
        if (!isCutDue) CameraMove(0);
    }

    /// Who has a mouse needs no help.
    bool HasAimAssist() const {
        const Input& hands = GetWorld().Get<Input>();
        const bool usesMouse = hands.IsMouseCaptured() && !hands.PadWasUsedLast();
        return useAimAssist && !usesMouse && currentBehaviour && currentBehaviour->IsNeedAimAssist();
    }
    void ClickedOnScreen(Vec3 screenPoint) override {
        if (HasAimAssist()) aimAssistController.ClickedOnScreen(CastCameraRayByScreenPoint(screenPoint));
    }

    CameraLook TakeLook(float deltaTime) {
        const bool movesInSteps = currentBehaviour->GetLoop() == UpdateLoop::PhysicsStep;
        CameraLook look{movesInSteps ? input.TakeEvenly(deltaTime) : input.Take(deltaTime), {}};
        focusLook.Notice(look.input);
        if (focusLook.IsFocusProcessed()) return {{}, focusLook.GetTurn(cameraDummy->GetPosture(), deltaTime)};
        if (HasAimAssist()) aimAssistController.CorrectLook(look, currentPosture, deltaTime);
        return look;
    }

    // Modes

    void SetMode(const std::string& modeName, const std::string& configName) override {
        if (modeName.empty() || (currentBehaviour && currentBehaviour->GetName() == modeName))
            return SetConfig(configName);
        const auto next = initiatedMods.find(modeName);
        if (next == initiatedMods.end()) throw std::out_of_range("no camera is called " + modeName);
        const bool cuts = !currentBehaviour || currentBehaviour->HasCuts() || next->second->HasCuts();
        if (currentBehaviour) currentBehaviour->OnDeactivate();
        currentBehaviour = next->second;
        currentBehaviour->OnActivate(FollowTarget.Get());
        cameraFovController.reset();
        if (const auto* const controlled = dynamic_cast<const IFOVControlled*>(currentBehaviour)) {
            cameraFovController.emplace(controlled->GetCameraFovControllerSettings());
        }
        currentBehaviour->SetConfig(configName, true);
        cuts ? glide.Stop() : glide.Start();
    }
    void SetConfig(const std::string& configName) override { currentBehaviour->SetConfig(configName, false); }
    ICameraBehaviour* GetCurrentMode() const override { return currentBehaviour; }
    bool IsCurrentModeForPlayer() const override { return currentBehaviour->IsModeForPlayer(); }

    Object* SetFollowTarget(Object* targetTransform, bool IsInterpolateCameraPosition) override {
        Object* const previous = FollowTarget.Get();
        transparencyHandler.ClearMaterials();
        FollowTarget = targetTransform;
        currentBehaviour->SetNewTarget(targetTransform);
        if (IsInterpolateCameraPosition) currentBehaviour->StartInterpolation(1);
        return previous;
    }
    void SetFollowTargetBounds(Vec3 center, Vec3 bounds) override { currentBehaviour->SetTargetBounds(center, bounds); }
    Object* GetFollowTarget() const override { return FollowTarget.Get(); }

    // Moves

    /// What moves with the physics is followed there, so that both are drawn on the same way between two steps.
    Routine FollowSteps() {
        for (;;) {
            co_await NextStep();
            if (currentBehaviour && currentBehaviour->GetLoop() == UpdateLoop::PhysicsStep) CameraMove(Time::Step);
        }
    }
    void OnAfterFrame() override {
        input.Collect(GetTime().Delta());
        if (!currentBehaviour || currentBehaviour->GetLoop() != UpdateLoop::AfterFrame) return;
        const bool cuts = std::exchange(isCutDue, false);
        if (GetTime().Delta() > 0) {
            CameraMove(Min(GetTime().SmoothDelta(), LongestStep));
        } else if (currentBehaviour->HasCuts()) {  // someone talks while the game waits
            CameraMove(Min(GetTime().UnscaledDelta(), LongestStep));
        } else if (cuts) {
            CameraMove(0);
        }
    }

    void CameraMove(float deltaTime) {
        Object* const target = FollowTarget.Get();
        if (!target || !gameCamera->Owner().IsActiveInHierarchy()) return;
        currentPosture =
            currentBehaviour->ProceedCameraPosture(*target, currentPosture, TakeLook(deltaTime), deltaTime);
        const Vec3 place = target->Pose().Seen().origin;
        Show(glide.Proceed({currentPosture, FieldOfView(deltaTime)}, place, deltaTime), deltaTime);
        const std::optional<Vec3> pivot = currentBehaviour->GetPivot();
        transparencyHandler.Process(transparancyProcessInfo,
                                    DistanceToBody(gameCamera->Pose().Position(), place, pivot));
        // On its way from one mode to the other, the first often stands before the second.
        gameCamera->SetSubject(glide.IsOver() ? pivot : std::nullopt, transparencyHandler.Alpha());
    }
    float FieldOfView(float deltaTime) {
        return 60 * (cameraFovController ? cameraFovController->GetFOV(cameraTargetSpeed, deltaTime) : 1);
    }
    void Show(const CameraPicture& picture, float deltaTime) {
        // On its way from mode to mode it may come to a wall.
        const float share = cameraDummy->FreeShare(currentPosture.position, picture.posture.position, NearPlane * 2);
        const Vec3 place = Vontra::Lerp(currentPosture.position, picture.posture.position, share);
        const EffectHandler::Parameters effect = effectHandler.GetCameraParameters(deltaTime);
        gameCamera->SetFieldOfView(picture.fieldOfView * effect.fieldOfView / 60);
        gameCamera->Pose().SetPose(cameraBoundsManager->BorderPosition(place).value_or(place),
                                   picture.posture.rotation * effect.rotation);
        const Vec3 lowerEdge = gameCamera->GetView().ViewportToWorld({0.5f, 0, NearPlane});
        waterManager->ToggleUnderwaterEffect(waterManager->IsInWater(lowerEdge));
    }

    void OnStep() override {
        if (!currentBehaviour) return;
        for (IMapCompass& each : compasses) each.SetMapRotation(GetGameCameraRotation().EulerAngles().y);
        if (FollowTarget) {
            const Vec3 place = FollowTarget->Pose().Position();
            cameraTargetSpeed = Distance(place, std::exchange(cameraTargetLastPos, place));
        }
        RefreshFocus();
        if (HasAimAssist()) {
            aimAssistController.ProcessCameraFocus(GetCameraFocus(0), currentPosture);
        } else {
            aimAssistController.BreakLocking();
        }
    }

    // What the player sees

    void SetCameraState(bool state) override {
        gameCamera->Owner().SetActive(state);
        if (state) soundManager->SetDefaultAudioListener(FindComponent<AudioListener>(gameCamera->Owner()));
    }
    void SetCrosshairPosition(Vec2 normalizedPosition) override {
        crosshairPosition = {Clamp01(normalizedPosition.x), Clamp01(normalizedPosition.y)};
    }

    // Looks

    void StartCameraEffect(CameraEffect effectType) override {
        effectHandler.StartCameraEffect(effectType, GetWorld().GetRandom());
    }
    void StopCameraEffect() override { effectHandler.StopCameraEffect(); }
    void SetTransparencyAffectedMaterials(std::vector<Material> materials) override {
        transparencyHandler.SetMaterials(std::move(materials));
    }
    void SetClearFlags(ClearFlags flags) override { gameCamera->SetClear(flags); }
    void SetBackgroundColor(Color color) override { gameCamera->SetBackground(color); }
};

}  // namespace Vontra::Zan::Mission::Camera
