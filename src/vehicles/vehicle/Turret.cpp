#include "vehicles/vehicle/Turret.h"

#include "engine/physics/HingeJoint.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(SimpleTurret)
DEFINE_COMPONENT(NonPhysicsTurret)
DEFINE_COMPONENT(PhysicsTurret)

namespace {

/// The direction to a point, but at most so many degrees from straight ahead.
Vec3 AheadTowards(Vec3 point, float degrees) {
    if (Angle(Vec3::Forward(), point) <= degrees) return point;
    Vec3 axis = Cross(Vec3::Forward(), point);
    if (axis.SquaredLength() < 1e-10f) axis = Vec3::Up();  // right behind: one way is as good as the other
    return Quat::AngleAxis(degrees, axis.Normalized()) * Vec3::Forward();
}

void TurnTowards(Object& part, Vec3 direction, float degrees) {
    if (direction.SquaredLength() < 1e-10f) return;
    part.Pose().SetLocalRotation(RotateTowards(part.Pose().LocalRotation(), Quat::Look(direction), degrees));
}

}  // namespace

void Turret::ResetPositionsRotations() { SetCurrentPosition(initPosition); }

TurretPosition Turret::CurrentPosition() const {
    if (!IsWhole()) return {};
    return {turretTower->Pose().LocalPosition(), turretTower->Pose().LocalRotation(),
            turretBarrel->Pose().LocalRotation()};
}

void Turret::SetCurrentPosition(const TurretPosition& value) {
    if (!IsWhole()) return;
    turretTower->Pose().SetLocalPosition(value.TowerStartLocalPosition);
    turretTower->Pose().SetLocalRotation(value.TowerStartLocalRotation);
    turretBarrel->Pose().SetLocalRotation(value.BarrelStartLocalRotation);
}

void Turret::AimBarrel(Vec3 pointSeenFromTower, float elevation, float depression, float degrees) {
    const Vec3 upOrDown(0, pointSeenFromTower.y, pointSeenFromTower.z);
    TurnTowards(*turretBarrel, AheadTowards(upOrDown, upOrDown.y >= 0 ? elevation : depression), degrees);
}

void NonPhysicsTurret::AimProcess(Vec3 aimPosition, float delta) {
    if (!IsWhole()) return;
    Vec3 heading = turretBase->Pose().PointToLocal(aimPosition).Flat();
    if (limitTraverse) heading = AheadTowards(heading, heading.x >= 0 ? rightTraverse : leftTraverse);
    TurnTowards(*turretTower, heading, turnTowerRate * delta);
    AimBarrel(turretTower->Pose().PointToLocal(aimPosition), elevation, depression, turnRate * delta);
}

void PhysicsTurret::SetupTurret(Body* body) {
    turretJoint->Connect(body);
    turretRigidBody->SetKinematic(!body);
}

void PhysicsTurret::AimProcess(Vec3 aimPosition, float delta) {
    if (!turretRigidBody || !turretBarrel) return;
    const Vec3 point = turretRigidBody->Pose().PointToLocal(aimPosition);
    turretRigidBody->AddLocalTorque({0, point.Normalized().x * rotationTorque, 0}, forceMode);
    AimBarrel(point, elevation, depression, turnRate * delta);
}

}  // namespace Vontra::Zan::Mission::Vehicle
