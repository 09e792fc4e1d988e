#include <algorithm>

#include "core/Manager.h"
#include "engine/math/Random.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/district/CarForSpawn.h"
#include "world/district/IDistrictManager.h"
#include "world/district/LocationDistricts.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::District {

namespace {

template <class Entry>
const Entry& Pick(const std::vector<Entry>& entries, Random& random) {
    float all = 0, sum = 0;
    for (const Entry& each : entries) all += each.Chance;
    const float share = random.Share() * all;
    for (const Entry& each : entries) {
        sum += each.Chance;
        if (share < sum) return each;
    }
    return entries.back();
}

}  // namespace

class DistrictManager final : public Component, public virtual IDistrictManager, public virtual IPostResolved {
    COMPONENT()

    SpawnTable FIELD(DefaultSectorSpawn);  // of quarters without a table; it has at least one of each
    std::string FIELD(DefaultArea, "None", "Areas");

    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;

    static constexpr uint64_t Seed = 1002;
    Random random{Seed};
    const LocationDistricts* currentDistricts = nullptr;  // null until a location has loaded
    CarForSpawn carForSpawn;                              // the last one that was asked for

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&DistrictManager::OnSceneLoad>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const std::string name = LocationDistricts::DistrictNamePrefix + loadSceneManager->GetCurrentLocationName();
        currentDistricts = &databaseManager->GetInfo<LocationDistricts>(name);
    }

    const CityPlan* Plan() const {
        return currentDistricts && currentDistricts->plan ? &*currentDistricts->plan : nullptr;
    }
    const Quarter* QuarterAt(Vec3 place) const { return Plan() ? Plan()->QuarterAt(FromAbove(place)) : nullptr; }
    std::string GetAreaForSector(int sector, Vec3 position) const override {
        if (sector == ISectorManager::OutOfNet) return "None";
        if (!Plan()) return DefaultArea;
        const Quarter* const quarter =
            QuarterAt(position == Vec3() ? sectorManager->GetSectorCenter(sector) : position);
        return quarter ? quarter->area : "None";
    }

    const SpawnTable& TableOf(int sector) const {
        const Quarter* const quarter =
            sector == ISectorManager::OutOfNet ? nullptr : QuarterAt(sectorManager->GetSectorCenter(sector));
        if (!quarter) return DefaultSectorSpawn;
        const auto isIt = [&](const auto& each) { return &each.value == quarter; };
        const std::string& name = std::ranges::find_if(Plan()->quarters, isIt)->name;
        for (const SpawnTable& table : currentDistricts->SpawnDistribution) {
            if (std::ranges::find(table.Quarters, name) != table.Quarters.end()) return table;
        }
        return DefaultSectorSpawn;
    }
    std::string GetPedestrianForSector(int sector) override {
        const SpawnTable& table = TableOf(sector);
        return Pick(table.NPCDistribution.empty() ? DefaultSectorSpawn.NPCDistribution : table.NPCDistribution, random)
            .NpcId;
    }
    const CarForSpawn& GetCarForSector(int sector) override {
        const SpawnTable& own = TableOf(sector);
        const SpawnTable& table = own.CarDistribution.empty() ? DefaultSectorSpawn : own;
        carForSpawn.VehicleName = Pick(table.CarDistribution, random).VehicleName;
        carForSpawn.NPCName = table.Drivers.empty() ? DefaultSectorSpawn.Drivers : table.Drivers;
        return carForSpawn;
    }
};

}  // namespace Vontra::Zan::Mission::District
