#pragma once

#include <optional>

#include "npc/presenters/BaseNPCPresenter.h"
#include "player/humanoid/CollisionSensorType.h"

namespace engine {
class Body;
}

namespace Vontra::Zan::Mission::NPC {

/// Who wants to know what stands in his way.
class ISensorReceiver {
public:
    virtual ~ISensorReceiver() = default;
    virtual void SensorBlocked(CollisionSensorType sensorType) = 0;
};

/// Carries who fights or flees.
class SmartNPCPresenter final : public BaseNPCPresenter {
    DECLARE_COMPONENT()
public:
    Body& GetRigidbody() const;
    /// Until the presenter is let go of.
    void SetSensorReceiver(ISensorReceiver* receiver) { sensorReceiver = receiver; }
    void SensorBlocked(CollisionSensorType sensorType) {
        if (sensorReceiver) sensorReceiver->SensorBlocked(sensorType);
    }
    void DeInit() override;
    /// Right before him, as high as his gun: from there he sees and shoots. Nothing without a gun.
    std::optional<Vec3> GetMuzzleProjection() const;

private:
    ISensorReceiver* sensorReceiver = nullptr;
};

/// A trigger below the presenter that feels obstacles on one side.
class SmartNPCCollisionSensor final : public Component, public TriggerReceiver {
    DECLARE_COMPONENT()
    CollisionSensorType FIELD(sensorType);

    void OnTriggerStay(Collider& other) override;
};

}  // namespace Vontra::Zan::Mission::NPC
