#pragma once

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/Animator.h"
#include "services/panelmanager/IView.h"
#include "ui/notifications/GameNotificationViewItem.h"
#include "ui/notifications/IGameNotificationsSubView.h"
#include "ui/notifications/IGameNotificationsUIController.h"

namespace Vontra::Zan::Global::GameNotifications {

/// Lies on the view whose focus it shares. Its rectangle has room for the whole list.
class GameNotificationsSubView final : public Component,
                                       public virtual IGameNotificationsSubView,
                                       public IFocusHandler,
                                       public virtual IPostResolved {
    COMPONENT()
public:
    // What the player does with a notice:
    void NotificationItemClick(const GameNotificationViewItem& item, bool isCanBeRemoved);
    void NotificationButtonClick(const GameNotificationViewItem& item);
    void NotificationSwipe(const GameNotificationViewItem& item, bool toRight);
    void NotificationDismissed(const GameNotificationViewItem& item);

private:
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override;
    void OnFocus() override;
    void OnFocusLost() override;
    void OnFrame() override;

    void AddViewItem(int index, const ViewParametrs& viewParametrs) override;
    void RemoveViewItem(int index) override;
    void UpdateViewItem(int index, const ViewParametrs& viewParametrs) override;
    void UpdateSmallView(bool isShowed, int index, const ViewParametrs& viewParametrs, bool prevAllowed,
                         bool nextAllowed) override;
    void CloseBigMode() override { ChangeMode(false); }
    void AnimateSmalView() override;
    void SetFocusFill(float value) override;
    void SetEnable(bool enable) override { panels->SetActive(enable); }

    void ChangeMode(bool toBigMode);
    int IndexOf(const GameNotificationViewItem& item) const;

    void HANDLER(PreviousClicked)() { controller->ChangeNotificationClicked(false); }
    void HANDLER(NextClicked)() { controller->ChangeNotificationClicked(true); }

    Inject<IGameNotificationsUIController> controller;
    Inject<IPoolManager> poolManager;

    Template FIELD(row);
    int FIELD(smallViewCharactersLimit, 60);

    Ref<Object> PART(panels);
    Ref<Animator> PART(smallPanel);
    Ref<GameNotificationViewItem> PART(strip);
    Ref<Image> PART(focusFill);
    Ref<Object> PART(previous);
    Ref<Object> PART(next);
    Ref<ScrollRect> PART(bigPanel);
    Ref<Object> PART(rows);

    std::vector<Ref<GameNotificationViewItem>> viewItems;
    int currentSmallViewIndex = NoItem;
    bool inBigMode = false, isOpened = false;
};

}  // namespace Vontra::Zan::Global::GameNotifications
