#pragma once

#include <array>

#include "engine/physics/Collider.h"
#include "player/humanoid/CollisionSensorType.h"
#include "player/presenters/BasePlayerPresenter.h"

namespace Vontra::Zan::Mission::Player {

/// Carries the player wherever he moves by himself: he has a body, finds ways, and feels what stands in his way.
class ComplexPlayerPresenter final : public BasePlayerPresenter {
    DECLARE_COMPONENT()
    float FIELD(defaultRigidbodyMass, 20, "kg", {1, 1e4});

public:
    void Setup(int id, Object& playerModelInstance, const Asset<Avatar>& animatorAvatar) override;
    void DeInit() override;
    PlayerModelType UsedModelType() const override { return PlayerModelType::Simple; }
    NavAgent* GetNavMeshAgent() const override;
    Body* GetRigidbody() const override;
    void SetRigidbodyMass(float mass) override;
    void ResetRigidbodyMass() override { SetRigidbodyMass(defaultRigidbodyMass); }

    void ToggleCollisionSensors(bool status);
    void CollisionSensorBlocked(CollisionSensorType sensorType, Collider& blocker);
    Collider* GetSensorBlocker(CollisionSensorType sensorType) const;  ///< null: the way is free
    bool IsSensorBlocked(CollisionSensorType sensorType) const { return GetSensorBlocker(sensorType); }
    void ResetSensors() { blockers = {}; }

private:
    std::array<Ref<Collider>, 3> blockers;  // by the type of the sensor
};

}  // namespace Vontra::Zan::Mission::Player
