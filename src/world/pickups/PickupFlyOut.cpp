#include "world/pickups/PickupFlyOut.h"

#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::Pickups {

void PickupFlyOut::Init(IPickupManager& manager, int newId, Vec3 velocity, Collider* ignoredCollider) {
    pickupManagerLink = &manager;
    id = newId;
    lastIgnoredCollider = ignoredCollider;
    initTime = GetTime().Now();
    FindComponent<Body>(Owner())->SetVelocity(velocity);
}

void PickupFlyOut::Deinit() {
    pickupManagerLink = {};
    id = -1;
    lastIgnoredCollider = {};
}

float PickupFlyOut::GetLifeTime() const { return static_cast<float>(GetTime().Now() - initTime); }

void PickupFlyOut::OnTriggerEnter(Collider& other) {
    const bool isGround = !other.IsTrigger() && groundLayerMask.Has(other.Owner().Layer());
    if (!pickupManagerLink || !isGround || lastIgnoredCollider.Get() == &other) return;
    pickupManagerLink->FlyOutLanded(id, Pose().Position());
}

}  // namespace Vontra::Zan::Mission::Pickups
