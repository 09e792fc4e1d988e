#include "core/Manager.h"
#include "monetization/ads/IAdsManager.h"

namespace Vontra::StandIns {

/// There are no adverts yet.
class AdsManager final : public Component, public virtual IAdsManager {
    COMPONENT()

    bool IsRewardReady() const override { return false; }
    void RunRewardAds(Action<void(AdsResult)> callback) override { callback(AdsResult::Failed); }
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial() override {}
    void ToggleBanner(bool) override {}
    void MakeAdsFree() override {}
};

}  // namespace Vontra::StandIns
