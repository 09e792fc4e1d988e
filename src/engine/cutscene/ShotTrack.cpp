#include <cmath>

#include "engine/cutscene/CutscenePlayer.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/render/camera/Camera.h"

namespace engine {

namespace {

/// What one camera films, from where, and how it moves meanwhile. Places are seen from the cutscene's player.
struct Shot : CutsceneClip {
    Vec3 FIELD(from, Vec3(), "m");
    Vec3 FIELD(way, Vec3(), "m");      ///< how far it gets until its end
    Vec3 FIELD(look, Vec3::Forward(), "m");  ///< what is in the middle of the picture
    Vec3 FIELD(lookWay, Vec3(), "m");
    float FIELD(lens, 40, "degrees", {1, 179});  ///< how much it sees from below to above
    float FIELD(zoom, 0, "degrees");             ///< less until its end
    float FIELD(gathers, 0, "share", {0, 1});    ///< of the shot, in which it gathers speed ...
    float FIELD(settles, 0, "share", {0, 1});    ///< ... and comes to rest
};

/// How much of its way a camera has covered that gathers speed evenly, goes on, and comes to rest evenly.
float WayCovered(const Shot& shot, float time) {
    const float both = Max(shot.gathers + shot.settles, 1);
    const float gathers = shot.gathers / both, settles = shot.settles / both;
    const float whole = 1 - gathers / 2 - settles / 2;
    if (time < gathers) return time * time / (2 * gathers) / whole;
    if (time <= 1 - settles) return (time - gathers / 2) / whole;
    return 1 - (1 - time) * (1 - time) / (2 * settles) / whole;
}

/// Moves and turns the camera at or below its target. The latest shot holds until the next one.
class ShotTrack final : public CutsceneTrack {
    RECORD()
    std::vector<Shot> FIELD(clips);

    Ref<Camera> camera;

    float End() const override { return EndOfAll(clips); }
    void OnPlay() override {
        camera = Target() ? FindComponentBelow<Camera>(*Target(), Inactive::Included) : nullptr;
    }
    void Advance(const CutsceneSpan& span) override {
        const Shot* const shot = LatestClip(clips, span.to);
        if (!shot || !camera) return;
        const float seconds = static_cast<float>(span.to) - shot->start;
        const float covered = WayCovered(*shot, Clamp01(seconds / Max(shot->length, 1e-6f)));
        const Matrix& stage = Player().Pose().ToWorld();
        const Vec3 from = stage.Point(shot->from + shot->way * covered);
        camera->Pose().SetRotation(Quat::Look(stage.Point(shot->look + shot->lookWay * covered) - from));
        camera->Pose().SetPosition(from);
        camera->SetFieldOfView(shot->lens - shot->zoom * covered);
    }
};

}  // namespace

}  // namespace engine
