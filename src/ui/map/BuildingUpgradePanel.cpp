#include "ui/map/BuildingUpgradePanel.h"

#include "ui/map/MascotRow.h"

namespace Vontra::Zan::Global::Map {

void BuildingUpgradePanel::Open(const MechanicBuildingMapInfo& info) {
    Owner().SetActive(true);
    heading->SetText(localizationManager->Translate(info.Claimed ? "With the next level" : "Once it is yours"));
    mascots->Owner().SetActive(!info.NextLevelMascotMapInfos.empty());
    mascots->Show<MascotRow>(info.NextLevelMascotMapInfos, [this](MascotRow& row, const MascotMapInfo& mascot) {
        row.Repaint(mascot, [this, name = mascot.Mascot] { mapActions->UpgradePanelMascotClicked(name); });
    });
    garageSlots->Owner().SetActive(!info.NextLevelGarageSlotInfos.empty());
    garageSlots->Show<Text>(info.NextLevelGarageSlotInfos, [](Text& text, const GarageSlotInfo& slot) {
        text.SetIcon(slot.SlotIcon);
        text.SetText("+" + std::to_string(slot.SlotNumber));
    });
    label->SetText(localizationManager->Translate(info.Claimed ? "UPGRADE" : "BUY IT"));
    startButton->Repaint({"", info.UpgradePrice, info.UpgradePriceCurrencySprite});
    FindComponent<Button>(startButton->Owner())->TakeFocus();
}

}  // namespace Vontra::Zan::Global::Map
