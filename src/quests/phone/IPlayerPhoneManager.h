#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::PlayerPhone {

struct IncomingCall;

/// People call the player when they have something for him to do.
class IPlayerPhoneManager : public virtual IBean {
public:
    // Both hang up.
    virtual void AnswerCall() = 0;
    virtual void CancelIncomingCall() = 0;

    /// Not while he is on a quest, nor right after another call, nor from next door.
    virtual bool CanCall(Vec3 callerPosition) const = 0;
    /// Rings, if it can.
    virtual void CallToPlayer(IncomingCall call) = 0;
};

}  // namespace Vontra::Zan::Mission::PlayerPhone

namespace Vontra {
using namespace Zan::Mission::PlayerPhone;
}
