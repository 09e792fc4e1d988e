#include "services/selectingscroll/SelectingScroll.h"

#include <algorithm>
#include <utility>

#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Common::SelectingScroll {

void SelectingScroll::SetItems(const std::vector<IScrollSelectable*>& newItems) {
    items.insert(items.end(), newItems.begin(), newItems.end());
    currentItem = items.empty() ? Ref<IScrollSelectable>() : items.front();
    needScrollAllItems = !items.empty();
}

void SelectingScroll::ClearItems() {
    items.clear();
    currentItem = {};
    needScrollAllItems = false;
    itemsPlace->Pose().SetLocalPosition({});
    targetPosition = Position();
}

void SelectingScroll::SetSelectedItem(IScrollSelectable& item) {
    Choose(item, false);
    AimAtCurrent();
}

void SelectingScroll::Choose(IScrollSelectable& item, bool callOnClick) {
    if (currentItem) currentItem->SetSelected(false, false);
    currentItem = &item;
    item.SetSelected(true, callOnClick);
}

void SelectingScroll::OnDragBegun(Pointer& pointer) {
    isDragging = true;
    grip = Position() - PlaceOf(pointer);
}

void SelectingScroll::OnDrag(Pointer& pointer) {
    MoveTo(grip + PlaceOf(pointer));
    if (items.empty()) return;
    IScrollSelectable& nearest = NearestToCenter();
    if (&nearest != currentItem.Get()) Choose(nearest, true);
}

void SelectingScroll::OnDragEnded(Pointer&) {
    isDragging = false;
    AimAtCurrent();
}

void SelectingScroll::OnFrame() {
    if (std::exchange(needScrollAllItems, false)) {
        MoveTo(Position() + WayToCenter(*items.back()));
        AimAtCurrent();
    }
    if (isDragging) return;
    MoveTo(SmoothDamp(Position(), targetPosition, smoothDampVelocity, smoothTime, GetTime().UnscaledDelta()));
}

IScrollSelectable& SelectingScroll::NearestToCenter() const {
    const auto distance = [this](const Ref<IScrollSelectable>& item) {
        return Distance(item->GetTransform().Pose().Position(), centerPlace->Pose().Position());
    };
    // From the last one: of two that are equally near, it counts.
    return **std::min_element(items.rbegin(), items.rend(),
                              [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
}

void SelectingScroll::AimAtCurrent() {
    if (currentItem) targetPosition = Position() + WayToCenter(*currentItem);
}

float SelectingScroll::WayToCenter(IScrollSelectable& item) const {
    const auto place = [this](const RectTransform& rect) {
        const Vec3 local = Pose().PointToLocal(rect.Pose().Position());
        return Along(Axis(direction), {local.x, local.y});
    };
    return place(*centerPlace) - place(item.GetTransform());
}

float SelectingScroll::PlaceOf(const Pointer& pointer) const {
    return Along(Axis(direction), GetRect().PointFromScreen(pointer.position));
}

float SelectingScroll::Position() const { return Along(Axis(direction), itemsPlace->AnchoredPosition()); }

void SelectingScroll::MoveTo(float position) {
    Vec2 place = itemsPlace->AnchoredPosition();
    Along(Axis(direction), place) = position;
    itemsPlace->SetAnchoredPosition(place);
}

}  // namespace Vontra::Zan::Common::SelectingScroll
