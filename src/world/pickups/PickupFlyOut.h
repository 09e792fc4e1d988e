#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::Pickups {

class IPickupManager;

/// A pickup in the air. Its trigger finds out where it lands.
class PickupFlyOut final : public Component, public TriggerReceiver {
    COMPONENT()

    LayerMask FIELD(groundLayerMask, LayerMask::Visible());

public:
    void Init(IPickupManager& manager, int newId, Vec3 velocity, Collider* ignoredCollider);
    void Deinit();
    float GetLifeTime() const;  ///< s

private:
    void OnTriggerEnter(Collider& other) override;

    Ref<IPickupManager> pickupManagerLink;
    int id = -1;
    Ref<Collider> lastIgnoredCollider;
    double initTime = 0;
};

}  // namespace Vontra::Zan::Mission::Pickups

namespace Vontra {
using namespace Zan::Mission::Pickups;
}
