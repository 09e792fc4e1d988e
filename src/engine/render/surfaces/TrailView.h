#pragma once

#include <optional>

#include "engine/math/Gradient.h"
#include "engine/render/StagePart.h"
#include "engine/render/particles/PartCloud.h"

namespace engine {

/// What a moving object leaves behind itself for a moment.
class TrailView final : public Visual {
    COMPONENT()

    float FIELD(seconds, 0.5f, "s");  ///< that each piece is seen
    float FIELD(width, 0.15f, "m");   ///< at the object; it runs out to a point
    float FIELD(pieceLength, 0.2f, "m", {0.01, 100});
    Gradient FIELD(color, Gradient(Color()));  ///< from the object to the end
    float FIELD(glow, 1, "of its colour", {0, 4});

public:
    /// What was left behind so far is gone.
    void Clear() { points.clear(); }
    Bounds WorldBounds() const override;

private:
    struct Point {
        Vec3 place;
        double time;
    };

    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override;

    std::vector<Point> points;  // the oldest first
    std::optional<PartCloud> pieces;
};

}  // namespace engine
