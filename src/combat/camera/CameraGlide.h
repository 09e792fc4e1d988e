#pragma once

#include "combat/camera/CameraPosture.h"

namespace Vontra::Zan::Mission::Camera {

/// What the camera shows.
struct CameraPicture {
    CameraPosture posture;
    float fieldOfView = 60;  ///< degrees
};

/// Makes one movement of the leap from one mode to the next.
class CameraGlide {
public:
    /// The next picture comes from another mode. What it follows may be another thing, too.
    void Start() { movesToMeasure = shown ? 2 : 0; }
    void Stop() { time = Duration, movesToMeasure = 0; }
    bool IsOver() const { return time >= Duration && movesToMeasure == 0; }
    /// The picture on the way to the wanted one. `target` is the place of what the camera follows.
    CameraPicture Proceed(const CameraPicture& wanted, Vec3 target, float deltaTime);

private:
    static constexpr float Duration = 0.4f;  // s

    int movesToMeasure = 0;  // the first one often isn't what the mode will do from then on
    bool shown = false;      // a picture
    CameraPicture last;
    Vec3 lastTarget;

    // What is left of the leap is this, less what the time has taken away.
    Vec3 offset;
    Quat turn;
    float widening = 0;
    float time = Duration;  // s
};

}  // namespace Vontra::Zan::Mission::Camera
