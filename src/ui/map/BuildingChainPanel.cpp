#include "ui/map/BuildingChainPanel.h"

#include "engine/base/TimeSpan.h"
#include "engine/ui/graphics/Image.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/map/CurrencyPriceViewItem.h"

namespace Vontra::Zan::Global::Map {

namespace {

/// Whole days don't show.
std::string ClockText(float seconds) {
    const TimeSpan span = TimeSpan::FromSeconds(seconds);
    std::string text;
    for (const int part : {span.Hours(), span.Minutes(), span.Seconds()}) {
        if (!text.empty()) text += ':';
        text += static_cast<char>('0' + part / 10);
        text += static_cast<char>('0' + part % 10);
    }
    return text;
}

}  // namespace

/// A level that a building has to grow by. A press shows the building on the map.
class MechanicBuildingDependencyViewItem final : public Component {
    COMPONENT()
    Ref<Image> PART(back);
    Ref<Image> PART(icon);
    Ref<Text> PART(work);
    Ref<Text> PART(timeText);
    Ref<CurrencyPriceViewItem> PART(price);

    Inject<ILocalizationManager> localizationManager;
    Action<void()> clicked;

public:
    void Repaint(const MechanicBuildingDependencyMapInfo& info, Action<void()> action) {
        back->SetAlpha(info.IconWithBack ? 1 : 0);
        if (info.IconWithBack) back->SetColor(info.BackColor);
        icon->SetDrawing(info.Icon);
        work->SetText(localizationManager->Translate(info.IsNeedBuild ? "Buy" : "Upgrade"));
        timeText->SetText(ClockText(info.TimeToUpgrade));
        price->Repaint(info.CurrencyPrice);
        clicked = std::move(action);
    }
    void HANDLER(RowClicked)() { clicked(); }
};

void BuildingChainPanel::Open(const MechanicBuildingMapInfo& info) {
    Owner().SetActive(true);
    steps->Show<MechanicBuildingDependencyViewItem>(
        info.DependencyBuildings,
        [this](MechanicBuildingDependencyViewItem& row, const MechanicBuildingDependencyMapInfo& step) {
            row.Repaint(step, [this, id = step.BuildingID] { mapActions->AreaBuildingClicked(id); });
        });
    totalTime->SetText(ClockText(info.SummUpgradeTime));
    prices->Show<CurrencyPriceViewItem>(
        info.SummUpgradePrices,
        [](CurrencyPriceViewItem& row, const Buildings::CurrencyPrice& price) { row.Repaint(price); });
    startButton->SetInteractable(info.CanStartMultipleUpgrade);
    startButton->TakeFocus();
}

}  // namespace Vontra::Zan::Global::Map
