#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/preferences/Preferences.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/ads/own/IVontraAdsManager.h"
#include "services/canvasmanager/IGlobalCanvas.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "tests/ManagerTest.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/services/tutorial/FakeTutorialManager.h"

using namespace Vontra;

namespace {

/// A network that always has an advert, the game's own adverts, and no player's settings.
struct Surroundings : Adverts, engine::Preferences, IVontraAdsManager, IGlobalCanvas, IRemoteConfigManager {
    struct Advert final : FullScreenAdvert {
        bool CanShow() const override { return true; }
        void Show(Action<void(const AdvertEvent&)>) override {}
    };
    bool isNetworkAsked = false, ownBanner = false, hasRoomForBanner = false;

    void Initialise(Action<void()> ready) override {
        isNetworkAsked = true;
        ready();
    }
    void SetPartnerData(const std::string&, const std::string&) override {}
    void RequestPlayerId(Action<void(const std::string&)>) override {}
    std::unique_ptr<Banner> ShowBanner(const std::string&, int, int, Events) override {
        return std::make_unique<Banner>();
    }
    void Load(Kind, const std::string&, Action<void(std::unique_ptr<FullScreenAdvert>)> loaded) override {
        loaded(std::make_unique<Advert>());
    }

    void ToggleBanner(bool show) override { ownBanner = show; }
    void ShowInterstitial(Action<void()>) override {}
    bool HasAdvert() const override { return true; }
    void ShowRewarded(Action<void(bool)>) override {}
    bool HasStore() const override { return false; }
    void GoToStore(const std::string&) override {}

    void OpenGlobalView(GlobalView) override {}
    void OpenViewByType(GlobalView) override {}
    void CloseGlobalView() override {}
    void CalculateSizeForBanner(bool showBanner) override { hasRoomForBanner = showBanner; }
    Vec2 GetBannerPanelSize(bool) const override { return {}; }

    int64_t GetLongValue(RemoteConfigParameterName) const override { return -1; }
    double GetDoubleValue(RemoteConfigParameterName) const override { return 0; }
    std::string GetStringValue(RemoteConfigParameterName) const override { return {}; }
    bool GetBoolValue(RemoteConfigParameterName) const override { return false; }
};

}  // namespace

TEST_CASE("machines on which the network's adverts don't work get the game's own, and no reward") {
    for (const bool isIgnored : {false, true}) {
        CAPTURE(isIgnored);
        Surroundings around;
        FakePreferenceManager saved;
        FakeTutorialManager tutorial;
        SimulatedDevice device({}, "");
        device.model = isIgnored ? "Phone 3" : "Phone 4";
        TestContext test(around, saved, tutorial, device);
        auto& ads = test.Start<IAdsManager>("{type: 'AdsManager', devicesToIgnore: ['Tablet', 'PHONE 3']}");
        ads.ToggleBanner(true);
        test.Run(31);
        CHECK(around.isNetworkAsked == !isIgnored);
        CHECK(around.ownBanner == isIgnored);
        CHECK(around.hasRoomForBanner);
        CHECK(ads.IsRewardReady() == !isIgnored);
        CHECK(ads.IsInterstitialReady());

        ads.ToggleBanner(false);
        tutorial.isActive = true;
        ads.ToggleBanner(true);
        test.Run(1);
        CHECK(around.ownBanner == isIgnored);
        CHECK(!ads.IsInterstitialReady());
    }
}

TEST_CASE("a game without adverts says at once that there is no reward") {
    TestContext test;
    auto& ads = test.Start<IAdsManager>("{type: 'DisabledAdsManager'}");
    std::optional<AdsResult> result;
    ads.RunRewardAds([&](AdsResult told) { result = told; });
    CHECK(result == AdsResult::Failed);
}
