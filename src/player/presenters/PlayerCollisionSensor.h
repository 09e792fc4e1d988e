#pragma once

#include "core/Manager.h"
#include "engine/physics/Collision.h"
#include "player/humanoid/CollisionSensorType.h"

namespace Vontra::Zan::Mission::Player {

/// A trigger below the player's presenter that feels obstacles on one side.
class PlayerCollisionSensor final : public Component, public TriggerReceiver {
    COMPONENT()
    CollisionSensorType FIELD(sensorType);

    void OnTriggerStay(Collider& other) override;
};

}  // namespace Vontra::Zan::Mission::Player
