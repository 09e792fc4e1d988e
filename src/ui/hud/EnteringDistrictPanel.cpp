#include "ui/hud/EnteringDistrictPanel.h"

#include <cstdio>

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Hud {

void EnteringDistrictPanel::OpenPanel(const EnteringDistrictInfo& info) {
    using Area::AreaState;
    districtIcon->SetDrawing(info.DistrictIcon);
    districtName->SetText(info.DistrictName);
    districtName->SetColor(info.AreaColor);
    danger->SetActive(info.AreaState == AreaState::Red);
    reputation->Owner().SetActive(info.AreaState == AreaState::Gray);
    reputationBar->Owner().SetActive(info.AreaState == AreaState::Gray);
    reputation->SetText(std::to_string(info.CurrentReputation) + " / " + std::to_string(info.MaxReputation));
    reputationBar->SetShare(info.AreaReputationProgress);
    timer->Owner().SetActive(info.AreaState == AreaState::LightGreen && info.Connected);
    timeLeftInSeconds = info.TimeLeftInSeconds;
    ShowTimeLeft();
    std::string levels;
    for (const AreaBuildingInfo& each : info.BuildingInfos) {
        if (!each.Icon.empty())
            levels += std::to_string(each.CurrentLevel) + "/" + std::to_string(each.MaxLevel) + "  ";
    }
    buildings->Owner().SetActive(info.AreaState == AreaState::Green);
    buildings->SetText(levels);
    Owner().SetActive(true);
}

void EnteringDistrictPanel::OnFrame() {
    if (!timer->Owner().IsActive()) return;
    timeLeftInSeconds -= GetTime().Delta();
    ShowTimeLeft();
}

void EnteringDistrictPanel::ShowTimeLeft() {
    const int left = static_cast<int>(Max(timeLeftInSeconds, 0));
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", left / 3600, left / 60 % 60, left % 60);
    timer->SetText(text);
}

}  // namespace Vontra::Zan::Mission::Hud
