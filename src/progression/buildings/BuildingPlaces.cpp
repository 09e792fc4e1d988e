#include <algorithm>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "progression/buildings/BuildingHelper.h"
#include "progression/buildings/IBuildingCards.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/IBuildings.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Global::Buildings {

/// Shows buildings where they stand: in the city at their levels, and on the map.
class BuildingPlaces final : public Component, public virtual IPostResolved, public Mission::Map::IMapMarkOwner {
    COMPONENT()

    Inject<IBuildings> buildings;
    Inject<IBuildingManager> buildingManager;
    Inject<IBuildingCards> cards;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<Mission::Map::IMapMarks> mapMarks;

    struct Mark {
        const Building* What;
        Vec3 Position;
        Quat Rotation;
    };
    Ref<BuildingHelper> location;  // has all places of the city
    std::vector<Mark> marks;       // there

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&BuildingPlaces::OnSceneLoaded>(this));
        buildingManager->AddListener<BuildingUpgradedEvent>(On<&BuildingPlaces::OnBuildingUpgraded>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.scene || !parameters.sceneContainer) return;
        const SceneType type = parameters.sceneContainer->sceneType;
        if (type != SceneType::Location && type != SceneType::SubLocation) return;
        BuildingHelper* const helper = FindHelper(*parameters.scene);
        if (type == SceneType::Location) ShowOnMap(helper);
        if (!helper) return;
        for (BuildingObject* const object : helper->GetBuildingObjects()) {
            RunLogged("a building can't be shown", [&] {
                Building& building = buildings->Get(object->GetBuildingName());
                building.Object = object;
                object->SetLevel(building.CurrentLevel);
            });
        }
    }
    void ShowOnMap(BuildingHelper* helper) {
        location = helper;
        marks.clear();
        if (!helper) return;
        for (const BuildingPlace& place : helper->GetBuildingPlaces()) {
            RunLogged("the plan of the city has a place for nothing", [&] {
                Building& building = buildings->Get(place.BuildingName);
                const MechanicBuildingInfo* const shop = building.AsMechanic();
                if (shop && !shop->homeBuilding) building.Mark.BackColor = cards->GetBackColor(building);
                marks.push_back({&building, place.Position, place.Rotation});
            });
        }
        for (const auto& building : buildings->All()) {
            if (std::ranges::find(marks, building.get(), &Mark::What) != marks.end()) continue;
            LogError("the plan of the city has no place for " + building->Name());
        }
    }
    static BuildingHelper* FindHelper(const engine::Scene& scene) {
        for (const Object* const root : scene.Roots()) {
            if (auto* const helper = FindComponent<BuildingHelper>(*root)) return helper;
        }
        return nullptr;
    }
    void OnBuildingUpgraded(const BuildingEventParametrs& upgraded) {
        const Building& building = buildings->Get(upgraded.BuildingName);
        if (building.Object) building.Object->SetLevel(upgraded.BuildingLevel);
    }

    // -- The map

    void OnStep() override {
        if (!location) return;
        for (const Mark& mark : marks) {
            if (mark.What->IsLocked) continue;
            const MapIconType type = mark.What->Info->mapIconType;
            mapMarks->SetMapIcon(mark.What->ID, type, mark.Position, mark.Rotation, TemplateFor(type), this);
        }
    }
    static MapIconTemplateType TemplateFor(MapIconType type) {
        if (type == MapIconType::PlayerHome || type == MapIconType::BuildingHome) {
            return MapIconTemplateType::BuildingHome;
        }
        return type == MapIconType::Property ? MapIconTemplateType::Building : MapIconTemplateType::Mechanic;
    }
    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        Building* const building = buildings->Find(id);
        if (!building) return nullptr;
        buildings->FinishIfReady(*building);
        gameNotificationsManager->RemoveGameNotification(id);  // he looks at it
        return cards->GetBuildingMapInfo(*building);
    }
    Mission::Map::SpecialMapIconInfo GetSpecialMapIconInfo(int id) const override {
        const Building* const building = buildings->Find(id);
        return building ? building->Mark : Mission::Map::SpecialMapIconInfo();
    }
    void MapIconClicked(int id) override {
        if (Building* const building = buildings->Find(id)) building->Mark.StickerEnable = false;
    }
};

}  // namespace Vontra::Zan::Global::Buildings
