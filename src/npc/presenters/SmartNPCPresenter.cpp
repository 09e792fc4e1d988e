#include "npc/presenters/SmartNPCPresenter.h"

#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::NPC {

DEFINE_COMPONENT(SmartNPCPresenter)
DEFINE_COMPONENT(SmartNPCCollisionSensor)

Body& SmartNPCPresenter::GetRigidbody() const { return *FindComponent<Body>(Owner()); }

void SmartNPCPresenter::DeInit() {
    sensorReceiver = nullptr;
    BaseNPCPresenter::DeInit();
}

std::optional<Vec3> SmartNPCPresenter::GetMuzzleProjection() const {
    constexpr float BeforeHim = 0.2f;  // m
    const Object* const muzzle = GetWeaponMuzzle();
    if (!muzzle) return {};
    const Transform& model = GetModel().Pose();
    return model.ToWorld().Point({0, model.PointToLocal(muzzle->Pose().Position()).y, BeforeHim});
}

void SmartNPCCollisionSensor::OnTriggerStay(Collider& other) {
    auto* const presenter = FindComponentAbove<SmartNPCPresenter>(Owner());
    if (!other.IsTrigger() && !other.Owner().IsUnder(presenter->Owner())) presenter->SensorBlocked(sensorType);
}

}  // namespace Vontra::Zan::Mission::NPC
