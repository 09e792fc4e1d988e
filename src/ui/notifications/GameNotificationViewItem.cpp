#include "ui/notifications/GameNotificationViewItem.h"

#include "engine/input/Pointer.h"
#include "engine/objects/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "ui/notifications/GameNotificationsSubView.h"

namespace Vontra::Zan::Global::GameNotifications {

void GameNotificationViewItem::Init(GameNotificationsSubView& view, ScrollRect* newParentScrollRect) {
    controlledView = &view;
    parentScrollRect = newParentScrollRect;
}

void GameNotificationViewItem::SetContent(const ViewParametrs& content, bool canSwipe) {
    icon->Owner().SetActive(!content.Icon.empty());
    icon->SetDrawing(content.Icon);
    content.IconColor.a > 0 ? icon->SetColor(content.IconColor) : icon->ResetColor();
    description->SetText(content.Text);
    button->Owner().SetActive(content.HasButton);
    button->SetText(content.ButtonText);
    dismiss->SetActive(content.CanSwipeRemove && !content.HasButton);
    isCanBeRemovedByPlayer = canSwipe;
}

void GameNotificationViewItem::Reset() {
    if (std::exchange(isDragged, false)) GetRect().SetAnchoredPosition(posWhenStartDrag);
}

void GameNotificationViewItem::OnClick(Pointer& pointer) {
    const bool isTap = !pointer.dragging && GetTime().UnscaledNow() - pointer.pressTime < HoldTimeForClick;
    if (isTap) controlledView->NotificationItemClick(*this, isCanBeRemovedByPlayer);
}
void GameNotificationViewItem::ButtonClick() { controlledView->NotificationButtonClick(*this); }
void GameNotificationViewItem::DismissClick() { controlledView->NotificationDismissed(*this); }

void GameNotificationViewItem::OnDragPossible(Pointer& pointer) {
    if (parentScrollRect) parentScrollRect->OnDragPossible(pointer);
}
void GameNotificationViewItem::OnDragBegun(Pointer& pointer) {
    isDragged = true;
    posWhenStartDrag = GetRect().AnchoredPosition();
    if (parentScrollRect) parentScrollRect->OnDragBegun(pointer);
}
void GameNotificationViewItem::OnDrag(Pointer& pointer) {
    if (isDragged && isCanBeRemovedByPlayer) {
        const float way = (pointer.position.x - pointer.pressPosition.x) / GetRect().GetCanvas()->ScaleFactor();
        GetRect().SetAnchoredPosition(posWhenStartDrag + Vec2(way, 0));
    }
    if (parentScrollRect) parentScrollRect->OnDrag(pointer);
}
void GameNotificationViewItem::OnDragEnded(Pointer& pointer) {
    Reset();
    if (parentScrollRect) parentScrollRect->OnDragEnded(pointer);
    const float way = pointer.position.x - pointer.pressPosition.x;
    if (isCanBeRemovedByPlayer && std::fabs(way) >= DeltaForSwipe) controlledView->NotificationSwipe(*this, way > 0);
}

}  // namespace Vontra::Zan::Global::GameNotifications
