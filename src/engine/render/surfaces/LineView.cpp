/*
 * Draws a line through points, as a rope of rods or as a band flat on the ground. Show makes one
 * of the two, Hide drops it, and Refresh first cuts the points down to the share that shows, then
 * rebuilds whichever exists. The setters store their value and ask for a refresh, so they build
 * nothing themselves.
 */
#include "engine/render/surfaces/LineView.h"

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"
#include "engine/render/surfaces/Rod.h"

namespace engine {

DEFINE_COMPONENT(LineView)

void LineView::SetPoints(std::vector<Vec3> value) {
    points = std::move(value);
    RefreshLater();
}

void LineView::SetWidth(float start, float end) {
    startWidth = start;
    endWidth = end;
    RefreshLater();
}

void LineView::SetColor(Gradient value) {
    color = std::move(value);
    RefreshLater();
}

Bounds LineView::WorldBounds() const {
    if (points.empty()) return {Pose().Position(), {}};
    const Matrix place = inWorld ? Matrix() : Pose().ToWorld();
    // Starts at the first point, so that the world's origin doesn't get into the box.
    Bounds bounds{place.Point(points[0]), {}};
    for (const Vec3 point : points) bounds = bounds.Including({place.Point(point), {}});
    return bounds;
}

void LineView::Show(Stage& stage) {
    // Refresh goes by which of the two exists, not by form, so another form takes effect at the
    // next Show.
    if (form == LineForm::Round) {
        rope.emplace(stage).shape = Part::Shape::Box;
    } else {
        band.emplace(stage);
    }
}

void LineView::Hide() {
    rope.reset();
    band.reset();
}

/// In the world, up to where "_Progress" ends.
std::vector<Vec3> LineView::ShownPoints() {
    const Matrix place = inWorld ? Matrix() : SeenPlace();
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
    const Material::Value* const progress = FindProperty("_Progress");
    float left = progress ? Clamp01(progress->number) * length : length;
    std::vector<Vec3> shown;
    for (size_t i = 0; i < points.size(); ++i) {
        const float piece = i == 0 ? 0 : Distance(points[i - 1], points[i]);
        // With points at x = 0, 2 and 6 and a progress of 0.5, 3 of 6 are left: the second point
        // takes 2, and the last piece of 4 is cut at 1/4, at x = 3. The small tolerance keeps
        // rounding from cutting off the last point of a full line.
        if (piece > left + 1e-4f) {
            if (left > 0) shown.push_back(place.Point(Lerp(points[i - 1], points[i], left / piece)));
            break;
        }
        left -= piece;
        shown.push_back(place.Point(points[i]));
    }
    return shown;
}

float LineView::WidthAt(size_t point, size_t count) const {
    // Goes by the number of the point, not by distance: from 0.1 to 0.3, the middle one of three
    // gets 0.2. Needs a count of at least 2, which both builders see to.
    return Lerp(startWidth, endWidth, static_cast<float>(point) / static_cast<float>(count - 1));
}

void LineView::Refresh() {
    TakeLookChange();
    const std::vector<Vec3> shown = ShownPoints();
    if (rope) BuildRope(shown);
    if (band) BuildBand(shown);
}

void LineView::BuildRope(const std::vector<Vec3>& shown) {
    const Color tint = ColorProperty("_Color");
    rope->layer = Owner().Layer();
    rope->parts.clear();
    for (size_t i = 1; i < shown.size(); ++i) {
        // A rod has a single colour, so it takes the one at its middle: 0.25 and 0.75 for three
        // points.
        const Color own = color.Evaluate((static_cast<float>(i) - 0.5f) / static_cast<float>(shown.size() - 1));
        rope->parts.push_back(MakeRod({shown[i - 1], WidthAt(i - 1, shown.size())},
                                      {shown[i], WidthAt(i, shown.size())}, own * tint, glow));
    }
}

void LineView::BuildBand(const std::vector<Vec3>& shown) {
    const Color tint = ColorProperty("_Color");
    band->layer = Owner().Layer();
    band->order = sortingOrder;
    band->Clear();
    // A single point, as is left at progress 0, draws nothing and would make the divisor of share
    // zero.
    for (size_t i = 0; i < shown.size() && shown.size() > 1; ++i) {
        // Corners are as wide as the straight pieces: the edge runs along half the turn.
        const Vec3 before = (shown[i] - shown[i == 0 ? 0 : i - 1]).Flat().Normalized();
        const Vec3 after = (shown[i + 1 == shown.size() ? i : i + 1] - shown[i]).Flat().Normalized();
        const Vec3 along = (before + after).Normalized();
        // A right-angled turn has a dot of 0.71 and widens the corner 1.41 times. The floor of 0.4
        // stops this at 2.5 times, or sharp turns would grow long spikes.
        const float stretch = 1 / Max(0.4f, Max(Dot(along, before), Dot(along, after)));
        const Vec3 side = Vec3(along.z, 0, -along.x) * (WidthAt(i, shown.size()) / 2 * stretch);
        const float share = static_cast<float>(i) / static_cast<float>(shown.size() - 1);
        const Color own = color.Evaluate(share);
        const Color mixed = own * tint;
        band->corners.push_back(Surface::At(shown[i] - side, {0, share}, mixed));
        band->corners.push_back(Surface::At(shown[i] + side, {1, share}, mixed));
        if (i == 0) continue;
        // Two corners a point: for i = 1 this is 2, and the triangles 0 2 1 and 1 2 3 join both
        // pairs.
        const uint32_t last = static_cast<uint32_t>(i * 2);
        for (const uint32_t corner : {last - 2, last, last - 1, last - 1, last, last + 1})
            band->triangles.push_back(corner);
    }
}

}  // namespace engine
