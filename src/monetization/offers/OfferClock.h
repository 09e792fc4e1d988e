#pragma once

#include <algorithm>
#include <optional>

#include "engine/base/DateTime.h"

namespace Vontra::Zan::Global::BuyOffer {

/// How long an offer still lasts: by the server's time, and by frames while there is none.
class OfferClock {
public:
    void SetEnd(DateTime newEnd) { end = newEnd; }
    /// Seconds; 0 once it is over.
    double Advance(std::optional<DateTime> serverTime, float delta) {
        seconds = std::max(0.0, serverTime ? (end - *serverTime).TotalSeconds() : seconds - delta);
        return seconds;
    }

private:
    DateTime end;
    double seconds = 0;
};

}  // namespace Vontra::Zan::Global::BuyOffer
