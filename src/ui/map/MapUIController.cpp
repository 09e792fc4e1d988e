#include "core/Manager.h"
#include "engine/input/Pointer.h"
#include "market/IMarketView.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/IMechanicsManager.h"
#include "monetization/ads/IAdsManager.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingManager.h"
#include "quests/questmanager/IMapQuests.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/yesno/IYesNoView.h"
#include "ui/disconnected/IDisconnectedUIController.h"
#include "ui/map/IMapActions.h"
#include "ui/map/IMapFilter.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/IMapView.h"
#include "ui/menu/IMenuToolbarView.h"
#include "world/area/IAreaManager.h"
#include "world/map/IMapManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/metro/IMetroManager.h"

namespace Vontra::Zan::Global::Map {

namespace {

const std::vector<MapIconType>& IconsOf(IconSortButtonType group) {
    using enum MapIconType;
    static const std::vector<MapIconType> groups[] = {
        {MyProperty},
        {StartQuestPoint},
        {StartQuestPoint, QuestLine1, QuestLine2, QuestLine3, PistolQuest, RifleQuest, ShotgunQuest, SMGQuest, CarQuest,
         TryWeaponQuest, MotoQuest, BossQuest, OffroadQuest, MainQuest},
        {NotBoughtProperty},
        {PlayerHome, TankPlace, HelicopterPlace, HospitalPlace, PolicePlace, PortPlace, BuildingHome, BuildingMascotLab,
         BuildingMascotClothes, BuildingMascotAviation, BuildingMascotVehicle, BuildingMascotMilitary,
         BuildingMascotGym, BuildingMascotArmory},
        {MetroStation},
    };
    return groups[static_cast<int>(group)];
}

}  // namespace

class MapUIController final : public BaseUIController,
                              public virtual IMapUIController,
                              public virtual IMapFilter,
                              public virtual IMapActions {
    COMPONENT()

    Inject<IMapView> mapView;
    Inject<IMapManager> mapManager;
    Inject<IMenuToolbarView> toolbarView;
    Inject<IYesNoView> yesNoView;
    Inject<Disconnected::IDisconnectedUIController> disconnectedUIController;
    Inject<IAdsManager> adsManager;
    Inject<IBuildingManager> buildingManager;
    Inject<IBuildingActions> buildingActions;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMarketView> marketView;
    InjectMission<IMapQuests> questManager;
    InjectMission<IMetroManager> metroManager;
    InjectMission<IAreaManager> areaManager;

    static constexpr int None = -1;

    int selectMarkID = None;

    void OnOpen() override {
        BaseUIController::OnOpen();
        toolbarView->SetGoToMenuButtonStatus(true);
        toolbarView->ToggleBackButtonStatus(false);
    }
    void OnClose() override {
        BaseUIController::OnClose();
        ResetSelectedMark();
        toolbarView->ToggleBackButtonStatus(true);
    }
    void OnFocus() override { adsManager->ToggleBanner(true); }
    void OnFocusLost() override { adsManager->ToggleBanner(false); }
    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override { return mapManager->GetPanelStatus(); }
    void SetPanelStatus(const ReturnablePanelStatus* status) override {
        mapManager->SetPanelStatus(status);
        OnOpen();
    }

    // Marks

    void OnMapClicked(Pointer& pointer) override {
        const Vec3 place = mapManager->ScreenPointToMapWorldPoint(pointer.position, pointer.pressCamera.Get());
        std::vector<OutMapIconInfo> marks;
        const bool hitsSome = mapManager->GetPressedMarks(place, marks);
        std::erase_if(marks, [this](const OutMapIconInfo& mark) { return mark.ID == selectMarkID; });
        if (!marks.empty()) {
            return marks.back().Type == MapIconType::UserMark ? mapManager->RemoveUserMark()
                                                              : SelectMark(marks.back().ID);
        }
        mapView->CloseInfoPanel();
        ResetSelectedMark();
        if (hitsSome || mapManager->IsHidden(MapIconType::UserMark)) return;
        mapManager->IsHaveUserMark() ? mapManager->RemoveUserMark() : mapManager->SetUserMark(place);
    }

    void SelectMark(int id) override {
        if (!mapView->IsActive()) mapView->Open();
        if (id == selectMarkID) return;
        mapManager->SetHighlitedMarkID(id);
        selectMarkID = id;
        if (IMapMarkOwner* const owner = mapManager->FindMarkOwner(id)) owner->MapIconClicked(id);
        const auto info = FindMapInfo();
        if (!info) {  // what showed before belongs to another mark
            mapManager->MoveBigMapCenterToMark(id, nullptr);
            return mapView->CloseInfoPanel();
        }
        mapManager->MoveBigMapCenterToMark(id, &mapView->GetTransformForCentrize());
        mapView->ShowInfoPanel(*info);
    }
    void ResetSelectedMark() override {
        selectMarkID = None;
        mapManager->SetHighlitedMarkID(None);
    }
    void SelectBuildingByMechanicLevel(const std::string& mechanicName, int mechanicLevel) override {
        SelectMark(buildingManager->GetBuildingID(
            mechanicsManager->GetBuildingForUpgradeMechanicToLevel(mechanicName, mechanicLevel)));
        mapView->UpgradeMechanicBuildingClick();
    }
    void RefreshLastMapInfo() override {
        if (selectMarkID == None) return;
        if (const auto info = FindMapInfo()) mapView->RefreshInfoPanel(*info);
    }

    /// What is known of the selected mark, or null.
    std::unique_ptr<IBaseMapInfo> FindMapInfo() const {
        IMapMarkOwner* const owner = mapManager->FindMarkOwner(selectMarkID);
        return owner ? owner->GetMapInfo(selectMarkID) : nullptr;
    }

    void ShowIconsBySortType(IconSortButtonType group) override { mapManager->ShowIcons(IconsOf(group)); }
    void HideIconsBySortType(IconSortButtonType group) override { mapManager->HideIcons(IconsOf(group)); }
    void ResetSort() override { mapManager->ResetHidedIcons(); }

    // What he does about the selected one

    void CreatePathToPosition() override { mapManager->PaveRouteToMark(selectMarkID); }

    void StartMissionClicked(const std::string& selectedItemName) override {
        if (questManager) TellWhyNot(questManager->StartQuestFromMap(selectMarkID, selectedItemName));
    }
    void SelectDifficultQuestClicked(int index, const std::string& selectedItemName) override {
        if (!questManager) return;
        TellWhyNot(questManager->StartDifficultQuestFromMap(selectMarkID, index, selectedItemName));
    }
    void TellWhyNot(CanStartQuestResult result) {
        if (result != CanStartQuestResult::StartAvaialble) yesNoView->OpenForNotAvailableQuest(result);
    }
    void GoToStation() override {
        if (metroManager) metroManager->OnChangeStation(selectMarkID);
    }

    void SkipAreaTimerClicked() override {
        if (areaManager) areaManager->SkipTimer(selectMarkID);
        RefreshLastMapInfo();
    }
    void AreaCollectPropertiesClick() override {
        if (!adsManager->IsRewardReady()) return;
        adsManager->RunRewardAds([self = Ref<MapUIController>(this), id = selectMarkID](AdsResult result) {
            if (!self || !self->areaManager || result != AdsResult::Finished) return;
            self->areaManager->CollectAreaIncome(id);
            self->RefreshLastMapInfo();
        });
    }
    void AreaQuestClicked(int id) override {
        SelectMark(id);
        mapManager->PaveRouteToMark(id);
    }
    void AreaBuildingClicked(int id) override {
        mapManager->MoveBigMapCenterToMark(id, &mapView->GetTransformForCentrize());
    }

    // Buildings

    void UpgradeBuildingClicked() override {
        if (disconnectedUIController->OpenViewIfDisconnected()) return;
        buildingActions->StartUpgradeBuilding(selectMarkID);
        RefreshLastMapInfo();
    }
    void SkipForGemsClicked() override {
        buildingActions->SkipTimer(selectMarkID, true);
        RefreshLastMapInfo();
    }
    void ReduceUpgradeTimeForADSClicked() override {
        if (!buildingActions->IsReduceForADSReady(selectMarkID)) return TellThatOneIsEnough();
        if (!adsManager->IsRewardReady()) return;
        adsManager->RunRewardAds([self = Ref<MapUIController>(this), id = selectMarkID](AdsResult result) {
            if (!self || result != AdsResult::Finished) return;
            self->buildingActions->ReduceTimerForADS(id);
            self->RefreshLastMapInfo();
        });
    }
    void TellThatOneIsEnough() {
        YesNoViewConfig notice;
        notice.MessageKey = "CantReduceUpgradeTimeForAds";
        notice.FirstButtonConfig.ButtonTextKey = "OK";
        notice.SecondButtonConfig.Disactive = true;
        yesNoView->OpenWithSpecificConfig(std::move(notice));
    }
    void ReduceUpgradeTimeForVipChargeClicked() override {
        if (buildingActions->ReduceTimerForVIPCharge(selectMarkID)) RefreshLastMapInfo();
    }
    void CollectBuildingIncomeClicked() override {
        mapManager->PaveRouteToMark(selectMarkID);
        mapManager->MoveBigMapCenterToMark(selectMarkID, nullptr);
        ResetSelectedMark();
        mapView->CloseInfoPanel();
    }
    void GoToBuildingClick() override {
        const int level = buildingActions->GetBuildingLevel(selectMarkID);
        const std::vector<std::string> sellers = buildingActions->GetMascotsNamesForLevel(selectMarkID, level);
        if (sellers.empty()) return;
        sellers.size() == 1 ? marketView->OpenForMascot(sellers.front()) : marketView->Open();
    }
    void MascotClicked(const std::string& mascot) override {
        if (buildingActions->GetBuildingLevel(selectMarkID) >= 0) marketView->OpenForMascot(mascot);
    }
    void UpgradePanelMascotClicked(const std::string& mascot) override {
        const MascotInfo* const seller = mascotManager->GetMascotInfo(mascot);
        if (!seller) return;
        marketView->OpenForPreviewMascotUpgrade(mascot, mechanicsManager->GetMechanicLevel(seller->mechanicName) + 1);
    }
};

}  // namespace Vontra::Zan::Global::Map
