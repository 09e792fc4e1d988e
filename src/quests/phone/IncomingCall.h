#pragma once

#include <functional>
#include <string>

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::PlayerPhone {

struct IncomingCall {
    std::function<void()> ConfirmAction;  ///< he answers
    std::function<void()> CancelAction;   ///< it ends without that
    std::string Icon;                     ///< the caller; empty: a stranger
    std::string Message;
    Vec3 CallerPosition;
};

}  // namespace Vontra::Zan::Mission::PlayerPhone

namespace Vontra {
using namespace Zan::Mission::PlayerPhone;
}
