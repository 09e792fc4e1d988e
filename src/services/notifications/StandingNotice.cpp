#include "services/notifications/StandingNotice.h"

#include <utility>

namespace Vontra::Zan::Global::GameNotifications {

void StandingNotice::Toggle(bool isNeeded, const Look& look, std::function<void()> action) {
    if (std::exchange(isShown, isNeeded) == isNeeded) return;
    if (!isNeeded) return gameNotificationsManager->RemoveGameNotification(id);
    GameNotificationParametrs notice(look.icon, look.text, std::move(action), EventContextType::Scene, {},
                                     look.priority);
    notice.ID = id;
    notice.ViewParams.ButtonText = look.button;
    notice.RemoveAfterButtonClick = false;
    notice.RemoveAfterLostFocus = look.passes;
    id = gameNotificationsManager->RegisterGameNotification(std::move(notice));
}

}  // namespace Vontra::Zan::Global::GameNotifications
