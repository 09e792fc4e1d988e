#pragma once

#include <memory>
#include <optional>

#include "engine/math/Color.h"
#include "engine/render/Roster.h"
#include "engine/render/camera/View.h"

namespace engine {

class Stage;
class Texture;

/// Films the stage. Cameras draw over one another in their order.
class StageCamera : public Member<StageCamera> {
public:
    enum class Ground {
        Sky,
        Color,
        Earlier,  ///< what cameras before it have drawn; only depth is forgotten
    };

    explicit StageCamera(Stage& stage);

    View view;              ///< its size is set by what it draws into
    unsigned layers = ~0u;  ///< a bit for each layer that it sees
    bool plain = false;     ///< without shadows and haze
    // See SightLine.
    std::optional<Vec3> subject;  ///< nothing may cover it
    float subjectShare = 1;       ///< of it that shows
    unsigned hollowLayers = 0;    ///< a bit for each layer whose things fade when it comes into them
    unsigned slimLayers = 0;      ///< the same for things that it looks past

    Ground ground = Ground::Sky;
    Color color;                            ///< of the ground
    std::shared_ptr<const Texture> target;  ///< null: the window
    float order = 0;
    bool active = true;
    bool isLazy = false;  ///< while pictures come fast, it films for every other one

    /// Whether it leaves out this picture, at that time of the stage.
    bool Rests(double now);

private:
    std::shared_ptr<const Texture> lastTarget;
    double lastPicture = 0;  // s
};

}  // namespace engine
