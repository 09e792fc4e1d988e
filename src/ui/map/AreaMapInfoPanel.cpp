#include <algorithm>

#include "core/numbers/FormatNumber.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/layout/Rows.h"
#include "monetization/ads/IAdsManager.h"
#include "services/timer/UITimer.h"
#include "ui/map/AreaBuildingSummary.h"
#include "ui/map/AreaMapInfo.h"
#include "ui/map/AreaRow.h"
#include "ui/map/BaseMapInfoPanel.h"
#include "ui/map/IMapActions.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/QuestMapInfo.h"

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
    Ref<Image> PART(head);
    Ref<Text> PART(reputation);
    Ref<Bar> PART(reputationBar);
    Ref<Rows> PART(hints);
    Ref<UITimer> PART(timer);
    Ref<Object> PART(skipRow);
    Ref<Text> PART(skipPrice);
    Ref<Rows> PART(quests);
    Ref<Object> PART(income);
    Ref<Text> PART(totalIncome);
    Ref<Text> PART(availableIncome);
    Ref<Button> PART(collect);
    Ref<Rows> PART(garageSlots);
    Ref<Rows> PART(buildings);  // that pay

    Inject<IAdsManager> adsManager;
    Inject<IMapActions> mapActions;
    Inject<IMapUIController> mapUIController;

    float lastInfoTime = AreaMapInfo::NoTimer;  // s
    double lastRepaintTime = 0;                 // s, unscaled
    bool hasIncome = false;                     // that he could fetch

    void Repaint(const AreaMapInfo& info) override {
        for (const AreaStatePanel& each : areaStatePanels) {
            each.Panel->SetActive(each.State == info.AreaState);
            if (each.State == info.AreaState) head->SetColor(each.Color);
        }
        reputation->SetText(std::to_string(info.Reputation) + " / " + std::to_string(info.MaxReputation));
        reputationBar->SetShare(static_cast<float>(info.Reputation) / static_cast<float>(info.MaxReputation));
        hints->Show<Text>(info.GrayAreaHints, [](Text& text, const Mission::Area::GrayAreaHint& hint) {
            text.SetIcon(hint.Icon);
            text.SetText(hint.Text);
        });
        ShowTimer(info);
        ShowQuests(info.QuestsInArea);
        ShowBuildings(info.BuildingInfos);
    }

    // -- Until it is his

    void ShowTimer(const AreaMapInfo& info) {
        lastInfoTime = info.Timer;
        lastRepaintTime = GetTime().UnscaledNow();
        const bool isConnected = info.Timer != AreaMapInfo::NoTimer;
        timer->InternetConnection(isConnected);
        timer->DrawTimer(info.Timer);
        skipRow->SetActive(isConnected);
        skipPrice->SetIcon(info.SkipPriceCurrencyIcon);
        skipPrice->SetText(FormatPrice(info.SkipPrice));
    }
    void OnFrame() override {
        ShowCollect();
        if (lastInfoTime <= 0) return;
        const double left = lastInfoTime - (GetTime().UnscaledNow() - lastRepaintTime);
        if (left <= 0) return mapUIController->RefreshLastMapInfo();
        timer->DrawTimer(left);
    }

    // -- What is there

    /// First the one that takes the area over.
    void ShowQuests(std::vector<std::shared_ptr<IBaseMapInfo>> infos) {
        std::ranges::stable_partition(infos, [](const auto& info) {
            const auto* const quest = dynamic_cast<const QuestMapInfo*>(info.get());
            return quest && quest->LightGreenAreaUnlockReward != "None";
        });
        quests->Owner().SetActive(!infos.empty());
        quests->Show<AreaRow>(infos, [&](AreaRow& row, const auto& info) { ShowQuest(row, *info); });
    }
    void ShowQuest(AreaRow& row, const IBaseMapInfo& info) {
        const auto show = [&](int id, const std::string& icon, int stars) {
            row.Repaint(icon, info.Name, stars, "icons/star");
            row.OnClick(true, [this, id] { mapActions->AreaQuestClicked(id); });
        };
        if (const auto* const quest = dynamic_cast<const QuestMapInfo*>(&info)) {
            show(quest->ID, quest->MapIconSprite, quest->StarsValue);
        } else if (const auto* const several = dynamic_cast<const QuestWithDifficultsMapInfo*>(&info)) {
            show(several->ID, several->IconSprite, several->MaxAvailableStars);
        }
    }
    void ShowBuildings(const std::vector<AreaBuildingInfo>& infos) {
        const AreaBuildingSummary summary(infos);
        income->SetActive(!summary.Properties.empty());
        totalIncome->SetText(std::to_string(summary.TotalIncome));
        availableIncome->SetText(std::to_string(summary.AvailableIncome));
        hasIncome = summary.AvailableIncome > 0;
        ShowCollect();
        garageSlots->Owner().SetActive(!summary.GarageSlots.empty());
        garageSlots->Show<Text>(summary.GarageSlots, [](Text& text, const GarageSlotInfo& slot) {
            text.SetIcon(slot.SlotIcon);
            text.SetText(std::to_string(slot.SlotNumber));
        });
        buildings->Owner().SetActive(!summary.Properties.empty());
        buildings->Show<AreaRow>(summary.Properties, [&](AreaRow& row, const AreaBuildingInfo& building) {
            row.Repaint(building.Icon, "", building.Income, "icons/cash");
            row.OnClick(building.IncomeReady, [this, id = building.ID] { mapActions->AreaBuildingClicked(id); });
        });
    }

    void ShowCollect() { collect->SetInteractable(hasIncome && adsManager->IsRewardReady()); }  // it costs an advert

    void HANDLER(SkipAreaTimerClick)() { mapActions->SkipAreaTimerClicked(); }
    void HANDLER(AreaCollectPropertiesClick)() { mapActions->AreaCollectPropertiesClick(); }
};

}  // namespace Vontra::Zan::Global::Map
