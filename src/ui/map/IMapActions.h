#pragma once

#include <string>

#include "services/panelmanager/IReturnablePanel.h"
#include "services/panelmanager/IUIController.h"

namespace engine {
struct Pointer;
}

namespace Vontra::Zan::Global::Map {

/// What the player does on the map's screen. It is about the selected mark.
class IMapActions : public virtual IUIController, public virtual IReturnablePanel {
public:
    /// Selects the mark there, or sets the player's own.
    virtual void OnMapClicked(Pointer& pointer) = 0;
    virtual void ResetSelectedMark() = 0;
    virtual void CreatePathToPosition() = 0;

    // The item is the one that he takes along, or empty.
    virtual void StartMissionClicked(const std::string& selectedItemName) = 0;
    virtual void SelectDifficultQuestClicked(int index, const std::string& selectedItemName) = 0;
    virtual void GoToStation() = 0;

    // About an area.
    virtual void SkipAreaTimerClicked() = 0;
    /// What its buildings have earned, for an advert.
    virtual void AreaCollectPropertiesClick() = 0;
    virtual void AreaQuestClicked(int id) = 0;
    virtual void AreaBuildingClicked(int id) = 0;

    // About a building.
    virtual void UpgradeBuildingClicked() = 0;
    virtual void SkipForGemsClicked() = 0;
    virtual void ReduceUpgradeTimeForADSClicked() = 0;
    virtual void ReduceUpgradeTimeForVipChargeClicked() = 0;
    /// His money lies there, and the map shows him the way.
    virtual void CollectBuildingIncomeClicked() = 0;
    /// To what is sold there.
    virtual void GoToBuildingClick() = 0;
    virtual void MascotClicked(const std::string& mascot) = 0;
    /// To what he will sell with the next level.
    virtual void UpgradePanelMascotClicked(const std::string& mascot) = 0;
};

}  // namespace Vontra::Zan::Global::Map
