#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::PlayerPhone {

/// People call the player when they have something for him to do.
class IPlayerPhoneManager : public virtual IBean {
public:
    // Both hang up.
    virtual void AnswerCall() = 0;
    virtual void CancelIncomingCall() = 0;
};

}  // namespace Vontra::Zan::Mission::PlayerPhone

namespace Vontra {
using namespace Zan::Mission::PlayerPhone;
}
