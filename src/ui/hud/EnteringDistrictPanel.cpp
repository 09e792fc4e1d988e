#include "ui/hud/EnteringDistrictPanel.h"

#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Mission::Hud {

void EnteringDistrictPanel::OpenPanel(const EnteringDistrictInfo& info) {
    using Area::AreaState;
    onButtonClick = info.OnButtonClick;
    districtGround->SetColor(info.AreaColor);
    districtIcon->SetDrawing(info.DistrictIcon);
    districtName->SetText(info.DistrictName);
    danger->SetActive(info.AreaState == AreaState::Red);

    const bool isFoughtOver = info.AreaState == AreaState::Gray;
    reputation->Owner().SetActive(isFoughtOver);
    reputation->SetText(std::to_string(info.CurrentReputation) + " / " + std::to_string(info.MaxReputation));
    reputationBar->Owner().SetActive(isFoughtOver);
    reputationBar->SetShare(info.AreaReputationProgress);
    reputationBar->SetColor(info.ReadyToClaiming ? enableQuestColor : disableQuestColor);

    timeLeftInSeconds = info.TimeLeftInSeconds;
    info.AreaState == AreaState::LightGreen ? timer->OpenTimer() : timer->CloseTimer();
    timer->InternetConnection(info.Connected);
    timer->DrawTimer(timeLeftInSeconds);

    buildings->Owner().SetActive(info.AreaState == AreaState::Green);
    own->SetActive(info.AreaState == AreaState::Green && info.BuildingInfos.empty());
    ShowBuildings(info.BuildingInfos);
    Owner().SetActive(true);
}

void EnteringDistrictPanel::ShowBuildings(const std::vector<AreaBuildingInfo>& infos) {
    const auto hasIcon = [](const AreaBuildingInfo& info) { return !info.Icon.empty(); };
    buildings->Show<Text>(infos | std::views::filter(hasIcon), [](Text& level, const AreaBuildingInfo& info) {
        level.SetIcon(info.Icon);
        level.SetText(std::to_string(info.CurrentLevel) + "/" + std::to_string(info.MaxLevel));
    });
}

void EnteringDistrictPanel::OnFrame() {
    if (!timer->IsOpen()) return;
    timeLeftInSeconds -= GetTime().Delta();
    timer->DrawTimer(timeLeftInSeconds);
}

void EnteringDistrictPanel::DetailsClicked() {
    if (onButtonClick) onButtonClick();
}

}  // namespace Vontra::Zan::Mission::Hud
