#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::GameNotifications {

struct ViewParametrs;

/// Shows the notices: one of them on a strip, or all in a list.
class IGameNotificationsSubView : public virtual IBean {
public:
    static constexpr int NoItem = -1;

    virtual void AddViewItem(int index, const ViewParametrs& viewParametrs) = 0;
    virtual void RemoveViewItem(int index) = 0;
    virtual void UpdateViewItem(int index, const ViewParametrs& viewParametrs) = 0;
    virtual void UpdateSmallView(bool isShowed, int index, const ViewParametrs& viewParametrs, bool prevAllowed,
                                 bool nextAllowed) = 0;
    virtual void CloseBigMode() = 0;
    virtual void AnimateSmalView() = 0;
    /// How long a new notice stays on the strip, from 1 down to 0; less: it isn't shown.
    virtual void SetFocusFill(float value) = 0;
    virtual void SetEnable(bool enable) = 0;
};

}  // namespace Vontra::Zan::Global::GameNotifications

namespace Vontra {
using namespace Zan::Global::GameNotifications;
}
