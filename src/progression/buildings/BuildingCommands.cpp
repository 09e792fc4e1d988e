#include "core/ScriptCommands.h"
#include "progression/buildings/IBuildingManager.h"
#include "ui/map/IMapUIController.h"

namespace Vontra::Zan::Global::Buildings {

/// What scripts can do with buildings: `select Mechanic/GhettoGarage` shows it on the map, `build Mechanic/GhettoGarage
/// 1` gives him that level, and `building Mechanic/GhettoGarage 1` fails unless it has it.
class BuildingCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IBuildingManager> buildingManager;
    Inject<IMapUIController> mapUIController;

    void PostResolved() override {
        Add("select",
            [this](ScriptWords& words) { mapUIController->SelectMark(buildingManager->GetBuildingID(words.Text())); });
        Add("build", [this](ScriptWords& words) {
            const std::string building = words.Text();
            buildingManager->SetBuildingLevel(building, static_cast<int>(words.Number()));
        });
        Add("building", [this](ScriptWords& words) {
            const int level = buildingManager->GetBuildingLevel(words.Text());
            if (level != static_cast<int>(words.Number())) throw ScriptError("it has level " + std::to_string(level));
        });
    }
};

}  // namespace Vontra::Zan::Global::Buildings
