#include "engine/ui/controls/Button.h"
#include "monetization/ads/own/IAdsBannerView.h"
#include "monetization/ads/own/IVontraAdsManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

class AdsBannerView final : public BaseView, public virtual IAdsBannerView {
    COMPONENT()

    Inject<IVontraAdsManager> vontraAdsManager;
    Inject<ILocalizationManager> localizationManager;

    Ref<Text> PART(title);
    Ref<Image> PART(splash);
    Ref<Button> PART(download);

    std::string packageName;

    ViewType GetViewType() const override { return ViewType::Banner; }
    bool IsOverlapFocus() const override { return false; }
    void OpenExample() override { vontraAdsManager->ToggleBanner(true); }
    using BaseView::Open;
    void Open(const AppInfo& appInfo) override {
        BaseView::Open();
        packageName = appInfo.packageName;
        title->SetText(localizationManager->Translate(appInfo.name));
        splash->SetDrawing(appInfo.bannerSplash);
        download->Owner().SetActive(vontraAdsManager->HasStore());
    }
    void HANDLER(DownloadButtonClick)() { vontraAdsManager->GoToStore(packageName); }
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
