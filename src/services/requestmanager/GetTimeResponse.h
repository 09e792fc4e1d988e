#pragma once

#include <string>

#include "core/Names.h"
#include "engine/base/DateTime.h"

namespace Vontra::Zan::Global::RequestManager {

/// What time it is for the server.
struct GetTimeResponse {
    int HttpCode = 0;          ///< 200 is good; 0: there was no answer
    std::string ErrorMessage;  ///< why nothing was asked
    int64_t message = 0;       ///< ms since the beginning of 1970, UTC

    bool IsOk() const { return HttpCode == 200 && message > 0; }
    DateTime DateTimeUTC() const { return DateTime::FromUnixMilliseconds(static_cast<double>(message)); }
};

}  // namespace Vontra::Zan::Global::RequestManager
