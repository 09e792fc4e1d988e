#include <algorithm>
#include <cmath>

#include "core/extensions/Formatted.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Bar.h"
#include "monetization/ads/own/IAdsFullScreenView.h"
#include "monetization/ads/own/IVontraAdsManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/sound/ISoundManager.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

/// It lies over both canvases, so no panel manager knows it.
class AdsFullScreenView final : public BaseView, public virtual IAdsFullScreenView, public ITimeScaleChanger {
    COMPONENT()

    std::vector<Ref<Image>> FIELD(stars);
    float FIELD(rewardTime, 5, "s", {1, 60});  ///< that he has to watch for one

    Inject<IVontraAdsManager> vontraAdsManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<ILocalizationManager> localizationManager;

    Ref<Object> PART(appRootContent);
    Ref<Object> PART(loadingRootContent);
    Ref<Text> PART(title);
    Ref<Text> PART(feedback);
    Ref<Image> PART(icon);
    Ref<Image> PART(splash);
    Ref<Button> PART(close);
    Ref<Button> PART(download);
    Ref<Object> PART(reward);
    Ref<Text> PART(timeLeft);
    Ref<Bar> PART(watched);

    std::string packageName;
    Action<void()> onClose;
    std::optional<double> openedAt;  // s, unscaled; of one that gives a reward
    bool isWatched = false;          // to its end

    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void OpenExample() override { vontraAdsManager->ShowInterstitial({}); }

    void Open() override {
        if (IsActive()) return;
        Show(true);
        timeScaleManager->Pause(*this);
        soundManager->SetPause(*this, true);
    }
    void Close() override {
        if (!IsActive()) return;
        Show(false);
        openedAt.reset();
        timeScaleManager->Resume(*this);
        soundManager->SetPause(*this, false);
        std::exchange(onClose, {})();
    }
    void OpenWithLoading() override {
        Open();
        ShowContent(*loadingRootContent);
    }
    void OpenWithApp(const AppInfo& appInfo, Action<void()> closeCallback) override {
        Open();
        ShowContent(*appRootContent);
        onClose = std::move(closeCallback);
        packageName = appInfo.packageName;
        title->SetText(localizationManager->Translate(appInfo.name));
        splash->SetDrawing(appInfo.fullScreenSplash);
        icon->SetDrawing(appInfo.icon);
        feedback->SetText(std::to_string(appInfo.feedbackCount));
        for (size_t i = 0; i < stars.size(); ++i) {
            stars[i]->SetFillAmount(std::clamp(appInfo.rate - static_cast<float>(i), 0.0f, 1.0f));
        }
        download->Owner().SetActive(vontraAdsManager->HasStore());
        reward->SetActive(false);
        close->TakeFocus();
    }
    void OpenWithReward(const AppInfo& appInfo, Action<void(bool isWatched)> ended) override {
        OpenWithApp(appInfo, [this, ended = std::move(ended)] { ended(isWatched); });
        isWatched = false;
        openedAt = GetTime().UnscaledNow();
        reward->SetActive(true);
        CountDown();
    }
    void OnFrame() override {
        if (openedAt) CountDown();
    }
    void CountDown() {
        const auto passed = static_cast<float>(GetTime().UnscaledNow() - *openedAt);
        isWatched = passed >= rewardTime;
        if (isWatched) return Close();
        watched->SetShare(passed / rewardTime);
        const int left = static_cast<int>(std::ceil(rewardTime - passed));
        timeLeft->SetText(Formatted(localizationManager->Translate("Reward in {0} s"), {std::to_string(left)}));
    }
    void ShowContent(Object& content) {
        appRootContent->SetActive(&content == appRootContent.Get());
        loadingRootContent->SetActive(&content == loadingRootContent.Get());
    }
    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(DownloadButtonClick)() { vontraAdsManager->GoToStore(packageName); }
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
