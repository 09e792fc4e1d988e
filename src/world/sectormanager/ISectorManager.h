#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::SectorManager {

struct SectorEvent : BaseEvent {};
struct SectorActivateEvent : SectorEvent {};
struct SectorDeactivateEvent : SectorEvent {};
struct SectorEventParametrs {
    std::vector<int> Sectors;
};

/// The squares that the city is divided into. Those round the player are active: there it lives.
class ISectorManager : public virtual IBean, public virtual IEventController<SectorEvent, SectorEventParametrs> {
public:
    static constexpr int OutOfNet = -1;

    /// False outside of the city too.
    virtual bool IsInActiveSector(Vec3 pos) const = 0;
    /// Throws for a place outside of the city.
    virtual int GetSector(Vec3 position) const = 0;
    /// The same, or OutOfNet.
    virtual int FindSector(Vec3 position) const = 0;
    virtual int GetSectorCount() const = 0;
    virtual std::vector<int> GetAroundSectors(int centerSector) const = 0;  ///< with that one
    virtual std::vector<int> GetAllActiveSectors() const = 0;
    virtual float DistanceBetweenSectors(int sector1, int sector2) const = 0;  ///< in sectors
    virtual float GetSectorSize() const = 0;                                   ///< m
    virtual Vec3 GetSectorCenter(int sectorId) const = 0;
    virtual Vec3 GetDynamicWorldCenter() const = 0;  ///< whom the camera follows

    /// The city lives round that object too.
    virtual void AddAdditionalTrackTransform(Object& trackTransform) = 0;
    virtual void RemoveAdditionalTrackTransform(Object& trackTransform) = 0;
    /// The player has jumped to another place.
    virtual void UpdateActiveSectorsNow() = 0;
};

}  // namespace Vontra::Zan::Mission::SectorManager

namespace Vontra {
using namespace Zan::Mission::SectorManager;
}
