#include "core/pool/IPoolManager.h"
#include "engine/ui/graphics/Bar.h"
#include "monetization/ads/IAdsManager.h"
#include "ui/map/AreaBuildingSummary.h"
#include "ui/map/AreaMapInfo.h"
#include "ui/map/AreaRow.h"
#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/IMapActions.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/QuestMapInfo.h"
#include "ui/timer/UITimer.h"

namespace Vontra::Zan::Global::Map {

namespace {

/// What shows only as long as an area is in that state, and the colour of the card's head.
struct AreaStatePanel {
    Mission::Area::AreaState FIELD(State);
    Ref<Object> FIELD(Panel);
    engine::Color FIELD(Color);
};

}  // namespace

/// Whose an area is, what the player can do about that, and what he gets from it.
class AreaMapInfoPanel final : public MapInfoPanelFor<AreaMapInfo>, public virtual IBean {
    COMPONENT()

    std::vector<AreaStatePanel> FIELD(areaStatePanels);
    Template FIELD(hintRow);
    Template FIELD(row);   // a quest, or a building that pays
    Template FIELD(slot);  // places in garages
    Ref<Image> PART(head);
    Ref<Text> PART(reputation);
    Ref<Bar> PART(reputationBar);
    Ref<Object> PART(hints);
    Ref<UITimer> PART(timer);
    Ref<Button> PART(skip);
    Ref<Text> PART(skipPrice);
    Ref<Object> PART(quests);
    Ref<Object> PART(income);
    Ref<Text> PART(totalIncome);
    Ref<Text> PART(availableIncome);
    Ref<Button> PART(collect);
    Ref<Object> PART(garageSlots);
    Ref<Object> PART(buildings);

    Inject<IPoolManager> poolManager;
    Inject<IAdsManager> adsManager;
    Inject<IMapActions> mapActions;
    Inject<IMapUIController> mapUIController;

    std::vector<Ref<Object>> createdObjects;    // from the pool, for what is shown now
    float lastInfoTime = AreaMapInfo::NoTimer;  // s
    double lastRepaintTime = 0;                 // s, unscaled

    template <class T>
    T& GetFromPoolInHolder(const Template& prefab, Object& holder) {
        T& item = *poolManager->GetFromPool<T>(prefab, holder);
        createdObjects.emplace_back(&item.Owner());
        return item;
    }

    void Repaint(const AreaMapInfo& info) override {
        for (const Ref<Object>& each : createdObjects) poolManager->ReturnToPool(each.Get());
        createdObjects.clear();
        for (const AreaStatePanel& each : areaStatePanels) {
            each.Panel->SetActive(each.State == info.AreaState);
            if (each.State == info.AreaState) head->SetColor(each.Color);
        }
        reputation->SetText(std::to_string(info.Reputation) + " / " + std::to_string(info.MaxReputation));
        reputationBar->SetShare(static_cast<float>(info.Reputation) / static_cast<float>(info.MaxReputation));
        for (const Mission::Area::GrayAreaHint& hint : info.GrayAreaHints) {
            Text& text = GetFromPoolInHolder<Text>(hintRow, *hints);
            text.SetIcon(hint.Icon);
            text.SetText(hint.Text);
        }
        ShowTimer(info);
        quests->SetActive(!info.QuestsInArea.empty());
        for (const auto& quest : info.QuestsInArea) ShowQuest(*quest);
        ShowBuildings(info.BuildingInfos);
    }

    // -- Until it is his

    void ShowTimer(const AreaMapInfo& info) {
        lastInfoTime = info.Timer;
        lastRepaintTime = GetTime().UnscaledNow();
        const bool isConnected = info.Timer != AreaMapInfo::NoTimer;
        timer->InternetConnection(isConnected);
        timer->DrawTimer(info.Timer);
        skip->Owner().SetActive(isConnected);
        skipPrice->SetIcon(info.SkipPriceCurrencyIcon);
        skipPrice->SetText(std::to_string(info.SkipPrice));
    }
    void OnFrame() override {
        if (lastInfoTime <= 0) return;
        const double left = lastInfoTime - (GetTime().UnscaledNow() - lastRepaintTime);
        if (left <= 0) return mapUIController->RefreshLastMapInfo();
        timer->DrawTimer(left);
    }

    // -- What is there

    void ShowQuest(const IBaseMapInfo& info) {
        AreaRow& shown = GetFromPoolInHolder<AreaRow>(row, *quests);
        const auto show = [&](int id, const std::string& icon, int stars) {
            shown.Repaint(icon, info.Name, stars, "icons/star");
            shown.OnClick(true, [this, id] { mapActions->AreaQuestClicked(id); });
        };
        if (const auto* const quest = dynamic_cast<const QuestMapInfo*>(&info)) {
            show(quest->ID, quest->MapIconSprite, quest->StarsValue);
            if (quest->LightGreenAreaUnlockReward != "None") shown.Owner().SetSiblingIndex(0);
        } else if (const auto* const several = dynamic_cast<const QuestWithDifficultsMapInfo*>(&info)) {
            show(several->ID, several->IconSprite, several->MaxAvailableStars);
        }
    }
    void ShowBuildings(const std::vector<AreaBuildingInfo>& infos) {
        const AreaBuildingSummary summary(infos);
        income->SetActive(!summary.Properties.empty());
        totalIncome->SetText(std::to_string(summary.TotalIncome));
        availableIncome->SetText(std::to_string(summary.AvailableIncome));
        collect->SetInteractable(summary.AvailableIncome > 0 && adsManager->IsRewardReady());
        garageSlots->SetActive(!summary.GarageSlots.empty());
        for (const GarageSlotInfo& each : summary.GarageSlots) {
            Text& text = GetFromPoolInHolder<Text>(slot, *garageSlots);
            text.SetIcon(each.SlotIcon);
            text.SetText(std::to_string(each.SlotNumber));
        }
        buildings->SetActive(!summary.Properties.empty());
        for (const AreaBuildingInfo& each : summary.Properties) {
            AreaRow& shown = GetFromPoolInHolder<AreaRow>(row, *buildings);
            shown.Repaint(each.Icon, "", each.Income, "icons/cash");
            shown.OnClick(each.IncomeReady, [this, id = each.ID] { mapActions->AreaBuildingClicked(id); });
        }
    }

    void HANDLER(SkipAreaTimerClick)() { mapActions->SkipAreaTimerClicked(); }
    void HANDLER(AreaCollectPropertiesClick)() { mapActions->AreaCollectPropertiesClick(); }
};

}  // namespace Vontra::Zan::Global::Map
