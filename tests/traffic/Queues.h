#pragma once

#include <map>

#include "player/manager/IPlayerManager.h"
#include "tests/traffic/Streets.h"
#include "tests/traffic/WhyItStands.h"

namespace Vontra {

/// Of all cars that have a driver, since when they stand.
struct Queues : Streets {
    using Streets::Streets;

    std::map<int, Watched> known;
    static constexpr float LightCycle = 44, StartsUp = 15;  // s

    void Watch(float seconds) {
        for (int i = 0; i < seconds; ++i) {
            Run(1);
            for (const auto* const car : Cars()) {
                if (!HasDriver(car->ID())) continue;
                Watched& watched = known.try_emplace(car->ID(), Watched{car->GetPosition()}).first->second;
                watched.stands = Distance(watched.place, car->GetPosition()) > 0.2f ? 0 : watched.stands + 1;
                watched.place = car->GetPosition();
            }
        }
    }
    /// Within sight.
    int StandLonger(float seconds) {
        int count = 0;
        for (const auto* const car : Cars()) {
            const bool isNear = *traffic.GetDistance(car->ID(), Bean<IPlayerManager>().GetPlayerPosition()) < 70;
            if (!isNear || !HasDriver(car->ID()) || known[car->ID()].stands <= seconds) continue;
            MESSAGE(WhyItStands(*car, traffic));
            ++count;
        }
        return count;
    }
};

}  // namespace Vontra
