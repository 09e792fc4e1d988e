#pragma once

#include "core/container/Inject.h"
#include "market/garages/IGarageManager.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "world/area/AreaState.h"

namespace Vontra::Zan::Global::Tutorial {

/// What everybody begins the game in the city with: a home, some money, a car and a kick.
class StartingKit {
public:
    void Give();
    /// To who has played without it for a while: nothing that he has got since becomes less.
    void GiveWhatIsMissing();

private:
    void SetArea(const char* area, Mission::Area::AreaState state);
    bool HasRoomForCar() const;
    bool HasRoomForAbility() const;

    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IGarageManager> garageManager;
    Inject<IBuildingManager> buildingManager;
};

}  // namespace Vontra::Zan::Global::Tutorial
