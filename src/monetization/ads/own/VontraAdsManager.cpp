#include <algorithm>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "engine/platform/device/Device.h"
#include "monetization/ads/own/IAdsBannerView.h"
#include "monetization/ads/own/IAdsFullScreenView.h"
#include "monetization/ads/own/IVontraAdsManager.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

class VontraAdsManager final : public Component, public virtual IVontraAdsManager {
    COMPONENT()

    Asset<VontraApps> FIELD(apps);

    Inject<IAdsFullScreenView> adsFullScreenView;
    Inject<IAdsBannerView> adsBannerView;
    Inject<Device> device;
    Inject<Random> random;

    bool IsOther(const AppInfo& app) const { return app.packageName != device->Application().id; }
    /// Null when there is nothing to advertise but the game itself.
    const AppInfo* RandomApp() {
        std::vector<const AppInfo*> others;
        for (const AppInfo& app : apps->apps) {
            if (IsOther(app)) others.push_back(&app);
        }
        if (others.empty()) LogWarning("Nothing to show. Add more apps to VontraApps!");
        return random->Pick<const AppInfo*>(others, nullptr);
    }

    void ToggleBanner(bool show) override {
        if (show == adsBannerView->IsActive()) return;
        const AppInfo* const app = show ? RandomApp() : nullptr;
        if (app) {
            adsBannerView->Open(*app);
        } else if (!show) {
            adsBannerView->Close();
        }
    }
    void ShowInterstitial(Action<void()> closeCallback) override {
        if (const AppInfo* const app = RandomApp()) adsFullScreenView->OpenWithApp(*app, std::move(closeCallback));
    }
    bool HasAdvert() const override {
        return std::ranges::any_of(apps->apps, [this](const AppInfo& app) { return IsOther(app); });
    }
    void ShowRewarded(Action<void(bool isWatched)> ended) override {
        const AppInfo* const app = RandomApp();
        app ? adsFullScreenView->OpenWithReward(*app, std::move(ended)) : ended(false);
    }

    bool HasStore() const override { return !device->Application().appStore.empty(); }
    void GoToStore(const std::string& packageName) override {
        device->OpenAddress(device->Application().appStore + "/store/apps/details?id=" + packageName);
    }
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
