#include <algorithm>
#include <cmath>

#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Routine.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/ScrollRect.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/gemsources/IGemSourcesView.h"
#include "monetization/iap/IAPTierButton.h"
#include "monetization/iap/IAPViewItem.h"
#include "monetization/iap/IAPViewPackItem.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPUIController.h"
#include "monetization/iap/IIAPView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::IAP {

using Storage::IStorageManager;
using Storage::StorageChangeCountEvent;

namespace {

struct SwitchButton {
    IAPViewTab FIELD(TabType);
    Ref<Panel> FIELD_AS(button, "Button");
    std::string FIELD(Help, "", "Text");
};

}  // namespace

/// The shop, and the panel that comes up when he is short of something.
class IAPView final : public BaseView, public virtual IIAPView {
    COMPONENT()

    std::vector<SwitchButton> FIELD(switchButtons);
    std::vector<Color> FIELD(tierColors);

    Inject<IIAPUIController> iapUIController;
    Inject<IIAPManager> iapManager;
    Inject<IAdsManager> adsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IGemSourcesView> gemSourcesView;
    Inject<IStorageManager> storageManager;

    Ref<Object> PART(commonPanel);
    Ref<Text> PART(ownedMoney);
    Ref<Text> PART(ownedGems);
    Ref<Text> PART(helpText);
    Ref<Rows> PART(tierButtonPlace);
    Ref<ScrollRect> PART(scrollRect);
    Ref<Rows> PART(currencyPlace);
    Ref<Rows> PART(packagePlace);
    Ref<Rows> PART(lootboxPlace);

    Ref<Button> PART(adsViewItem);
    Ref<Text> PART(adsRewardText);
    Ref<Text> PART(adsStatusText);  // how long he has to wait
    Ref<Object> PART(sandWatch);

    Ref<Object> PART(dontEnoughCurrencyPanel);
    Ref<Rows> PART(dontEnoughCurrencyContentPlace);
    Ref<Object> PART(bestPriceFrame);

    IAPViewTab currentViewTab = IAPViewTab::None;
    std::vector<const ManagedIAPInfo*> shown;  // in either panel
    int curTier = 0;                           // that he looks at
    int focusedPack = -1;
    float listPosition = 0;  // where it was when that was last looked at
    SlowUpdateProc adsStatusSlowUpdate{[this] { ShowAdsStatus(); }, 1};

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*iapUIController; }
    void PostResolved() override {
        BaseView::PostResolved();
        iapManager->AddListener<IAPInitEvent>(On<&IAPView::OnPricesArrived>(this));
        iapManager->AddListener<IAPResultEvent>(On<&IAPView::OnBought>(this));
        storageManager->AddListener<StorageChangeCountEvent>(On<&IAPView::ShowCounts>(this));
    }

    // -- Coming and going

    void Open() override { Open(IAPViewTab::Credits, CloseAfterBuying::No); }
    void Open(IAPViewTab tab, CloseAfterBuying closeAfterBuying) override {
        if (AreEarned(tab)) return ShowGemSources(0);
        if (IsActive() && commonPanel->IsActive()) return SwitchViewTab(tab);
        OpenPanel(*commonPanel);
        iapUIController->BeginShopping(closeAfterBuying);
        OpenTab(tab);
    }
    void Open(IAPViewTab tab, int currencyAmount) override {
        if (AreEarned(tab)) return ShowGemSources(currencyAmount);
        OpenPanel(*dontEnoughCurrencyPanel);
        const MoreCurrencyOffer offer = iapUIController->BeginFastBuying(tab, currencyAmount);
        bestPriceFrame->SetActive(offer.IsDiscounted);
        shown = offer.Packs;
        ShowMoreCurrency();
    }
    void ShowMoreCurrency() {
        ShowSingleThings(*dontEnoughCurrencyContentPlace);
        FocusOn(*dontEnoughCurrencyContentPlace, 0);
    }
    /// Gems, where no store sells any.
    bool AreEarned(IAPViewTab tab) const { return tab == IAPViewTab::Gems && !HasTab(tab); }
    /// The shop stays open below, if it is.
    void ShowGemSources(int missing) {
        EnterMenu();
        gemSourcesView->Open(missing);
    }
    void EnterMenu() {
        if (!canvasManager->IsInGlobalView()) canvasManager->OpenGlobalView(GlobalView::Menu);
    }
    void OpenPanel(Object& panel) {
        if (IsActive()) Close();
        EnterMenu();
        BaseView::Open();
        commonPanel->SetActive(&panel == commonPanel.Get());
        dontEnoughCurrencyPanel->SetActive(&panel == dontEnoughCurrencyPanel.Get());
    }
    void Close() override {
        BaseView::Close();
        menuToolbarView->ChangeOpenMoneyIAPButton(false);
        menuToolbarView->ChangeOpenGemsIAPButton(false);
    }
    void HANDLER(CloseClicked)() { Close(); }

    // -- Tabs

    bool HasTab(IAPViewTab tab) const {
        if (tab == IAPViewTab::Credits) return true;  // there are adverts, too
        if (tab == IAPViewTab::Lootboxes && !loadSceneManager->IsAnyMissionSceneLoaded()) return false;
        return !iapManager->GetInAppsOfType(tab).empty();
    }
    void HANDLER(SwitchViewTab)(IAPViewTab tab) {
        if (tab == currentViewTab) return;
        iapUIController->BeginShopping(CloseAfterBuying::No);
        OpenTab(tab);
    }
    void HANDLER(StepTab)(int step) {
        const int count = static_cast<int>(switchButtons.size());
        const auto current = std::ranges::find(switchButtons, currentViewTab, &SwitchButton::TabType);
        int next = static_cast<int>(current - switchButtons.begin());
        do {
            next = (next + step + count) % count;
        } while (!HasTab(switchButtons[next].TabType));
        SwitchViewTab(switchButtons[next].TabType);
    }
    void OpenTab(IAPViewTab tab) {
        currentViewTab = HasTab(tab) ? tab : IAPViewTab::Credits;
        curTier = 0;
        focusedPack = -1;
        Repaint();
        scrollRect->SetNormalizedPosition({0, 0});
        FocusOn(PlaceOf(currentViewTab), 0);
    }
    void OnPricesArrived() {
        if (!IsActive()) return;
        if (!commonPanel->IsActive()) return ShowMoreCurrency();
        OpenTab(currentViewTab);
    }
    /// What can be had only once is gone then.
    void OnBought() {
        if (!IsActive() || !commonPanel->IsActive()) return;
        if (HasTab(currentViewTab)) {
            Repaint();
        } else {
            OpenTab(IAPViewTab::Credits);
        }
    }

    // -- What is seen

    void Repaint() {
        ShowCounts();
        ShowTabs();
        ShowPacks();
        ShowTiers();
        ShowAdsItem();
    }
    void ShowCounts() {
        ownedMoney->SetText(FormatNumber(storageManager->Money()));
        ownedGems->SetText(FormatNumber(storageManager->Gems()));
    }
    void ShowTabs() {
        menuToolbarView->ChangeOpenMoneyIAPButton(currentViewTab == IAPViewTab::Credits);
        menuToolbarView->ChangeOpenGemsIAPButton(currentViewTab == IAPViewTab::Gems);
        for (const SwitchButton& each : switchButtons) {
            each.button->Owner().SetActive(HasTab(each.TabType));
            each.button->SetChosen(each.TabType == currentViewTab);
            if (each.TabType == currentViewTab) helpText->SetText(localizationManager->Translate(each.Help));
        }
    }
    Rows& PlaceOf(IAPViewTab tab) {
        if (tab == IAPViewTab::Packages) return *packagePlace;
        return tab == IAPViewTab::Lootboxes ? *lootboxPlace : *currencyPlace;
    }
    void ShowPacks() {
        shown = iapManager->GetInAppsOfType(currentViewTab);
        Rows& place = PlaceOf(currentViewTab);
        for (Rows* each : {currencyPlace.Get(), packagePlace.Get(), lootboxPlace.Get()}) {
            each->Owner().SetActive(each == &place);
        }
        if (currentViewTab != IAPViewTab::Packages) return ShowSingleThings(place);
        place.Show<IAPViewPackItem>(shown, [this](IAPViewPackItem& item, const ManagedIAPInfo* info) {
            const IAPRewardContainer& rewards = info->GetRewardList();
            item.Repaint(*info, NameOf(*info), GetTierColor(rewards.RewardTier - 1), ContentsOf(rewards.RewardList),
                         [this, info] { iapUIController->IAPClicked(info->Id()); });
        });
    }
    void ShowSingleThings(Rows& place) {
        place.Show<IAPViewItem>(shown, [this](IAPViewItem& item, const ManagedIAPInfo* info) {
            item.Repaint(*info, NameOf(*info), [this, info] { iapUIController->IAPClicked(info->Id()); });
        });
    }
    std::string NameOf(const ManagedIAPInfo& info) const { return localizationManager->Translate(info.NameKey()); }
    /// Without what he wouldn't get.
    std::vector<ItemViewInfo> ContentsOf(std::vector<Reward> rewards) const {
        std::erase_if(rewards,
                      [this](const Reward& each) { return !databaseManager->FindInfo<IInfo>(each.RewardName); });
        return storageManager->GetUIRewardItems(rewards);
    }

    // -- Finding a pack

    void ScrollToItem(const std::string& iapID) override {
        const auto pack = std::ranges::find(shown, iapID, &ManagedIAPInfo::Id);
        if (pack != shown.end()) ScrollToItem(static_cast<int>(pack - shown.begin()));
    }
    void ScrollToItem(int index) {
        focusedPack = -1;
        Start(ScrollTo(FocusOn(PlaceOf(currentViewTab), index)));
    }
    Routine ScrollTo(Ref<RectTransform> tile) {
        co_await NextFrame();  // then it lies where it belongs
        if (!tile) co_return;
        scrollRect->Show(*tile);
        listPosition = scrollRect->NormalizedPosition().x;  // he hasn't moved it
    }
    /// Null when there is none.
    static RectTransform* FocusOn(Rows& place, int index) {
        Object* const tile = place.At(index);
        if (!tile) return nullptr;
        FindComponent<Button>(*tile)->TakeFocus();
        return FindComponent<RectTransform>(*tile);
    }

    // -- Tiers

    Color GetTierColor(int tier) const override {
        return tier >= 0 && tier < static_cast<int>(tierColors.size()) ? tierColors[tier] : Color{1, 1, 1, 1};
    }
    void ShowTiers() {
        std::vector<int> tiers;
        for (const ManagedIAPInfo* info : shown) {
            const int tier = info->GetRewardList().RewardTier;
            if (std::ranges::find(tiers, tier) == tiers.end()) tiers.push_back(tier);
        }
        tierButtonPlace->Owner().SetActive(currentViewTab == IAPViewTab::Packages);
        tierButtonPlace->Show<IAPTierButton>(tiers, [this](IAPTierButton& button, int tier) {
            button.Repaint(tier, GetTierColor(tier - 1), tier == curTier, [this, tier] { SelectTier(tier); });
        });
    }
    /// The one of the pack that he looks at is marked: the last one with the focus, until he moves the list.
    void FollowTier() {
        const float position = scrollRect->NormalizedPosition().x;
        const bool hasMoved = std::exchange(listPosition, position) != position;
        const Selectable* const focused = GetWorld().Get<Widgets>().GetFocus().Get();
        const int pack = focused ? packagePlace->IndexOf(focused->Owner()) : -1;
        if (std::exchange(focusedPack, pack) != pack && pack >= 0) {
            MarkTierOf(pack);
        } else if (hasMoved) {
            MarkTierOf(PackAt(position));
        }
    }
    /// The first one at the beginning of the list, and at its end the last.
    int PackAt(float position) const {
        const Rect view = scrollRect->GetRect().Local();
        int pack = 0;
        while (pack + 1 < std::ssize(shown) && RightOf(pack) < view.x + view.width * position) ++pack;
        return pack;
    }
    /// Seen from the list, since a camera may look at the menu from any side.
    float RightOf(int pack) const {
        const auto corners = FindComponent<RectTransform>(*packagePlace->At(pack))->WorldCorners();
        return scrollRect->Pose().PointToLocal(corners[2]).x;
    }
    void MarkTierOf(int pack) {
        if (pack < std::ssize(shown)) MarkTier(shown[pack]->GetRewardList().RewardTier);
    }
    void MarkTier(int tier) {
        if (std::exchange(curTier, tier) != tier) ShowTiers();
    }
    void SelectTier(int tier) {
        MarkTier(tier);
        const auto first = std::ranges::find_if(
            shown, [tier](const ManagedIAPInfo* info) { return info->GetRewardList().RewardTier == tier; });
        ScrollToItem(static_cast<int>(first - shown.begin()));
    }

    // -- Adverts

    void ShowAdsItem() {
        const bool isShown = currentViewTab == IAPViewTab::Credits || currentViewTab == IAPViewTab::Gems;
        adsViewItem->Owner().SetActive(isShown);
        const Reward reward = iapUIController->GetRewardForAds(currentViewTab);
        adsRewardText->SetText(std::to_string(reward.Count));
        adsRewardText->SetIcon(currentViewTab == IAPViewTab::Gems ? "icons/gem" : "icons/cash");
        ShowAdsStatus();
    }
    void ShowAdsStatus() {
        const bool isReady = adsManager->IsRewardReady();
        adsViewItem->SetInteractable(isReady);
        sandWatch->SetActive(!isReady);
        const float wait = adsManager->GetTimeToReward();
        adsStatusText->SetIcon(wait > 0 ? "icons/clock" : "");
        adsStatusText->SetText(wait > 0 ? TimeSpan::FromSeconds(std::ceil(wait)).Format("mm:ss")
                                        : localizationManager->Translate("WATCH"));
    }
    void OnFrame() override {
        adsStatusSlowUpdate.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
        if (commonPanel->IsActive() && currentViewTab == IAPViewTab::Packages) FollowTier();
    }
    void HANDLER(ADSItemClick)() { iapUIController->AdsClicked(currentViewTab); }
    void HANDLER(ExchangeClick)() { iapUIController->ExchangeClicked(); }
};

}  // namespace Vontra::Zan::Global::IAP
