#pragma once

#include "core/pool/IPoolManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "progression/buildings/city/IBuildingGarages.h"
#include "progression/buildings/city/PlaceCleaner.h"
#include "services/factmanager/IFactManager.h"
#include "services/resourceloader/IResourceLoadManager.h"

namespace Vontra::Zan::Mission::Buildings {

/// What is inside a building, with who works there: it comes with the player, and goes when he leaves or when the
/// building has another level.
class BuildingRoom final : public Tracked {
public:
    explicit BuildingRoom(const Global::Buildings::Building& building) : building(building) {}

private:
    friend class BuildingRooms;

    const Global::Buildings::Building& building;
    ResourceState state{};
    int level = 0;  // that it belongs to
    Ref<Object> interior;
    std::vector<int> workers;
    double nextLoadTime = 0;  // s
};

class BuildingRooms {
public:
    void SetLayerMask(const LayerMask& mask) { cleaner.SetLayerMask(mask); }
    void Update(BuildingRoom& room, bool isInside, double now) const;

private:
    void Load(BuildingRoom& room, const std::string& resource) const;
    void Arrive(BuildingRoom& room, Object* interior) const;
    void LetWork(BuildingRoom& room) const;
    void Remove(BuildingRoom& room, double now) const;

    Inject<IResourceLoadManager> resourceLoadManager;
    Inject<IFactManager> factManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPoolManager> poolManager;
    Inject<IBuildingGarages> garages;
    PlaceCleaner cleaner;
};

}  // namespace Vontra::Zan::Mission::Buildings
