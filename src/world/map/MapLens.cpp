#include "world/map/MapLens.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Map {

void MapLens::Focus(const Limits& newLimits, bool isAnother, double now) {
    limits = newLimits;
    if (isAnother) {
        focusStart = limits.startsFarAway ? now : Never;
        zoom = 0;
        scroll = {};
    }
    lastScroll = {};
    ComeNearer(now);
    ApplyZoom();
}

float MapLens::PossibleZoom(float change) const { return Clamp(zoom + change, MinZoom(), MaxZoom()) - zoom; }

void MapLens::SetHorizontalScroll(float metresAFrame) {
    scrollInput.x = metresAFrame;
    if (metresAFrame > 0) StopCentring();
}

void MapLens::SetVerticalScroll(float metresAFrame) {
    scrollInput.y = metresAFrame;
    if (metresAFrame > 0) StopCentring();
}

void MapLens::ApplyZoom() {
    if (limits.canZoom) zoom += PossibleZoom(zoomInput);
}

/// The way of the finger; when that has let go, the map glides on for a moment.
Vec2 MapLens::NextStep(double now) {
    if (isPressed) {
        inertiaStart = Never;
        lastWasZoom = zoomInput != 0;
        return lastScroll = scrollInput;
    }
    if (lastWasZoom) lastScroll = {};
    if (inertiaStart == Never) inertiaStart = now;
    const float share = Clamp01(static_cast<float>(now - inertiaStart) / ScrollIntertiaPeriod);
    return lastScroll = lastScroll * (1 - share);
}

void MapLens::ApplyScroll(Vec3 center, Vec3 mapCenter, float mapSize, double now) {
    if (!limits.canScroll) return;
    const Vec2 step = NextStep(now);
    const Vec3 next = scroll + Vec3(step.x, 0, step.y);
    const float before = (center + scroll - mapCenter).Flat().Length();
    const float distance = (center + next - mapCenter).Flat().Length();
    if (distance < before || distance + Range() * 0.5f < mapSize / 2) scroll = next;
}

void MapLens::Centrize(Vec3 center, double now) {
    if (centringStart == Never) return;
    const float share = Clamp01(static_cast<float>(now - centringStart) / CentrizePeriod);
    scroll = Lerp(scroll, (centringTarget - center).Flat(), share);
    if (share == 1) StopCentring();
}

void MapLens::ComeNearer(double now) {
    if (focusStart == Never) return;
    const float share = Clamp01(static_cast<float>(now - focusStart) / FocusPeriod);
    zoom = Lerp(MaxZoom(), limits.range, share);
    if (share == 1) focusStart = Never;
}

void MapLens::ArriveAtOnce() {
    if (focusStart == Never) return;
    focusStart = Never;
    zoom = limits.range;
    ApplyZoom();
}

}  // namespace Vontra::Zan::Mission::Map
