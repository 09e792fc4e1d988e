/*
 * Switches a shop between its two cut scenes, finds named places below its root, and turns one of
 * them by the player's input. SetCutSceneState has to come before CameraPlace, which reads the cut
 * scene chosen there. SetInput feeds a speed that OnFrame applies and lets fade, before it winds
 * back to the rotation stored at the start.
 */
#include "market/preview/MarketCutSceneController.h"

#include "engine/cutscene/CutscenePlayer.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/render/sky/SkyView.h"

namespace Vontra::Zan::Global::Market {

DEFINE_COMPONENT(MarketCutSceneController)

namespace {

constexpr float HoldTime = 3;       // s
constexpr float RotateSpeed = 500;  // degrees/s
constexpr float HoldAngle = 0.1f;   // degrees/frame

}  // namespace

// Depth first, without comparing the root itself; of several with that name the first one met
// counts.
Object* MarketCutSceneController::FindPlace(const Object& below, std::string_view name) {
    for (Object* const child : below.Children()) {
        if (child->Name() == name) return child;
        if (Object* const found = FindPlace(*child, name)) return found;
    }
    return nullptr;
}

void MarketCutSceneController::OnStarted() {
    rotatedPlace = FindPlace(Owner(), "RotatedPlace");
    if (rotatedPlace) rest = rotatedPlace->Pose().LocalRotation();
}

void MarketCutSceneController::SetCutSceneState(bool isIdle) {
    cutScene = isIdle ? idleCutScene : presentCutScene;
    const Ref<Object>& other = isIdle ? presentCutScene : idleCutScene;
    other->SetActive(false);
    cutScene->SetActive(true);
    CutscenePlayer& player = *FindComponent<CutscenePlayer>(*cutScene);
    // A repeated call with the same state lets a running scene go on.
    if (!player.IsPlaying()) player.Play();
}

void MarketCutSceneController::SetMannequinControl(ShopMannequin& mannequin) const {
    Object* const place = FindPlace(Owner(), "MannequinPlace");
    mannequin.Owner().SetActive(place);
    if (!place) return;
    mannequin.SetAnimatorObject(*place);
    mannequin.Pose().SetLocal({}, {}, Vec3::One());
}

void MarketCutSceneController::ShowLight() const {
    // Inactive skies are skipped, or this would switch them on too.
    ForEachComponent<SkyView>(Owner(), Inactive::Skipped, [](SkyView& sky) {
        sky.Owner().SetActive(false);
        sky.Owner().SetActive(true);
    });
}

void MarketCutSceneController::SetInput(float x) {
    holdTimer = HoldTime;
    // From rest, x = 1 in a frame of 0.02 s gives 500 * 0.02 = 10 degrees; OnFrame turns by that
    // and leaves 9.8.
    angle += (x * RotateSpeed - angle) * Clamp01(GetTime().UnscaledDelta());
}

void MarketCutSceneController::OnFrame() {
    if (!rotatedPlace) return;
    const float delta = GetTime().UnscaledDelta(), share = Clamp01(delta);
    Transform& pose = rotatedPlace->Pose();
    // The hold runs down only while the turning has all but faded.
    if (std::abs(angle) < HoldAngle) holdTimer -= delta;
    if (holdTimer <= 0) return pose.SetLocalRotation(Slerp(pose.LocalRotation(), rest, share));
    pose.SetLocalRotation(pose.LocalRotation() * Quat::Euler(0, angle, 0));
    angle -= angle * share;
}

}  // namespace Vontra::Zan::Global::Market
