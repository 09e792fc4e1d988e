#pragma once

#include "engine/base/Tracked.h"
#include "monetization/ads/IAdsManager.h"

namespace Vontra {

/// Adverts end at once, as a test says.
struct FakeAdsManager : Tracked, virtual IAdsManager {
    bool isReady = true;
    AdsResult result = AdsResult::Finished;
    int shown = 0;
    bool isFree = false;

    bool IsRewardReady() const override { return isReady; }
    float GetTimeToReward() const override { return 0; }
    void RunRewardAds(Action<void(AdsResult)> callback) override {
        ++shown;
        callback(result);
    }
    bool IsInterstitialReady() const override { return isReady; }
    void ShowInterstitial() override { ++shown; }
    void ToggleBanner(bool) override {}
    void MakeAdsFree() override { isFree = true; }
};

}  // namespace Vontra
