#pragma once

#include <optional>

#include "engine/data/Enum.h"
#include "engine/math/Gradient.h"
#include "engine/render/StagePart.h"
#include "engine/render/particles/PartCloud.h"
#include "engine/render/surfaces/Surface.h"

namespace engine {

ENUM(LineForm, Round, Flat)  // a rope, or a band that lies on the ground

/// A line through some points. "_Progress" of its material shows that share of it; without it all of it shows.
class LineView final : public Visual {
    DECLARE_COMPONENT()

    std::vector<Vec3> FIELD(points);
    LineForm FIELD(form);
    bool FIELD(inWorld, true);  ///< else its points move with the object
    float FIELD(startWidth, 0.1f, "m");
    float FIELD(endWidth, 0.1f, "m");
    Gradient FIELD(color, Gradient(Color()));
    float FIELD(glow, 0, "of its colour", {0, 4});
    int FIELD(sortingOrder);  ///< of a flat one: later ones are drawn over earlier ones

public:
    void SetPoints(std::vector<Vec3> value);
    const std::vector<Vec3>& Points() const { return points; }
    void SetWidth(float start, float end);
    void SetColor(Gradient value);

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override;
    void BuildRope(const std::vector<Vec3>& shown);
    void BuildBand(const std::vector<Vec3>& shown);
    std::vector<Vec3> ShownPoints();
    float WidthAt(size_t point, size_t count) const;

    std::optional<PartCloud> rope;
    std::optional<Surface> band;
};

}  // namespace engine
