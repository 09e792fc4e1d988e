#include "ui/hud/TargetMarks.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Scalar.h"
#include "engine/ui/Canvas.h"

namespace Vontra::Zan::Mission::Hud {

void TargetMarks::Add(TargetMarkContainer& container) {
    auto* const object = poolManager->GetFromPool<TargetMarkObject>(container.Info().targetMarkObjectPrefab, Owner());
    object->Owner().SetActive(false);
    marks.push_back({&container, object});
}

void TargetMarks::Remove(const TargetMarkContainer& container) {
    const auto found = std::ranges::find(marks, &container, &Mark::container);
    if (found == marks.end()) return;
    poolManager->ReturnToPool(found->object.Get());
    marks.erase(found);
}

TargetMarkObject* TargetMarks::GetObject(const TargetMarkContainer& container) const {
    const auto found = std::ranges::find(marks, &container, &Mark::container);
    return found == marks.end() ? nullptr : found->object.Get();
}

void TargetMarks::SetDefault(Vec3 screenPoint, int distance) {
    defaultMark->SetActive(true);
    Place(*defaultMark, screenPoint);
    defaultDistance->SetText(std::to_string(distance) + " M");
}

void TargetMarks::OnAfterFrame() {
    std::ranges::stable_sort(marks, {}, [](const Mark& each) { return each.container->DistanceToPlayer; });
    taken.clear();
    if (defaultMark->IsActive()) {
        TakeRoom(FindComponent<RectTransform>(*defaultMark));
        TakeRoom(FindComponent<RectTransform>(defaultDistance->Owner()));
    }
    for (size_t i = 0; i < marks.size(); ++i) {
        Show(marks[i], i <= static_cast<size_t>(maximumNumberOfMarks) && marks[i].container->ScreenPosUpdated);
    }
}

void TargetMarks::Show(const Mark& mark, bool isVisible) {
    const TargetMarkContainer& container = *mark.container;
    TargetMarkObject& object = *mark.object;
    if (!isVisible) return object.Owner().SetActive(false);
    const auto distance = static_cast<float>(container.DistanceToPlayer);
    const bool fades = object.NeedDynamicChangeAlpha() && cameraManager->IsInCameraFrustrum(container.WorldPosition);
    const float range = targetMarkStopFadeDistance - targetMarkStartFadeDIstance;
    object.SetAlpha(fades ? Lerp(targetMarkMinAlpha, 1, Clamp01((distance - targetMarkStartFadeDIstance) / range)) : 1);
    // What stands above somebody leaves him free to be aimed at.
    auto& rect = *FindComponent<RectTransform>(object.Owner());
    rect.SetPivot({0.5f, container.Offset.y > 0 ? 0 : 0.5f});
    Place(object.Owner(), container.ScreenPosition);
    const bool isBeyondEdge = container.ScreenPosition.z <= 0;
    object.Owner().SetActive(!isBeyondEdge || TakeRoom(&rect));
    constexpr float TextWidth = 72;  // canvas units, from the middle of the sign
    const float room = FindComponent<RectTransform>(Owner())->Size().x / 2 - rect.AnchoredPosition().x;
    object.TurnDistanceText(room < TextWidth);
    object.SetDistanceText(container.DistanceToPlayer);
    const bool isFar = distance > targetMarkDistanceDisplayDistance || container.AlwaysShowDistance;
    object.SetDistanceTextActive(isFar && object.Owner().IsActive() && TakeRoom(object.DistancePlace()));
}

bool TargetMarks::TakeRoom(const RectTransform* widget) {
    if (!widget) return false;
    const auto corners = widget->WorldCorners();
    const Vec3 size = corners[2] - corners[0];
    const Rect place{corners[0].x, corners[0].y, size.x, size.y};
    const auto covers = [&](const Rect& other) {
        const Vec2 way = place.Center() - other.Center();
        return std::fabs(way.x) < (place.width + other.width) / 2 &&
               std::fabs(way.y) < (place.height + other.height) / 2;
    };
    if (std::ranges::any_of(taken, covers)) return false;
    taken.push_back(place);
    return true;
}

void TargetMarks::Place(Object& object, Vec3 screenPoint) const {
    const Canvas& canvas = *FindComponent<RectTransform>(Owner())->GetCanvas();
    object.Pose().SetPosition(canvas.ScreenToWorld({screenPoint.x, screenPoint.y}));
    auto& rect = *FindComponent<RectTransform>(object);
    const Vec2 place = rect.AnchoredPosition(), size = FindComponent<RectTransform>(Owner())->Size();
    const float lowest = Lerp(lowestAtLeft, lowestAtRight, place.x / size.x + 0.5f) - size.y / 2;
    if (place.y < lowest) rect.SetAnchoredPosition({place.x, lowest});
    KeepOff(*buttons, rect);
    if (const RectTransform* const skips = tutorialOverlay->GetGameTutorialSkips()) KeepOff(*skips, rect);
}

/// Below them there is room for it.
void TargetMarks::KeepOff(const RectTransform& buttons, RectTransform& mark) const {
    // Canvas units, from the middle of a sign to the end of what is said about it, and a button's key between them.
    constexpr float Reach = 50;
    const Vec2 middle = FindComponent<RectTransform>(Owner())->Local().Center(), place = mark.AnchoredPosition();
    const auto corners = buttons.WorldCorners();
    const auto here = [&](Vec3 corner) {
        const Vec3 local = Pose().PointToLocal(corner);
        return Vec2(local.x, local.y) - middle;
    };
    const Vec2 low = here(corners[0]) - Vec2(Reach, Reach), high = here(corners[2]) + Vec2(Reach, Reach);
    const bool isCovered = place.x > low.x && place.x < high.x && place.y > low.y && place.y < high.y;
    if (isCovered) mark.SetAnchoredPosition({place.x, low.y});
}

}  // namespace Vontra::Zan::Mission::Hud
