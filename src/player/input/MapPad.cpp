#include "player/input/MapPad.h"

#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Common::Input {

void MapPad::OnPressed(Pointer& pointer) {
    StopZooming();
    fingers.push_back(&pointer);
    inputManager->RaiseLogicalInputEvent(pressInputType, true);
}

void MapPad::OnReleased(Pointer& pointer) {
    std::erase(fingers, &pointer);
    if (fingers.size() <= 1) {
        firstPinched = secondPinched = {};
        inputManager->RaiseInputEvent(pinchInputType, 0);
    }
    if (!fingers.empty()) return;
    dragged = {};
    inputManager->RaiseLogicalInputEvent(pressInputType, false);
    RaiseScroll(0, 0);
}

void MapPad::ResetToDefaultState() {
    fingers.clear();
    dragged = firstPinched = secondPinched = {};
    StopZooming();
    inputManager->RaiseInputEvent(pinchInputType, 0);
    inputManager->RaiseLogicalInputEvent(pressInputType, false);
    RaiseScroll(0, 0);
}

void MapPad::OnFrame() {
    if (fingers.size() == 1) return Drag();
    if (fingers.size() > 1) return Pinch();
    if (wantedRange > 0) GoOnZooming();
}

Vec3 MapPad::PlaceOf(const Pointer& pointer) const {
    return mapManager->ScreenPointToMapWorldPoint(pointer.position, pointer.pressCamera.Get());
}

void MapPad::RaiseScroll(float x, float z) {
    inputManager->RaiseInputEvent(horizontalInputType, x);
    inputManager->RaiseInputEvent(verticalInputType, z);
}

void MapPad::RaiseZoom(float change, Vec3 around) {
    inputManager->RaiseInputEvent(pinchInputType, change);
    const Vec3 aside = mapManager->GetCameraPosition() - around;
    const float share = mapManager->GetPossiblyZoom(change) / mapManager->GetOrthoSize();
    RaiseScroll(aside.x * share, aside.z * share);
}

void MapPad::Drag() {
    const Vec3 place = PlaceOf(*fingers[0]);
    if (!dragged) dragged = place;
    RaiseScroll(dragged->x - place.x, dragged->z - place.z);
}

void MapPad::Pinch() {
    dragged = {};
    const Vec3 first = PlaceOf(*fingers.front()), second = PlaceOf(*fingers.back());
    if (!firstPinched) firstPinched = first;
    if (!secondPinched) secondPinched = second;
    RaiseZoom(Distance(*firstPinched, *secondPinched) - Distance(first, second), (first + second) / 2);
}

void MapPad::OnWheel(float notches) { Zoom(notches, GetWorld().Get<engine::Input>().Mouse().position); }

void MapPad::ZoomToMiddle(float notches) {
    const RectTransform& rect = *FindComponent<RectTransform>(Owner());
    const auto corners = rect.WorldCorners();
    Zoom(notches, rect.GetCanvas()->WorldToScreen((corners[0] + corners[2]) / 2));
}

void MapPad::Zoom(float notches, Vec2 pixels) {
    constexpr float RangeANotch = 0.8f;  // of the range before
    if (!fingers.empty()) return;
    const float from = wantedRange > 0 ? wantedRange : mapManager->GetOrthoSize();
    wantedRange = from * std::pow(RangeANotch, notches);
    wheelPlace = pixels;
    inputManager->RaiseLogicalInputEvent(pressInputType, true);
}

void MapPad::GoOnZooming() {
    constexpr float Quickness = 14, NearEnough = 0.5f;  // 1/s, m
    const float way = wantedRange - mapManager->GetOrthoSize();
    if (std::fabs(way) < NearEnough || mapManager->GetPossiblyZoom(way) == 0) return StopZooming();
    const float step = way * Clamp01(Quickness * GetTime().UnscaledDelta());
    RaiseZoom(step, mapManager->ScreenPointToMapWorldPoint(wheelPlace, nullptr));
}

void MapPad::StopZooming() {
    if (wantedRange <= 0) return;
    wantedRange = 0;
    inputManager->RaiseInputEvent(pinchInputType, 0);
    RaiseScroll(0, 0);
    inputManager->RaiseLogicalInputEvent(pressInputType, false);
}

}  // namespace Vontra::Zan::Common::Input
