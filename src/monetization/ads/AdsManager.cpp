#include <algorithm>
#include <cctype>

#include "core/ScriptCommands.h"
#include "engine/objects/Routine.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/device/Device.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/ads/network/BannerUnit.h"
#include "monetization/ads/network/FullScreenUnit.h"
#include "monetization/ads/network/LtvAnalyticsHandler.h"
#include "monetization/ads/own/IAdsFullScreenView.h"
#include "monetization/ads/own/IVontraAdsManager.h"
#include "monetization/iap/IIAPView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/canvasmanager/IGlobalCanvas.h"
#include "services/factmanager/IFactManager.h"
#include "services/privacypolicy/PrivacyPolicyPrefs.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/sharedpreferences/ISharedPreferencesManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Global::Ads {

using namespace Common::PrivacyPolicy;

namespace {

const char* const adsFreeKey = "IsAdsFree";
const char* const switchedOffKey = "FullScreenAdsSwitchOffTime";

/// Enough of it to tell it from others.
std::string ShortId(const std::string& unit) { return unit.size() > 4 ? unit.substr(unit.size() - 4) : unit; }

/// Whoever writes such names doesn't always agree on capitals.
bool IsSameModel(const std::string& one, const std::string& other) {
    const auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return std::ranges::equal(one, other, isSame);
}

}  // namespace

/// Decides when there are adverts. Those of the network come first. The game has its own for who is offline, and for
/// who wants a reward while the network has nothing. Scripts say `advert`: he has waited long enough for one that gives
/// a reward.
class AdsManager final : public ScriptCommands, public virtual IAdsManager {
    COMPONENT()

    static constexpr float DefaultInterstitialShowTime = 30;  // s, unscaled, as are the others
    static constexpr float DefaultRewardShowTime = 120;
    static constexpr float RewardFirstTime = 10;
    static constexpr float FailCheckDeltaTime = 30;
    static constexpr float BannerActivationTime = 0.2f;
    static constexpr float AdditionalTimeForInterstitial = 30;
    static constexpr double NoAdsCooldownInDays = 7;

    std::string FIELD(networkBannerId);
    std::string FIELD(networkInterstitialId);
    std::string FIELD(networkRewardedId);
    std::vector<std::string> FIELD(devicesToIgnore);  ///< models on which the network's adverts don't work

    Inject<Adverts> adverts;
    Inject<Device> device;
    Inject<engine::Preferences> preferences;
    Inject<IVontraAdsManager> vontraAdsManager;
    Inject<VontraAds::IAdsFullScreenView> adsFullScreenView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<ISharedPreferencesManager> sharedPreferencesManager;
    Inject<TimeTracking::ITimedAnalyticManager> timedAnalyticManager;
    Inject<IFactManager> factManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IGlobalCanvas> globalCanvas;
    Inject<IYesNoView> yesNoView;
    Inject<IIAPView> iapView;
    LtvAnalyticsHandler ltvAnalyticsHandler;

    std::optional<BannerUnit> banner;  // these three from the moment on in which the network is ready
    std::optional<FullScreenUnit> interstitial, rewarded;

    bool ignoreCurrentDevice = false;
    bool isNoAds = false;
    bool bannerToggled = false;
    std::optional<double> showBannerRequestTime;
    double lastFailCheckTime = 0;
    double interstitialLastTime = 0;
    double rewardLastTime = RewardFirstTime - DefaultRewardShowTime;
    float interstitialShowTime = DefaultInterstitialShowTime;
    float remoteRewardShowTime = DefaultRewardShowTime;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPreferenceManager, IRemoteConfigManager>();
    }
    void PostResolved() override {
        TakeIntervals();
        remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(On<&AdsManager::TakeIntervals>(this));
        isNoAds = preferenceManager->LoadValue(adsFreeKey, false);
        if (isNoAds && IsWeekWithoutAdsOver()) {
            isNoAds = false;
            preferenceManager->SaveValue(adsFreeKey, false);
        }
        if (!isNoAds && preferenceManager->LoadValue("PayingUser", false)) Start(OfferNoAds());
        ignoreCurrentDevice = std::ranges::any_of(
            devicesToIgnore, [this](const std::string& model) { return IsSameModel(model, device->Model()); });
        if (!ignoreCurrentDevice) StartNetwork();
        Add("advert", [this](ScriptWords&) { rewardLastTime = -1e9; });
    }
    bool IsWeekWithoutAdsOver() {
        const DateTime now = timeManager->GetCurrentDateTime();
        const DateTime since = preferenceManager->LoadValue(switchedOffKey, DateTime());
        if (WasClockAhead(since, now)) preferenceManager->SaveValue(switchedOffKey, now);
        return (now - since).TotalDays() >= NoAdsCooldownInDays;
    }
    void TakeIntervals() {
        const int64_t full = remoteConfigManager->GetLongValue(RemoteConfigParameterName::InterstitialAdsTime);
        const int64_t reward = remoteConfigManager->GetLongValue(RemoteConfigParameterName::RewardAdsTime);
        if (full != -1) interstitialShowTime = static_cast<float>(full);
        if (reward != -1) remoteRewardShowTime = static_cast<float>(reward);
    }
    Routine OfferNoAds() {
        co_await NextFrame();  // until there is a menu to ask in
        const auto isSet = [this](const char* key) { return PrivacyPolicyPrefs::GetBool(*preferences, key); };
        if (!isSet(PrivacyPolicyKeysContainer::PrivacyPolicyAcceptedKey) &&
            !isSet(PrivacyPolicyKeysContainer::EuropeanUserKey)) {
            co_return;
        }
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES",
                                  .IsHighlight = true,
                                  .ClickAction = [this] { iapView->Open(); }},
            .SecondButtonConfig = {.ButtonTextKey = "NO"},
            .MessageKey = "No Ads push",
        });
    }

    // -- The network

    void StartNetwork() {
        adverts->SetPartnerData("gdpr.consent", HasPartnerConsent() ? "true" : "false");
        adverts->Initialise([self = Ref<AdsManager>(this)] {
            if (self) self->LoadUnits();
        });
    }
    bool HasPartnerConsent() const {
        if (!PrivacyPolicyPrefs::GetBool(*preferences, PrivacyPolicyKeysContainer::EuropeanUserKey)) return true;
        const auto partners = sharedPreferencesManager->GetNonIabVendorConsents();
        return std::ranges::find(partners, "3234") != partners.end();
    }
    void LoadUnits() {
        const auto payFor = [this](const std::string& unit, AdFormat format) {
            return [this, unit, format](const AdvertRevenue& revenue) {
                ltvAnalyticsHandler.SendLtvEvent(unit, format, revenue);
            };
        };
        banner.emplace(*adverts, *device, networkBannerId, payFor(networkBannerId, AdFormat::Banner),
                       [this] { vontraAdsManager->ToggleBanner(false); });
        interstitial.emplace(*adverts, Adverts::Kind::Interstitial, networkInterstitialId,
                             payFor(networkInterstitialId, AdFormat::Interstitial));
        rewarded.emplace(*adverts, Adverts::Kind::Rewarded, networkRewardedId,
                         payFor(networkRewardedId, AdFormat::Rewarded));
        interstitial->Load();
        rewarded->Load();
        if (bannerToggled) ShowBanner();
    }

    void OnFrame() override {
        const double now = Now();
        UpdateBanner(now);
        if (!ignoreCurrentDevice && now - lastFailCheckTime >= FailCheckDeltaTime) CheckFails(now);
        if (rewarded) rewarded->Update(now);
    }
    double Now() const { return GetTime().UnscaledNow(); }
    void CheckFails(double now) {
        lastFailCheckTime = now;
        if (bannerToggled && AreAdsWanted() && (!banner || banner->IsFailed())) vontraAdsManager->ToggleBanner(true);
        if (!banner) return;
        banner->LoadIfFailed();
        interstitial->LoadIfFailed();
        rewarded->LoadIfFailed();
    }

    // -- What nobody has asked for

    bool AreAdsWanted() const { return !isNoAds && !tutorialManager->IsTutorialActive(); }

    void ToggleBanner(bool show) override {
        if (!show) {
            showBannerRequestTime.reset();
        } else if (!showBannerRequestTime) {
            showBannerRequestTime = Now();
        }
    }
    void UpdateBanner(double now) {
        const bool isWanted = showBannerRequestTime && now - *showBannerRequestTime > BannerActivationTime;
        if (std::exchange(bannerToggled, isWanted) != isWanted) ShowBanner();
    }
    void ShowBanner() {
        const bool shows = bannerToggled && (ignoreCurrentDevice ? !isNoAds : AreAdsWanted());
        const bool isFromNetwork = !ignoreCurrentDevice && device->IsNetworkReachable();
        if (banner) banner->Toggle(shows && isFromNetwork);
        vontraAdsManager->ToggleBanner(shows && !isFromNetwork);
        globalCanvas->CalculateSizeForBanner(shows);
    }

    bool IsTimeForInterstitial() const { return AreAdsWanted() && Now() - interstitialLastTime > interstitialShowTime; }
    bool IsInterstitialReady() const override {
        if (!IsTimeForInterstitial()) return false;
        return ignoreCurrentDevice || !device->IsNetworkReachable() || (interstitial && interstitial->IsReady());
    }
    void ShowInterstitial() override {
        if (!IsTimeForInterstitial()) return;
        interstitialLastTime = Now();
        if (interstitial && interstitial->IsReady()) {
            adsFullScreenView->OpenWithLoading();
            interstitial->Show([this](AdsResult) { OnCloseAd(); });
            timedAnalyticManager->SendEvent(AnalyticsEventType::AdsFSStart, ShortId(networkInterstitialId));
        } else if (!device->IsNetworkReachable()) {
            vontraAdsManager->ShowInterstitial([this] { OnCloseAd(); });
        }
    }
    void OnCloseAd() {
        adsFullScreenView->Close();
        canvasManager->ResetAllActiveInputCallers();
    }

    void MakeAdsFree() override {
        preferenceManager->SaveValue(switchedOffKey, timeManager->GetCurrentDateTime());
        if (std::exchange(isNoAds, true)) return;
        preferenceManager->SaveValue(adsFreeKey, true);
        if (bannerToggled) ShowBanner();
    }

    // -- What he gets something for

    float GetTimeToReward() const override {
        return std::max(static_cast<float>(rewardLastTime + remoteRewardShowTime - Now()), 0.0f);
    }
    bool HasNetworkReward() const { return rewarded && rewarded->IsReady(); }
    bool IsRewardReady() const override {
        if (ignoreCurrentDevice || GetTimeToReward() > 0) return false;
        return HasNetworkReward() || vontraAdsManager->HasAdvert();
    }
    void RunRewardAds(Action<void(AdsResult)> callback) override {
        if (!IsRewardReady()) return;
        rewardLastTime = Now();
        auto ended = [this, callback = std::move(callback)](AdsResult result) { OnRewardAdEnded(result, callback); };
        if (HasNetworkReward()) {
            adsFullScreenView->OpenWithLoading();
            rewarded->Show(std::move(ended));
        } else {
            vontraAdsManager->ShowRewarded([ended = std::move(ended)](bool isWatched) {
                ended(isWatched ? AdsResult::Finished : AdsResult::Skipped);
            });
        }
        timedAnalyticManager->SendEvent(AnalyticsEventType::AdsRWStart, ShortId(networkRewardedId));
    }
    void OnRewardAdEnded(AdsResult result, const Action<void(AdsResult)>& callback) {
        if (result == AdsResult::Finished) factManager->SendEvent(RewardADSWatched{});
        OnCloseAd();
        // None that he hasn't asked for follows at once.
        interstitialLastTime =
            std::max(interstitialLastTime, Now() - (interstitialShowTime - AdditionalTimeForInterstitial));
        timedAnalyticManager->SendEvent(AnalyticsEventType::AdsRWCallback, ShortId(networkRewardedId));
        callback(result);
    }
};

}  // namespace Vontra::Zan::Global::Ads
