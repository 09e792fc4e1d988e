#include "progression/buildings/city/BuildingRooms.h"

namespace Vontra::Zan::Mission::Buildings {

using Global::Buildings::Building;
using Global::Buildings::BuildingObjectContainer;

namespace {

const std::string& ResourceOf(const Building& building) {
    return building.IsBuilt() ? building.Info->LevelInfo(building.CurrentLevel).interiorResourceName
                              : building.Info->notBuildedObjectinteriorResourceName;
}

}  // namespace

void BuildingRooms::Update(BuildingRoom& room, bool isInside, double now) const {
    if (room.state == ResourceState::ResourceIsLoading) return;
    if (room.state == ResourceState::None) {
        if (isInside && now >= room.nextLoadTime) Load(room, ResourceOf(room.building));
    } else if (!isInside || room.level != room.building.CurrentLevel) {
        Remove(room, now);
    }
}

void BuildingRooms::Load(BuildingRoom& room, const std::string& resource) const {
    room.level = room.building.CurrentLevel;
    if (IResourceLoadManager::ResourceIsNone(resource)) {
        room.state = ResourceState::ResourceLoaded;
        return LetWork(room);
    }
    room.state = ResourceState::ResourceIsLoading;
    resourceLoadManager->LoadResource(
        resource,
        [this, arriving = Ref<BuildingRoom>(&room)](Object* interior) {
            arriving ? Arrive(*arriving, interior) : resourceLoadManager->UnloadResource(interior);
        },
        EventContextType::Scene);
    factManager->SendEvent(EnteredInBuilding{room.building.Name()});
}

void BuildingRooms::Arrive(BuildingRoom& room, Object* interior) const {
    room.state = ResourceState::ResourceLoaded;
    room.interior = interior;
    const Building& building = room.building;
    if (!building.Object) {  // it goes with the next look at it
        if (interior) interior->SetActive(false);
        return;
    }
    if (interior) {
        const Transform& place = building.Object->GetInteriorPosition(room.level);
        interior->Pose().SetPose(place.Position(), place.Rotation());
        building.Object->OnInteriorLoadedUnloaded(room.level, true);
    }
    garages->Fill(building);
    LetWork(room);
}

void BuildingRooms::LetWork(BuildingRoom& room) const {
    if (!room.building.Object || room.level < 0) return;
    for (const NPCSpawnPoint& each : room.building.Object->GetLevelObject(room.level).NPCSpawnPoints) {
        if (!each.SpawnPoint) continue;
        const Transform& place = each.SpawnPoint->Pose();
        room.workers.push_back(pedestrianManager->SpawnGuardNPCOnPoint(each.NPC, place.Position(), place.Rotation()));
    }
}

void BuildingRooms::Remove(BuildingRoom& room, double now) const {
    constexpr double LocatedInBoundsTime = 5;  // s, between two of them
    resourceLoadManager->UnloadResource(room.interior.Get());
    room.interior = {};
    room.state = ResourceState::None;
    room.nextLoadTime = now + LocatedInBoundsTime;
    for (const int worker : std::exchange(room.workers, {})) {  // who has run away lives on
        if (Object* const model = pedestrianManager->RemovePedestrianControl(worker).model) {
            poolManager->ReturnToPool(model);
        }
    }
    const Building& building = room.building;
    garages->Release(building);
    if (!building.Object) return;
    building.Object->OnInteriorLoadedUnloaded(room.level, false);
    const BuildingObjectContainer& level = building.Object->GetLevelObject(building.CurrentLevel);
    cleaner.Clear(building, level.BuildingBounds, building.Object->Pose());
}

}  // namespace Vontra::Zan::Mission::Buildings
