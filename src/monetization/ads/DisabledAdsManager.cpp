#include "core/Manager.h"
#include "monetization/ads/IAdsManager.h"

namespace Vontra::Zan::Global::Ads {

/// For a game without adverts: it stands in the place of the AdsManager, and who wants a reward for one hears at once
/// that there is none.
class DisabledAdsManager final : public Component, public virtual IAdsManager {
    COMPONENT()

    bool IsRewardReady() const override { return false; }
    float GetTimeToReward() const override { return 0; }
    void RunRewardAds(Action<void(AdsResult)> callback) override { callback(AdsResult::Failed); }
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial() override {}
    void ToggleBanner(bool) override {}
    void MakeAdsFree() override {}
};

}  // namespace Vontra::Zan::Global::Ads
