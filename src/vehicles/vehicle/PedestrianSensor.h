#pragma once

#include "combat/universaldialing/ITriggerEnter.h"
#include "engine/objects/Component.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A box before a car that tells its driver who comes into it.
class PedestrianSensor final : public Component, public TriggerReceiver {
    COMPONENT()
public:
    Ref<ITriggerEnter> TriggerEnterReceiver;

    void SetCenter(Vec3 value) { Trigger().SetCenter(value); }
    void SetExpand(Vec3 size) { Trigger().SetSize(size); }
    void SetActiveSensor(bool value) { Owner().SetActive(value); }

private:
    void OnTriggerEnter(Collider& other) override {
        if (TriggerEnterReceiver) TriggerEnterReceiver->TriggerEnterReceived(other);
    }
    BoxCollider& Trigger() const;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
