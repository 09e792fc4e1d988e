#include "market/itemdetails/ItemStatView.h"

#include "core/extensions/Formatted.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

namespace {

/// 30, or 12.2
std::string WithOneDecimal(float value) {
    const int tenths = RoundToInt(value * 10);
    const std::string whole = std::to_string(tenths / 10);
    return tenths % 10 == 0 ? whole : whole + "." + std::to_string(std::abs(tenths % 10));
}

std::string Percent(float value) { return "+" + std::to_string(RoundToInt(value)) + "%"; }

}  // namespace

void ItemStatView::Repaint(const HolderStatInfo& info, const DescriptionShower& showDescription) {
    iconImage->SetDrawing(info.StatIcon);
    nameText->SetText(info.StatName);
    description = info.StatDescription;
    show = showDescription;
    ToggleDescription(false);
    ShowValues(info);
}

void ItemStatView::OnClick() {
    show(description, [row = Ref<ItemStatView>(this)] {
        if (row) row->ToggleDescription(false);
    });
    ToggleDescription(true);
}

void ItemStatSliderView::ShowValues(const HolderStatInfo& info) {
    const float full = info.MaxValue > 0 ? info.MaxValue : 1;
    currentValueSlider->SetShare(info.CurrentValue / full);
    currentValueSlider->SetGain(info.UpgradedValue > 0 ? (info.UpgradedValue - info.CurrentValue) / full : 0);
    currentValueText->SetText(info.TimeText.empty()
                                  ? WithOneDecimal(info.CurrentValue)
                                  : Formatted(info.TimeText, {WithOneDecimal(1 / info.CurrentValue)}));
}

void ItemStatPercentView::ShowValues(const HolderStatInfo& info) {
    const std::string now = Percent(info.CurrentValue), then = Percent(info.UpgradedValue);
    const bool isMore = info.UpgradedValue > 0 && then != now;
    currentProcentText->SetText(now);
    upgradedImage->SetActive(isMore);
    upgradedProcentText->Owner().SetActive(isMore);
    upgradedProcentText->SetText(then);
}

}  // namespace Vontra::Zan::Global::Market::ItemDetails
