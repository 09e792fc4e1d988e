#pragma once

#include <memory>
#include <optional>

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/platform/adverts/Adverts.h"
#include "monetization/ads/IAdsManager.h"

namespace Vontra::Zan::Global::Ads {

/// Adverts of one kind that fill the screen. The next one is always there, or on its way, unless it failed to load.
class FullScreenUnit final : public Tracked {
public:
    using Paid = Action<void(const AdvertRevenue&)>;

    FullScreenUnit(Adverts& adverts, Adverts::Kind kind, std::string unit, Paid paid)
        : adverts(adverts), kind(kind), unit(std::move(unit)), paid(std::move(paid)) {}

    void Load();
    void LoadIfFailed() {
        if (failedToLoad) Load();
    }
    bool IsReady() const { return advert && advert->CanShow(); }
    /// `ended` is called once, after it has closed. Finished: he has earned the reward.
    void Show(Action<void(AdsResult)> ended);
    /// Each frame: a reward may come a little later than the end.
    void Update(double now);

private:
    static constexpr double WaitForReward = 0.1;  // s

    void Happened(const AdvertEvent& event);
    void End(AdsResult result);

    Adverts& adverts;
    const Adverts::Kind kind;
    const std::string unit;
    const Paid paid;
    std::unique_ptr<FullScreenAdvert> advert;
    Action<void(AdsResult)> ended;
    bool failedToLoad = false, earned = false;
    double now = 0;  // s, unscaled
    std::optional<double> closedAt;
};

}  // namespace Vontra::Zan::Global::Ads
