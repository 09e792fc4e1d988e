#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Map {

/// How much of the map is seen and how far from its middle, by what fingers do and by its own movements. Times are
/// unscaled seconds, lengths metres.
class MapLens {
public:
    static constexpr float MinRangeWithZoom = 450, MaxRangeWithZoom = 1500;
    static constexpr float CentrizePeriod = 1, ScrollIntertiaPeriod = 1.5f, FocusPeriod = 0.25f;

    /// What a canvas allows.
    struct Limits {
        float range = 100;  ///< without zoom
        bool canScroll = false, canZoom = false, startsFarAway = false;
    };

    /// A canvas has got the focus. One that had it last finds the map as it was.
    void Focus(const Limits& newLimits, bool isAnother, double now);

    float Range() const { return limits.range + zoom; }
    const Vec3& Scroll() const { return scroll; }
    float PossibleZoom(float change) const;

    // What the hands do, until they do something else.
    void SetHorizontalScroll(float metresAFrame);
    void SetVerticalScroll(float metresAFrame);
    void SetZoom(float metresAFrame) { zoomInput = metresAFrame; }
    void SetPressed(bool value) { isPressed = value; }

    // Each frame:
    void ApplyZoom();
    /// `center` is what the map shows without scrolling. Away from the map's middle it goes only as long as half of the
    /// view stays on the map.
    void ApplyScroll(Vec3 center, Vec3 mapCenter, float mapSize, double now);
    void Centrize(Vec3 center, double now);
    void ComeNearer(double now);

    /// Ends the way nearer at once.
    void ArriveAtOnce();
    void StartCentring(Vec3 target, double now) { centringTarget = target, centringStart = now; }
    void StopCentring() { centringStart = Never; }

    float Zoom() const { return zoom; }
    void Restore(float oldZoom, Vec3 oldScroll) { zoom = oldZoom, scroll = oldScroll; }

private:
    static constexpr double Never = -1;

    float MinZoom() const { return MinRangeWithZoom - limits.range; }
    float MaxZoom() const { return MaxRangeWithZoom - limits.range; }
    Vec2 NextStep(double now);

    Limits limits;
    float zoom = 0;
    Vec3 scroll;

    Vec2 scrollInput, lastScroll;  // m a frame
    float zoomInput = 0;           // m a frame
    bool isPressed = false, lastWasZoom = false;
    double inertiaStart = Never, focusStart = Never, centringStart = Never;
    Vec3 centringTarget;
};

}  // namespace Vontra::Zan::Mission::Map
