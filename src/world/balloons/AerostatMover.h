#pragma once

#include <memory>

#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "core/container/Inject.h"
#include "world/balloons/AerostatController.h"
#include "world/balloons/IAerostatManager.h"
#include "world/balloons/IAerostatMover.h"

namespace Vontra::Zan::Mission::Aerostat {

/// What all owners of things on balloons share: they only say where they keep the controller of each thing.
class AerostatMover : public virtual IAerostatMover, public virtual IAerostatAttacherManager {
public:
    void MoveAerostatToPoint(int attachedObjectId, Vec3 point) override;
    AerostatAttachPoint GetAttachPoint(int attachedObjectId) const override;
    void BlowBallon(int attachedObjectId) override;
    void StopFollow(int attachedObjectId) override;

protected:
    using Controller = std::shared_ptr<AerostatController>;

    /// Null: it hangs on something of another manager.
    virtual Controller* ControllerOf(int id) const = 0;
    /// Hooks a new balloon to a thing that has none, and lets it rise as high as such things do.
    AerostatController& Hang(int id, Body& body, Vec3 worldAttachPoint, AerostatPower power = {});

    Inject<IAerostatManager> aerostatManager;

private:
    AerostatController* Find(int id) const;
};

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
