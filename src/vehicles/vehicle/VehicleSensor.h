#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A box beside or before a car that notices what is in it.
class VehicleSensor final : public Component, public TriggerReceiver {
    COMPONENT()
public:
    bool IsBlocked = false;  ///< something is, or was, in it since the last ResetState

    void SetStartCenterAndSize(Vec3 center, Vec3 size);
    /// Makes it longer to the front.
    void SetZExpand(float expand);
    void ResetExpand() { SetZExpand(0); }
    void ResetState() { IsBlocked = false; }
    void SetActiveSensor(bool value) { Owner().SetActive(value); }

private:
    void OnTriggerStay(Collider& other) override;

    BoxCollider& Trigger() const;

    Vec3 startSize, startCenter;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
