#pragma once

#include "combat/universaldialing/ICollisionEnter.h"
#include "engine/objects/Component.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

/// On a part with a body of its own: tells the thing that it belongs to what it bumps into.
class CollisionEnterRouter final : public Component, public ContactReceiver {
    DECLARE_COMPONENT()
public:
    Ref<ICollisionEnter> CollisionEnterReciever;

private:
    void OnContact(const Collision& collision) override {
        if (CollisionEnterReciever) CollisionEnterReciever->CollisionEnterReceived(collision);
    }
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::CollisionEnter;
}
