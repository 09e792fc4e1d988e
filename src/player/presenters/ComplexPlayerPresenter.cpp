#include "player/presenters/ComplexPlayerPresenter.h"

#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/presenters/PlayerCollisionSensor.h"

namespace Vontra::Zan::Mission::Player {

DEFINE_COMPONENT(ComplexPlayerPresenter)

void ComplexPlayerPresenter::Setup(int id, Object& model, const Asset<Avatar>& animatorAvatar) {
    ToggleCollisionSensors(false);
    if (NavAgent* const agent = GetNavMeshAgent()) agent->SetEnabled(false);
    BasePlayerPresenter::Setup(id, model, animatorAvatar);
}

void ComplexPlayerPresenter::DeInit() {
    ResetSensors();
    ToggleCollisionSensors(false);
    if (NavAgent* const agent = GetNavMeshAgent()) agent->SetEnabled(false);
    BasePlayerPresenter::DeInit();
}

NavAgent* ComplexPlayerPresenter::GetNavMeshAgent() const { return FindComponent<NavAgent>(Owner()); }
Body* ComplexPlayerPresenter::GetRigidbody() const { return FindComponent<Body>(Owner()); }
void ComplexPlayerPresenter::SetRigidbodyMass(float mass) { GetRigidbody()->SetMass(mass); }

void ComplexPlayerPresenter::ToggleCollisionSensors(bool status) {
    for (PlayerCollisionSensor* const sensor : ComponentsBelow<PlayerCollisionSensor>(Owner(), Inactive::Included)) {
        sensor->Owner().SetActive(status);
    }
}

void ComplexPlayerPresenter::CollisionSensorBlocked(CollisionSensorType sensorType, Collider& blocker) {
    blockers.at(static_cast<size_t>(sensorType)) = &blocker;
}

Collider* ComplexPlayerPresenter::GetSensorBlocker(CollisionSensorType sensorType) const {
    return blockers.at(static_cast<size_t>(sensorType)).Get();
}

}  // namespace Vontra::Zan::Mission::Player
