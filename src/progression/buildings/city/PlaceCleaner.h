#pragma once

#include "combat/universaldialing/AreaCleaner.h"
#include "player/manager/IPlayerManager.h"
#include "progression/buildings/Building.h"

namespace Vontra::Zan::Mission::Buildings {

/// Makes room in a building: whoever is in the way goes, and the player finds himself before the door.
class PlaceCleaner {
public:
    void SetLayerMask(const LayerMask& mask) { areaCleaner.SetLayerMask(mask); }
    /// `box`: seen from that place.
    void Clear(const Global::Buildings::Building& building, const Bounds& box, const Transform& place) const;

private:
    Inject<IPlayerManager> playerManager;
    Inject<IUniversalDialer> universalDialer;
    AreaCleaner areaCleaner;
};

}  // namespace Vontra::Zan::Mission::Buildings
