#pragma once

#include "engine/math/Curve.h"
#include "npc/SitPosition.h"
#include "player/presenters/HumanoidIKFollowTargets.h"
#include "vehicles/vehicle/DoorState.h"
#include "vehicles/vehicle/VehiclePart.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A seat and its door.
class VehicleSit : public VehiclePart {
public:
    Ref<Object> doorJoint;               ///< may be none
    Ref<Object> openPosition;            ///< where one stands to get in
    Ref<Object> sitPosition;             ///< where one's feet are
    Ref<Object> damageCheckSitPosition;  ///< foot of the upright cylinder that shots can hit someone in
    float damageCheckCylinderRadius = 0, damageCheckCylinderHeight = 0;  ///< m
    float maxOpenAngle = 75;  ///< degrees, turned to the right as seen from above
    float speedOpen = 3;      ///< 1/s; 0 or less: no door that moves, and always open
    Curve animationEasing = Curve::EaseInOut(0, 0, 1, 1);
    SitPosition sitPositionEnum = SitPosition::Driver;
    HumanoidIKFollowTargets humanoidIKFollowTargets;

    /// At once from wherever it is, or as a movement.
    void Open(bool withAnimation);
    void Close(bool withAnimation);
    bool IsOpen() const { return speedOpen <= 0 || currentState == DoorState::OPEN; }
    DoorState GetCurrentDoorState() const { return speedOpen > 0 ? currentState : DoorState::OPEN; }
    void SetCurrentDoorState(DoorState value) { currentState = value; }
    float GetCurrentAnimationProgress() const { return currentAnimationProgress; }  ///< 0 closed, 1 open
    void SetCurrentAnimationProgress(float value);
    void ToggleDamageCollider(bool value) const;
    bool IsSaddle() const { return !doorJoint; }
    /// To the left or the right of the vehicle: a saddle can be reached from both sides.
    void PutStep(bool isRight) const;
    /// Puts a body on the way that one climbs in from that step: at 0 it stands there, at 1 it sits.
    static void PutOnWayIn(Transform& body, const Object& step, const Object& seat, float share);
    /// One step of the door.
    void AnimationProcess(float deltaTime);

private:
    void RotateDoor();

    DoorState currentState = DoorState::CLOSE;
    float currentAnimationProgress = 0;
    float shownProgress = 0;  // as the door stands
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
