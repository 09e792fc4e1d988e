#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::GameNotifications {

/// Keeps the notices in the order in which they are shown; positions count in that.
class IGameNotificationsUIController : public virtual IBean {
public:
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
    virtual void NotificationButtonClicked(int index) = 0;
    virtual void RemoveNotification(int index) = 0;
    virtual void ChangeNotificationClicked(bool toNext) = 0;
    /// Hides all of them while something else needs their place.
    virtual void SetNotificationsEnable(bool enable) = 0;
};

}  // namespace Vontra::Zan::Global::GameNotifications

namespace Vontra {
using namespace Zan::Global::GameNotifications;
}
