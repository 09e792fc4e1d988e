#pragma once

#include "core/container/Bean.h"
#include "core/events/EventHub.h"
#include "engine/base/Action.h"
#include "services/requestmanager/GetTimeResponse.h"

namespace Vontra::Zan::Global::RequestManager {

/// Asks the game's own server.
class IRequestManager : public virtual IBean {
public:
    static constexpr const char* NoAccessTokenError = "No access token";

    /// Each request has one answer, good or bad. In the context Scene it is lost when its scene ends.
    virtual void GetServerTimeRequest(Action<void(const GetTimeResponse&)> callback, EventContextType contextType) = 0;
};

}  // namespace Vontra::Zan::Global::RequestManager

namespace Vontra {
using namespace Zan::Global::RequestManager;
}
