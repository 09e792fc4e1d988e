#include "player/presenters/PlayerCollisionSensor.h"

#include "engine/physics/Collider.h"
#include "player/presenters/ComplexPlayerPresenter.h"

namespace Vontra::Zan::Mission::Player {

void PlayerCollisionSensor::OnTriggerStay(Collider& other) {
    auto* const presenter = FindComponentAbove<ComplexPlayerPresenter>(Owner());
    if (!other.IsTrigger() && !other.Owner().IsUnder(presenter->Owner())) {
        presenter->CollisionSensorBlocked(sensorType, other);
    }
}

}  // namespace Vontra::Zan::Mission::Player
