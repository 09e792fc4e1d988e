#pragma once

#include <functional>

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::PopupQueue {

/// What wants to be shown once the player comes into the menu.
ENUM(RequestPopupType, Disconnect = 0, DailyReward = 2, BuyOffer = 3)

/// Shows one thing at a time, the most important first.
class IPopupQueueManager : public virtual IBean {
public:
    virtual void OpenNextPopup() = 0;
    /// `actualCheckMethod` is asked just before: whether it is still wanted. Null: always.
    virtual void WantToOpen(RequestPopupType type, std::function<void()> openMethod,
                            std::function<bool()> actualCheckMethod) = 0;
    virtual void RemoveRequest(RequestPopupType type) = 0;
    virtual bool IsPopupInQueue(RequestPopupType type) const = 0;
};

}  // namespace Vontra::Zan::Global::PopupQueue

namespace Vontra {
using namespace Zan::Global::PopupQueue;
}
