#pragma once

#include <cmath>

#include "engine/base/Tracked.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra {

/// A city of one row of sectors along the x axis, all of them alive unless a test says otherwise.
class FakeSectorManager : public Tracked, public virtual ISectorManager {
public:
    static constexpr int Count = 100;
    std::vector<int> active;  ///< all, if it is empty
    int updates = 0;

    bool IsInActiveSector(Vec3 pos) const override {
        const int sector = FindSector(pos);
        return sector != OutOfNet &&
               (active.empty() || std::find(active.begin(), active.end(), sector) != active.end());
    }
    int GetSector(Vec3 position) const override { return FindSector(position); }
    int FindSector(Vec3 position) const override {
        const int sector = static_cast<int>(std::floor(position.x / GetSectorSize()));
        return sector >= 0 && sector < Count ? sector : OutOfNet;
    }
    int GetSectorCount() const override { return Count; }
    std::vector<int> GetAroundSectors(int centerSector) const override {
        return {centerSector - 1, centerSector, centerSector + 1};
    }
    std::vector<int> GetAllActiveSectors() const override { return active; }
    float DistanceBetweenSectors(int sector1, int sector2) const override {
        return static_cast<float>(std::abs(sector1 - sector2));
    }
    float GetSectorSize() const override { return 50; }
    Vec3 GetSectorCenter(int sectorId) const override {
        return {(static_cast<float>(sectorId) + 0.5f) * GetSectorSize(), 0, 0};
    }
    Vec3 GetDynamicWorldCenter() const override { return {}; }
    void AddAdditionalTrackTransform(Object&) override {}
    void RemoveAdditionalTrackTransform(Object&) override {}
    using IEventController::RaiseEvent;
    void UpdateActiveSectorsNow() override { ++updates; }
};

}  // namespace Vontra
