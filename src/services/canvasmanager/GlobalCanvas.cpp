#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/device/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "market/IMarketView.h"
#include "market/customization/ICustomizationUIView.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/vip/IVIPSubscriptionView.h"
#include "progression/achievements/IAchievementsView.h"
#include "services/canvasmanager/IGlobalCanvas.h"
#include "services/canvasmanager/RefuseParent.h"
#include "services/items/ClothesInfo.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "ui/map/IMapView.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::CanvasManager {

class GlobalCanvas final : public Component, public virtual IGlobalCanvas, public virtual IPostResolved {
    COMPONENT()

    Inject<IPanelManager> panelManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IMainUIView> mainUIView;
    Inject<IMapView> mapView;
    Inject<IMarketView> marketView;
    Inject<IIAPView> iapView;
    Inject<IAchievementsView> achievementsView;
    Inject<IVIPSubscriptionView> vipSubscriptionView;
    Inject<ICustomizationUIView> customizationUIView;
    Inject<IMarketModelPreviewManager> modelPreviewManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<Device> device;

    Ref<RectTransform> FIELD(bannerPanel);                  // where adverts lie
    std::vector<Ref<RectTransform>> FIELD(panelsForScale);  // what makes room for them

    static constexpr float PercentageOfBannerSize = 20;  // that is left free above the banner

    void PostResolved() override {
        RefuseParent(Owner());
        menuToolbarView->Open();
        mainUIView->Open();
        const auto look = preferenceManager->LoadValue("PersType", CustomizationType::None);
        const bool wasLeftUnanswered = preferenceManager->LoadValue(ICustomizationUIView::IsCustomizing, false);
        if (look == CustomizationType::None || wasLeftUnanswered) customizationUIView->Open();
    }

    Canvas& GetCanvas() const { return *FindComponent<Canvas>(Owner()); }

    void OpenGlobalView(GlobalView type) override {
        menuToolbarView->Open();
        OpenViewByType(type);
        GetCanvas().SetEnabled(true);
    }
    void CloseGlobalView() override {
        GetCanvas().SetEnabled(false);
        menuToolbarView->Close();
        if (IView* const content = panelManager->GetCurrentOpenedContentView()) content->Close();
        modelPreviewManager->StopShow();
    }
    void OpenViewByType(GlobalView type) override {
        switch (type) {
            case GlobalView::Menu:
                if (loadSceneManager->IsAnyMissionSceneLoaded()) return mapView->Open();
                if (!mainUIView->IsActive()) mainUIView->Open();
                return;
            case GlobalView::Shop:
                return marketView->Open();
            case GlobalView::IAPCredits:
                return iapView->Open(IAPViewTab::Credits, CloseAfterBuying::No);
            case GlobalView::IAPGems:
                return iapView->Open(IAPViewTab::Gems, CloseAfterBuying::No);
            case GlobalView::Achievments:
                return achievementsView->Open();
            case GlobalView::VIP:
                return vipSubscriptionView->Open();
            case GlobalView::Map:
                return;
        }
    }

    Vec2 GetBannerPanelSize(bool showBanner) const override {
        if (!showBanner) return {};
        const ScreenInfo screen = device->Screen();
        const Vec2 pixels(screen.width * 0.05f + screen.density * Banner::Width, screen.density * Banner::Height);
        return pixels / GetCanvas().ScaleFactor();
    }

    void CalculateSizeForBanner(bool showBanner) override {
        const Vec2 size = GetBannerPanelSize(showBanner);
        bannerPanel->SetInset(Edge::Left, 0, size.x);
        bannerPanel->SetInset(Edge::Bottom, 0, size.y);
        for (const Ref<RectTransform>& panel : panelsForScale)
            Lift(*panel, size.y * (1 + PercentageOfBannerSize / 100));
    }
    /// At least that far from the screen's lower edge, for good.
    void Lift(RectTransform& panel, float height) const {
        const float bottom = GetCanvas().WorldToScreen(panel.WorldCorners()[0]).y / GetCanvas().ScaleFactor();
        if (bottom < height) panel.SetOffsets(panel.OffsetMin() + Vec2(0, height - bottom), panel.OffsetMax());
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
