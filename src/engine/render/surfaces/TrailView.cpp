/*
 * Remembers where the object was and draws tapering rods between those places up to where it is
 * now. Refresh asks for the next refresh itself, so the trail goes on fading while the object
 * stands still.
 */
#include "engine/render/surfaces/TrailView.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/render/Stage.h"
#include "engine/render/surfaces/Rod.h"

namespace engine {

Bounds TrailView::WorldBounds() const {
    // The object's own place belongs to the box, because the newest piece reaches up to it.
    Bounds bounds{Pose().Position(), {}};
    for (const Point& point : points) bounds = bounds.Including({point.place, {}});
    return bounds;
}

void TrailView::Show(Stage& stage) { pieces.emplace(stage).shape = Part::Shape::Box; }

void TrailView::Hide() {
    pieces.reset();
    // Otherwise the trail would run from the old place to the new one when it is shown again.
    Clear();
}

void TrailView::Refresh() {
    RefreshLater();
    TakeLookChange();
    const double now = GetTime().Now();
    const Vec3 here = SeenPlace().origin;
    std::erase_if(points, [&](const Point& point) { return now - point.time > seconds; });
    // Between two such points the newest piece simply grows with the object, up to pieceLength.
    if (points.empty() || Distance(points.back().place, here) >= pieceLength) points.push_back({here, now});

    pieces->layer = Owner().Layer();
    pieces->parts.clear();
    const Color tint = ColorProperty("_Color");
    // From 0 for new to 1 for gone: with 0.5 seconds, a point 0.2 s old has 0.4, and a width of
    // 0.15 is down to 0.09.
    const auto age = [&](const Point& point) { return Clamp01(static_cast<float>(now - point.time) / seconds); };
    for (size_t i = 0; i < points.size(); ++i) {
        const Point next = i + 1 < points.size() ? points[i + 1] : Point{here, now};
        // A point just added lies at the object itself, and a rod without length has no direction.
        if (Distance(points[i].place, next.place) < 1e-3f) continue;
        const Color own = color.Evaluate(age(next));
        // The newer end comes first because it is the wider one, and MakeRod narrows from its
        // first end.
        pieces->parts.push_back(MakeRod({next.place, width * (1 - age(next))},
                                        {points[i].place, width * (1 - age(points[i]))}, own * tint, glow));
    }
}

}  // namespace engine
