#include <algorithm>

#include "engine/objects/Routine.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/graphics/Panel.h"
#include "progression/collections/CollectionSetViewItem.h"
#include "progression/collections/ICollectionManager.h"
#include "progression/collections/ICollectionView.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/CollectionInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Collection {

namespace {

struct CollectionViewTabPanel {
    CollectionViewTabType FIELD(Type);
    Ref<Panel> FIELD(ButtonSelectorBackImage);
    Ref<ScrollRect> FIELD(MainScroll);
    Ref<Rows> FIELD(MainContentPlace);
};

struct CollectionPanelStatus : ReturnablePanelStatus {
    CollectionViewTabType tab{};
};

}  // namespace

/// What lies hidden in the city, and how much of it he has found.
class CollectionView final : public ReturnableView, public virtual ICollectionView {
    COMPONENT()

    std::vector<CollectionViewTabPanel> FIELD(tabPanels);

    Inject<IDatabaseManager> databaseManager;
    Inject<ICollectionManager> collectionManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<Storage::IStorageManager> storageManager;

    int currentTab = 0;  // of tabPanels

    void Open() override { Open({}, CollectionViewTabType::Summary); }
    void Open(const std::string& collectionName, CollectionViewTabType tab) override {
        ReturnableView::Open();
        OpenTab(tab, collectionName);
    }
    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<CollectionPanelStatus>();
        status->tab = tabPanels[currentTab].Type;
        return status;
    }
    void Restore(const ReturnablePanelStatus& status) override {
        OpenTab(static_cast<const CollectionPanelStatus&>(status).tab);
    }

    // -- Tabs

    void HANDLER(TabButtonClick)(int type) { OpenTab(static_cast<CollectionViewTabType>(type)); }
    void HANDLER(StepTab)(int step) {
        const int count = static_cast<int>(tabPanels.size());
        OpenTab(tabPanels[(currentTab + step + count) % count].Type);
    }
    /// At that collection, or at the first one whose reward waits.
    void OpenTab(CollectionViewTabType type, const std::string& collectionName = {}) {
        for (size_t i = 0; i < tabPanels.size(); ++i) {
            const CollectionViewTabPanel& panel = tabPanels[i];
            const bool isOpen = panel.Type == type;
            if (isOpen) currentTab = static_cast<int>(i);
            panel.ButtonSelectorBackImage->SetChosen(isOpen);
            panel.MainScroll->Owner().SetActive(isOpen);
        }
        Repaint();
        JumpTo([&](const CollectionInfo& info) {
            return collectionName.empty() ? collectionManager->IsCollectionRewardReady(info)
                                          : info.GetName() == collectionName;
        });
    }

    // -- What is seen

    bool ShowsSets() const { return tabPanels[currentTab].Type == CollectionViewTabType::Repitable; }
    static bool IsSet(const CollectionInfo& info) { return dynamic_cast<const CollectionSetInfo*>(&info); }

    /// What is nearly complete comes first.
    std::vector<const CollectionInfo*> Shown() const {
        auto shown = databaseManager->GetAllInfoByType<CollectionInfo>();
        std::erase_if(shown, [&](const CollectionInfo* info) {
            const CollectionViewTabType tab = tabPanels[currentTab].Type;
            if (IsSet(*info)) return tab == CollectionViewTabType::Single;
            return tab == CollectionViewTabType::Repitable || !info->isRewardForSingle;
        });
        std::ranges::stable_sort(shown, std::greater(), [this](const CollectionInfo* info) {
            return collectionManager->GetCollectionProgress(*info);
        });
        return shown;
    }
    void Repaint() {
        Rows& place = *tabPanels[currentTab].MainContentPlace;
        if (ShowsSets()) {
            place.Show<CollectionSetViewItem>(Shown(), [this](CollectionSetViewItem& item, const CollectionInfo* info) {
                item.Repaint(SetInfoOf(static_cast<const CollectionSetInfo&>(*info)), [this, info] { Collect(*info); });
            });
        } else {
            place.Show<CollectionViewItem>(Shown(), [this](CollectionViewItem& item, const CollectionInfo* info) {
                item.Repaint(InfoOf(*info), [this, info] { Click(*info); });
            });
        }
    }
    CollectionViewInfo InfoOf(const CollectionInfo& info) const {
        return {localizationManager->Translate(info.titleKey), info.icon, collectionManager->GetCollectedCount(info),
                info.maxCount, collectionManager->IsCollectionRewardReady(info)};
    }
    const CollectionInfo& Find(const std::string& name) const { return databaseManager->GetInfo<CollectionInfo>(name); }
    CollectionSetViewInfo SetInfoOf(const CollectionSetInfo& set) const {
        CollectionSetViewInfo view{InfoOf(set), {}, {}};
        for (const auto& each : set.collectionsInSet) {
            CollectionViewInfo part = InfoOf(Find(each.CollectionName));
            part.MaxCount = each.NeededCount;
            view.InfoCollectionsInSet.push_back(part);
        }
        view.Rewards = storageManager->GetUIRewardItems(set.rewardContainer.rewards);
        const auto vipRewards = storageManager->GetUIRewardItems(set.rewardContainer.vipRewards);
        view.Rewards.insert(view.Rewards.end(), vipRewards.begin(), vipRewards.end());
        return view;
    }

    // -- One of them

    void Click(const CollectionInfo& info) {
        if (IsSet(info)) return OpenTab(CollectionViewTabType::Repitable, info.GetName());
        Collect(info);
    }
    void Collect(const CollectionInfo& info) {
        if (!collectionManager->IsCollectionRewardReady(info)) return;
        collectionManager->CollectReward(info);
        Repaint();
    }
    /// The keys begin with the first of that kind, or else with the first of all.
    template <class IsWanted>
    void JumpTo(IsWanted isWanted) {
        const auto shown = Shown();
        if (shown.empty()) return;
        const auto found = std::ranges::find_if(shown, [&](const auto* each) { return isWanted(*each); });
        const int index = found == shown.end() ? 0 : static_cast<int>(found - shown.begin());
        Object& row = *tabPanels[currentTab].MainContentPlace->At(index);
        if (auto* const set = FindComponent<CollectionSetViewItem>(row)) set->TakeFocus();
        if (auto* const item = FindComponent<CollectionViewItem>(row)) item->TakeFocus();
        Start(ScrollTo(FindComponent<RectTransform>(row)));
    }
    Routine ScrollTo(Ref<RectTransform> row) {
        co_await NextFrame();  // then it lies where it belongs
        tabPanels[currentTab].MainScroll->Show(*row);
    }
};

}  // namespace Vontra::Zan::Global::Collection
