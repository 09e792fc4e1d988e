/*
 * Takes notifications without storing them: registering returns the ID that the caller put into
 * the parameters, and the list of actual ones stays empty.
 */
#include "core/Manager.h"
#include "ui/notifications/IGameNotificationsManager.h"

namespace Vontra::StandIns {

/// Nobody reads notices yet.
class GameNotificationsManager final : public Component, public virtual IGameNotificationsManager {
    COMPONENT()

    int RegisterGameNotification(GameNotificationParametrs parametrs) override { return parametrs.ID; }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override {}
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
};

}  // namespace Vontra::StandIns
