#include "ui/notifications/GameNotificationsSubView.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "services/notifications/IGameNotificationsManager.h"

namespace Vontra::Zan::Global::GameNotifications {

namespace {

constexpr const char* SmallViewTextEnding = "...";

/// The text, or its beginning, so that it has no more letters than that.
std::string ClampSmallViewText(const std::string& text, int limit) {
    const auto isLetter = [](char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; };
    if (std::ranges::count_if(text, isLetter) <= limit) return text;
    size_t end = 0;
    for (int letters = limit - 3; end < text.size(); ++end) {
        if (isLetter(text[end]) && letters-- == 0) break;
    }
    return text.substr(0, end) + SmallViewTextEnding;
}

}  // namespace

void GameNotificationsSubView::PostResolved() { strip->Init(*this, nullptr); }

void GameNotificationsSubView::OnFocus() {
    if (isOpened) OnFocusLost();
    controller->OnFocus();
    ChangeMode(false);
    isOpened = true;
}
void GameNotificationsSubView::OnFocusLost() {
    controller->OnFocusLost();
    strip->Reset();
    isOpened = false;
}

/// A press beside the list closes it.
void GameNotificationsSubView::OnFrame() {
    if (!isOpened || !inBigMode) return;
    const Input& input = GetWorld().Get<Input>();
    if (!input.PrimaryWasPressed()) return;
    const RectTransform& rect = *FindComponent<RectTransform>(Owner());
    if (!rect.Contains(rect.GetCanvas()->ScreenToWorld(input.Primary().position))) ChangeMode(false);
}

void GameNotificationsSubView::ChangeMode(bool toBigMode) {
    inBigMode = toBigMode;
    bigPanel->Owner().SetActive(inBigMode);
    smallPanel->Owner().SetActive(!inBigMode && currentSmallViewIndex != NoItem);
}

void GameNotificationsSubView::AddViewItem(int, const ViewParametrs& viewParametrs) {
    auto* const item = poolManager->GetFromPool<GameNotificationViewItem>(row, *rows);
    item->Owner().SetSiblingIndex(static_cast<int>(viewItems.size()));
    item->Init(*this, bigPanel.Get());
    item->SetContent(viewParametrs, viewParametrs.CanSwipeRemove);
    viewItems.emplace_back(item);
}
void GameNotificationsSubView::RemoveViewItem(int index) {
    if (viewItems[index]) viewItems[index]->Reset();
    poolManager->ReturnToPool(viewItems[index].Get());
    viewItems.erase(viewItems.begin() + index);
}
void GameNotificationsSubView::UpdateViewItem(int index, const ViewParametrs& viewParametrs) {
    viewItems[index]->SetContent(viewParametrs, viewParametrs.CanSwipeRemove);
}

void GameNotificationsSubView::UpdateSmallView(bool isShowed, int index, const ViewParametrs& viewParametrs,
                                               bool prevAllowed, bool nextAllowed) {
    ViewParametrs content = viewParametrs;
    content.Text = ClampSmallViewText(content.Text, smallViewCharactersLimit);
    strip->SetContent(content, isShowed);
    previous->SetActive(prevAllowed);
    next->SetActive(nextAllowed);
    smallPanel->Owner().SetActive(index != NoItem && !inBigMode);
    currentSmallViewIndex = index;
}
void GameNotificationsSubView::AnimateSmalView() {
    if (!inBigMode) smallPanel->SetTrigger("Animate");
}
void GameNotificationsSubView::SetFocusFill(float value) {
    focusFill->Owner().SetActive(value > 0);
    focusFill->SetFillAmount(value);
}

int GameNotificationsSubView::IndexOf(const GameNotificationViewItem& item) const {
    if (&item == strip.Get()) return currentSmallViewIndex;
    const auto found = std::ranges::find(viewItems, &item, &Ref<GameNotificationViewItem>::Get);
    return found == viewItems.end() ? NoItem : static_cast<int>(found - viewItems.begin());
}
void GameNotificationsSubView::NotificationItemClick(const GameNotificationViewItem& item, bool isCanBeRemoved) {
    if (&item == strip.Get()) return ChangeMode(true);
    if (isCanBeRemoved) controller->RemoveNotification(IndexOf(item));
}
void GameNotificationsSubView::NotificationButtonClick(const GameNotificationViewItem& item) {
    const int index = IndexOf(item);
    if (index != NoItem) controller->NotificationButtonClicked(index);
}
void GameNotificationsSubView::NotificationSwipe(const GameNotificationViewItem& item, bool toRight) {
    if (&item == strip.Get()) return controller->ChangeNotificationClicked(!toRight);
    controller->RemoveNotification(IndexOf(item));
}
void GameNotificationsSubView::NotificationDismissed(const GameNotificationViewItem& item) {
    controller->RemoveNotification(IndexOf(item));
}

}  // namespace Vontra::Zan::Global::GameNotifications
