#pragma once

#include "core/container/Inject.h"
#include "core/runtimeid/RuntimeID.h"
#include "ui/notifications/IGameNotificationsManager.h"

namespace Vontra::Zan::Mission::Player {

/// Stays in the list of notices as long as something is low, and leads to where the player gets more.
class LowVitalsNotice {
public:
    struct Look {
        std::string icon;
        const char* text;
        const char* button;
        int priority;
    };

    void Start() { id = runtimeGeneratorID->GetUniqueID(); }
    void Toggle(bool isNeeded, const Look& look, std::function<void()> action);

private:
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    int id = GameNotificationParametrs::NewId;
    bool isShown = false;
};

}  // namespace Vontra::Zan::Mission::Player
