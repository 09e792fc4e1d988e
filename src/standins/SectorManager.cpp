/*
 * Treats the whole world as sector 0, which is always active. Tracked objects and update requests
 * are ignored, because there is no set of sectors to recalculate.
 */
#include "core/Manager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::StandIns {

/// The city has one sector.
class SectorManager final : public Component, public virtual ISectorManager {
    COMPONENT()

    bool IsInActiveSector(Vec3) const override { return true; }
    int GetSector(Vec3) const override { return 0; }
    int FindSector(Vec3) const override { return 0; }
    int GetSectorCount() const override { return 1; }
    // Lists sector 0 itself, so code that walks the surroundings still visits the one sector there
    // is.
    std::vector<int> GetAroundSectors(int) const override { return {0}; }
    std::vector<int> GetAllActiveSectors() const override { return {0}; }
    float DistanceBetweenSectors(int, int) const override { return 0; }
    // Doesn't bound the sector: a point 5000 from the centre still belongs to sector 0.
    float GetSectorSize() const override { return 1000; }
    Vec3 GetSectorCenter(int) const override { return {}; }
    Vec3 GetDynamicWorldCenter() const override { return {}; }
    void AddAdditionalTrackTransform(Object&) override {}
    void RemoveAdditionalTrackTransform(Object&) override {}
    void UpdateActiveSectorsNow() override {}
};

}  // namespace Vontra::StandIns
