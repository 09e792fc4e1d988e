#include "ui/map/BuildingMapInfoPanel.h"

#include <cmath>

#include "core/extensions/Formatted.h"
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/objects/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "ui/map/MascotRow.h"

namespace Vontra::Zan::Global::Map {

namespace {

/// What waits for him is never more than that of one hour.
int PerHour(int count, float seconds) {
    constexpr double Hour = 3600;  // s
    return static_cast<int>(count / static_cast<double>(seconds) * Hour);
}

/// "-1.5h", and "-5:30" for less than an hour.
std::string ReductionText(float seconds) {
    constexpr int Hour = 3600, Minute = 60;  // s
    const int whole = static_cast<int>(seconds);
    if (whole < Hour) {
        const int rest = whole % Minute;
        return "-" + std::to_string(whole / Minute) + (rest < 10 ? ":0" : ":") + std::to_string(rest);
    }
    const int tenths = static_cast<int>(std::nearbyint(seconds / (Hour / 10)));
    return "-" + std::to_string(tenths / 10) + (tenths % 10 == 0 ? "" : "." + std::to_string(tenths % 10)) + "h";
}

void ShowReduction(Text& text, const std::string& icon, bool canReduce, float seconds) {
    text.SetIcon(canReduce ? icon : "icons/tick");
    text.SetText(canReduce ? ReductionText(seconds) : "");
}

}  // namespace

void BuildingMapInfoPanel::Repaint(const IBuildingMapInfo& info) {
    connected = timeManager->GetServerTime().has_value();
    const auto* const property = dynamic_cast<const PropertyBuildingMapInfo*>(&info);
    isMechanic = !property;
    description->SetText(info.Description);
    conquerArea->Owner().SetActive(info.BuildingState == Buildings::BuildingState::NotAvailable);
    conquerArea->SetText(Formatted(localizationManager->Translate("{0} must be yours first"), {info.AreaTitle}));
    const Buildings::CurrencyPrice price{"", info.UpgradePrice, info.UpgradePriceCurrencySprite};
    const bool isReady = property && property->Claimed && property->CollectReady;
    claim->SetActive(info.CanUpgrade && !info.Claimed);
    claimButton->Repaint(price);
    upgrade->SetActive(info.CanUpgrade && info.Claimed && connected && !isReady);
    upgradeButton->Repaint(price);
    property ? ShowProperty(*property) : ShowMechanic(dynamic_cast<const MechanicBuildingMapInfo&>(info));
    ShowTimer(info, isReady);
}

Button* BuildingMapInfoPanel::MainButton() const {
    for (const Ref<Object>& each : {claim, collect, upgrade, goTo, skip}) {
        if (each->IsActive()) return FindComponentBelow<Button>(*each);
    }
    return nullptr;
}

void BuildingMapInfoPanel::ShowProperty(const PropertyBuildingMapInfo& info) {
    HidePanels();
    mascots->Owner().SetActive(false);
    garageSlots->Owner().SetActive(false);
    goTo->SetActive(false);
    income->SetActive(true);
    incomeText->SetIcon(info.IncomeCurrencySprite);
    incomeText->SetText(FormatPrice(PerHour(info.IncomeCount, info.IncomeDeltaTime)));
    const bool isUpgrading = info.BuildingState == Buildings::BuildingState::ProcessUpgrade;
    moneyTransition->SetActive(connected && info.NextLvlIncomeCount > 0 && (isUpgrading || !info.CollectReady));
    if (info.NextLvlIncomeCount > 0) {
        transitionToText->SetIcon(info.NextLvlIncomeCurrencySprite);
        transitionToText->SetText(FormatPrice(PerHour(info.NextLvlIncomeCount, info.NextLvlIncomeDeltaTime)));
    }
}

void BuildingMapInfoPanel::ShowMechanic(const MechanicBuildingMapInfo& info) {
    mechanic = info;
    income->SetActive(false);
    moneyTransition->SetActive(false);
    mascots->Owner().SetActive(!info.MascotMapInfos.empty());
    mascots->Show<MascotRow>(info.MascotMapInfos, [&](MascotRow& row, const MascotMapInfo& mascot) {
        row.Repaint(mascot, [this, name = mascot.Mascot] { mapActions->MascotClicked(name); });
    });
    garageSlots->Owner().SetActive(!info.GarageSlotInfos.empty());
    garageSlots->Show<Text>(info.GarageSlotInfos, [](Text& text, const GarageSlotInfo& slot) {
        text.SetIcon(slot.SlotIcon);
        text.SetText(std::to_string(slot.SlotNumber));
    });
    const bool isOpen = info.Claimed && info.BuildingState == Buildings::BuildingState::Idle;
    goTo->SetActive(isOpen && !info.MascotMapInfos.empty());
    goToText->SetText(localizationManager->Translate("GoToButtonKey") + " " + info.Name);
    if (!info.CanUpgrade) HidePanels();
}

void BuildingMapInfoPanel::ShowTimer(const IBuildingMapInfo& info, bool collectReady) {
    lastInfoTime = info.Time;
    lastRepaintTime = GetTime().UnscaledNow();
    const bool isUpgrading = info.BuildingState == Buildings::BuildingState::ProcessUpgrade;
    const bool earns = !isMechanic && info.Claimed && info.BuildingState == Buildings::BuildingState::Idle;
    collect->SetActive(earns && collectReady);
    timeLeft->SetActive(isUpgrading || (earns && !collectReady));
    timer->InternetConnection(connected);
    timer->DrawTimer(info.Time);
    timerName->SetText(localizationManager->Translate(!isUpgrading   ? "Next money in"
                                                      : info.Claimed ? "Upgraded in"
                                                                     : "Yours in"));
    skip->SetActive(isUpgrading && connected);
    skipButton->Repaint({"", info.SkipUpgradePrice, info.SkipUpgradeCurrencySprite});
    canReduceForADS = info.CanReduceUpgradeTimeForADS;
    canReduceForVIP = info.CanReduceUpgradeTimeForVIP;
    ShowReduction(*reduceForADS, "icons/video", canReduceForADS, info.ReduceForADSTimeValue);
    ShowReduction(*reduceForVIP, "icons/crown", canReduceForVIP, info.ReduceForVIPTimeValue);
}

/// Who has had today's advert is told so by its button.
void BuildingMapInfoPanel::ToggleReductions() {
    const bool hasCharge = vipSubscriptionManager->CountOfCharges(VipChargeType::SpeedUpTimer) > 0;
    FindComponent<Button>(reduceForADS->Owner())->SetInteractable(!canReduceForADS || adsManager->IsRewardReady());
    FindComponent<Button>(reduceForVIP->Owner())->SetInteractable(canReduceForVIP && hasCharge);
}

void BuildingMapInfoPanel::OnFrame() {
    constexpr double UpdateRequestCooldown = 1;  // s
    ClosePanelsOnClickBehind();
    ToggleReductions();
    const double now = GetTime().UnscaledNow();
    const double left = lastInfoTime - (now - lastRepaintTime);
    if (timeLeft->IsActive() && connected && left > 0) timer->DrawTimer(left);
    const bool isOver = connected && timeLeft->IsActive() && lastInfoTime != IBuildingMapInfo::NoTimer && left <= 0;
    const bool hasChanged = connected != timeManager->GetServerTime().has_value();
    if ((!isOver && !hasChanged) || now - lastUpdateRequestTime <= UpdateRequestCooldown) return;
    lastUpdateRequestTime = now;
    mapUIController->RefreshLastMapInfo();
}

void BuildingMapInfoPanel::UpgradeClick() {
    isMechanic ? MechanicBuildingUpgradeClick() : mapActions->UpgradeBuildingClicked();
}

void BuildingMapInfoPanel::MechanicBuildingUpgradeClick() {
    if (!isMechanic || !mechanic.CanUpgrade || disconnectedUIController->OpenViewIfDisconnected()) return;
    HidePanels();
    mechanic.DependencyBuildings.size() > 1 ? chainPanel->Open(mechanic) : upgradePanel->Open(mechanic);
}

void BuildingMapInfoPanel::HidePanels() {
    upgradePanel->Owner().SetActive(false);
    chainPanel->Owner().SetActive(false);
}

void BuildingMapInfoPanel::ClosePanel() {
    BaseMapInfoPanel::ClosePanel();
    HidePanels();
}

/// In the tutorial they stay, as it points at them.
void BuildingMapInfoPanel::ClosePanelsOnClickBehind() {
    const Input& input = GetWorld().Get<Widgets>().GetInput();
    if (!input.Primary().isDown || gameModeManager->CurrentGameMode() == GameMode::GameModeType::Tutorial) return;
    for (Object* const panel : {&upgradePanel->Owner(), &chainPanel->Owner()}) {
        const RectTransform& rect = *FindComponent<RectTransform>(*panel);
        if (!rect.Local().Contains(rect.PointFromScreen(input.Primary().position))) panel->SetActive(false);
    }
}

}  // namespace Vontra::Zan::Global::Map
