#include <algorithm>
#include <optional>

#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Panel.h"
#include "market/IMarketView.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "monetization/vip/IVIPSubscriptionView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/sound/IChannelManager.h"
#include "ui/map/IMapView.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/menu/IToolbarPlayActionHandler.h"
#include "ui/menu/RewardVisualizator.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Global::Menu {

using Sound::IChannelManager;

namespace {

/// When the menu has music of its own.
ENUM(MenuMusicScenes,
     None,  // never
     All,   // always
     Menu)  // until the first mission has begun

}  // namespace

/// What the player owns, the ways through the menu, and the way back into the game.
class MenuToolbarView final : public BaseView, public virtual IMenuToolbarView {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;
    Inject<ISoundManager> soundManager;
    Inject<IIAPView> iapView;
    Inject<IMainUIView> mainUIView;
    Inject<IMapView> mapView;
    Inject<IMapManager> mapManager;
    Inject<IPoolManager> poolManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IMarketView> marketView;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IVIPSubscriptionView> vipSubscriptionView;

    Ref<Object> PART(backButton);
    Ref<Object> PART(homeButton);
    Ref<Object> PART(vipButton);
    Ref<Object> PART(money);
    Ref<Object> PART(gems);
    Ref<Panel> PART(addMoney);
    Ref<Panel> PART(addGems);
    Ref<Object> PART(disconnected);

    MenuMusicScenes FIELD(menuMusicScenes, MenuMusicScenes::All);
    bool playMenuMusic = true;
    int musicID = ISoundManager::NoPlayback;

    Template FIELD(flyingReward);
    Curve FIELD(rewardVisualizationAnimationCurve, Curve::EaseInOut(0, 0, 0.7f, 1));  ///< by seconds
    Ref<RectTransform> PART(defaultRewardPlace);
    std::optional<RewardVisualizator> rewardVisualizator;

    std::vector<Ref<IToolbarPlayActionHandler>> playActionHandlers;

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IChannelManager>();  // it opens as soon as the menu starts
    }
    void PostResolved() override {
        BaseView::PostResolved();
        rewardVisualizator.emplace(*poolManager, *soundManager, rewardVisualizationAnimationCurve, flyingReward);
        loadSceneManager->AddListener<LoadSceneEvent>(On<&MenuToolbarView::OnSceneLoad>(this));
        const bool isTooLate = menuMusicScenes == MenuMusicScenes::Menu && loadSceneManager->IsAnyMissionSceneLoaded();
        playMenuMusic = menuMusicScenes != MenuMusicScenes::None && !isTooLate;
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        const bool isMission = scene && scene->sceneType == SceneType::Mission;
        if (isMission && menuMusicScenes == MenuMusicScenes::Menu) playMenuMusic = false;
    }

    void Open() override {
        BaseView::Open();
        if (playMenuMusic) musicID = soundManager->Play("Music/MenuMusic");
    }
    void Close() override {
        BaseView::Close();
        soundManager->Stop(std::exchange(musicID, ISoundManager::NoPlayback));
        rewardVisualizator->Clear();
    }
    /// They wait while another screen takes the attention.
    void OnFrame() override {
        vipButton->SetActive(vipSubscriptionManager->IsSubscribed());
        if (inFocus) rewardVisualizator->ProceedUpdate(GetTime().UnscaledDelta());
    }

    void SetGoToMenuButtonStatus(bool status) override { homeButton->SetActive(status); }
    void ToggleBackButtonStatus(bool status) override { backButton->SetActive(status); }
    void ChangeOpenMoneyIAPButton(bool isOpened) override { addMoney->SetChosen(isOpened); }
    void ChangeOpenGemsIAPButton(bool isOpened) override { addGems->SetChosen(isOpened); }
    void InternetConnection(bool isConnected) override { disconnected->SetActive(!isConnected); }

    void RewardVisualize(const std::string& image, Object* fromTransform, RewardType rewardType, bool toVip,
                         Object* parent) override {
        RectTransform* const from = fromTransform ? FindComponent<RectTransform>(*fromTransform) : nullptr;
        rewardVisualizator->RewardVisualize(image, parent ? *parent : Owner(), from ? *from : *defaultRewardPlace,
                                            *FindComponent<RectTransform>(PlaceOf(rewardType, toVip)),
                                            "UI/ButtonClick");
    }
    /// Where such rewards are counted.
    Object& PlaceOf(RewardType type, bool toVip) const {
        if (type == RewardType::Money && !toVip) return *money;
        if (type == RewardType::Gems && !toVip) return *gems;
        return toVip && vipButton->IsActive() ? *vipButton : *homeButton;
    }

    void AddPlayActionHandler(IToolbarPlayActionHandler& handler) override {
        RemovePlayActionHandler(handler);
        playActionHandlers.emplace_back(&handler);
    }
    void RemovePlayActionHandler(IToolbarPlayActionHandler& handler) override {
        std::erase_if(playActionHandlers, [&](const auto& each) { return !each || each.Is(&handler); });
    }
    void HANDLER(PlayClicked)() {
        std::erase_if(playActionHandlers, [](const auto& each) { return !each; });
        if (playActionHandlers.empty()) return canvasManager->OpenSceneView();
        for (const auto& each : std::vector(playActionHandlers)) {
            if (each) each->OnPlayClick();
        }
    }

    void HANDLER(BackClicked)() { panelManager->TryProcessBackButtonClick(CanSwitchCanvas::Yes); }
    void HANDLER(HomeClicked)() {
        if (mapView->IsActive()) {
            mapView->ShowMenuPanel();
        } else if (mapManager->IsHaveMap()) {
            mapView->Open();
        } else {
            mainUIView->Open();
        }
    }
    void HANDLER(VipClicked)() { vipSubscriptionView->Open(); }
    void HANDLER(AddMoneyClicked)() { iapView->Open(IAPViewTab::Credits, CloseAfterBuying::No); }
    void HANDLER(AddGemsClicked)() { iapView->Open(IAPViewTab::Gems, CloseAfterBuying::No); }
    void HANDLER(SkillPointsClicked)() { marketView->OpenForCategory(MarketCategoryType::AllSkills); }
};

}  // namespace Vontra::Zan::Global::Menu
