#pragma once

#include "core/collections/OrderedMap.h"
#include "engine/data/Value.h"
#include "services/timetracking/TrackingId.h"

namespace Vontra::Zan::Global::Preferences {
class IPreferenceManager;
}

namespace Vontra::Zan::Global::TimeTracking {

/// What is reported together. VIP counts are kept, but never reported.
enum class TrackingType { None, KillDestroy, ItemSpend, Ads, VIP };

/// Which counts are meant: those since the last report, or all there ever were.
enum class Counted { SinceReport, Ever };

/// Counts the player's deeds.
class TrackingEntityProcessor {
public:
    void Load(Preferences::IPreferenceManager& preferenceManager);

    void Increment(TrackingId id, int valueToAdd);
    /// Of those that were ever counted, by the names that reports give them.
    Value::Map Report(TrackingType trackingType, Counted counted) const;
    /// Begins the time of the next report.
    void SaveAndRenew(Preferences::IPreferenceManager& preferenceManager);

private:
    using Counts = OrderedMap<TrackingId, int>;
    Counts currentCounter, permanentCounter;
};

}  // namespace Vontra::Zan::Global::TimeTracking
