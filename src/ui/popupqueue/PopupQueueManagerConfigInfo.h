#pragma once

#include "services/content/ManagerConfigInfo.h"
#include "ui/popupqueue/IPopupQueueManager.h"

namespace Vontra::Zan::Global::PopupQueue {

struct PopupQueueManagerConfigInfo final : ManagerConfigInfo {
    RECORD()
    std::vector<RequestPopupType> FIELD(popupOrder);  ///< the first opens first; others follow
};

}  // namespace Vontra::Zan::Global::PopupQueue
