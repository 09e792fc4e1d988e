#pragma once

#include <string>

#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "npc/police/IPolicemanHolder.h"
#include "vehicles/car/CarBehaviourType.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/vehicle/IVehicleManager.h"

namespace Vontra::Zan::Mission::SmartCars {

/// Cars whose drivers have a will of their own.
class ISmartCarManager : public virtual IVehicleManager,
                         public virtual IPolicemanHolder,
                         public virtual IAerostatAttacherManager,
                         public virtual IKickableManager,
                         public virtual IRopeDraggableManager,
                         public virtual IJumperReactableManager,
                         public virtual IStatusEffectReceiverManager,
                         public virtual ITelekinesisReactable {
public:
    /// Its id; -1 without a name. Who is named sits in it, the driver first.
    virtual int SpawnSmartCar(const std::string& carName, const std::vector<std::string>& npcNames, Vec3 position,
                              Quat rotation) = 0;
    virtual void SetCarBehaviour(int id, CarBehaviourType behaviourType) = 0;
    virtual int GetManagedCarCount() const = 0;
    virtual std::vector<IComplexCarPresenter*> GetShownCars() const = 0;
};

}  // namespace Vontra::Zan::Mission::SmartCars

namespace Vontra {
using namespace Zan::Mission::SmartCars;
}
