#pragma once

#include "core/container/Inject.h"
#include "services/notifications/IGameNotificationsManager.h"

namespace Vontra::Zan::Global::GameNotifications {

/// Stays in the list of notices as long as the player lacks something, and leads to where he gets it.
class StandingNotice {
public:
    struct Look {
        std::string icon;
        const char* text;
        const char* button;
        int priority;
        bool passes = false;  ///< he needn't do anything about it: it goes once he has read it
    };

    void Toggle(bool isNeeded, const Look& look, std::function<void()> action);

private:
    Inject<IGameNotificationsManager> gameNotificationsManager;
    int id = GameNotificationParametrs::NewId;
    bool isShown = false;
};

}  // namespace Vontra::Zan::Global::GameNotifications
