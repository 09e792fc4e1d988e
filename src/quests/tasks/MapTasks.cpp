#include "progression/buildings/IBuildingManager.h"
#include "quests/tasks/AbstractTask.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/IMapView.h"
#include "world/area/IAreaManager.h"

// The player's areas and houses, and the map that shows them.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

class SelectAreaMapMarkTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(targetArea, "", "Areas");

    Inject<IAreaManager> areaManager;
    Inject<IMapUIController> mapUIController;

    void SetUpTask() override {
        mapUIController->SelectMark(areaManager->GetAreaID(targetArea));
        FinishTask();
    }
};

class SelectBuildingMapMarkTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(targetBuilding, "", "BuildingName");

    Inject<IBuildingManager> buildingManager;
    Inject<IMapUIController> mapUIController;

    void SetUpTask() override {
        mapUIController->SelectMark(buildingManager->GetBuildingID(targetBuilding));
        FinishTask();
    }
};

class WaitOpenMapTask final : public AbstractTask {
    COMPONENT()
    Inject<IMapView> mapView;

    void UpdateProcess() override {
        if (mapView->IsActive()) FinishTask();
    }
};

class WaitAreaStateTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(targetArea, "", "Areas");
    Area::AreaState FIELD(targetState);

    Inject<IAreaManager> areaManager;

    void UpdateProcess() override {
        if (areaManager->GetAreaState(targetArea) == targetState) FinishTask();
    }
};

/// Until the house has exactly that level.
class WaitBuildingLevelTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(targetBuilding, "", "BuildingName");
    int FIELD(targetLevel);

    Inject<IBuildingManager> buildingManager;

    void UpdateProcess() override {
        if (buildingManager->GetBuildingLevel(targetBuilding) == targetLevel) FinishTask();
    }
};

class SetBuildingLevelQuestTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(buildingName, "", "BuildingName");
    int FIELD(targetLevel);
    bool FIELD(canDegrade);   // else one that has more keeps it
    bool FIELD(toIdleState);  // if nothing changes, at least what is being built is ready

    Inject<IBuildingManager> buildingManager;

    void SetUpTask() override {
        const int level = buildingManager->GetBuildingLevel(buildingName);
        if (targetLevel > level || (targetLevel < level && canDegrade)) {
            buildingManager->SetBuildingLevel(buildingName, targetLevel);
        } else if (toIdleState && buildingManager->GetBuildingState(buildingName) == BuildingState::ProcessUpgrade) {
            buildingManager->SkipTimer(buildingName, false);
        }
        FinishTask();
    }
};

/// For nothing.
class SkipBuildingTimerQuestTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(buildingName, "", "BuildingName");

    Inject<IBuildingManager> buildingManager;

    void SetUpTask() override {
        buildingManager->SkipTimer(buildingName, false);
        FinishTask();
    }
};

class UnlockBuildingQuestTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(buildingName, "", "BuildingName");

    Inject<IBuildingManager> buildingManager;

    void SetUpTask() override {
        buildingManager->UnlockBuilding(buildingName);
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
