#pragma once

#include "combat/universaldialing/CollisionEnterFilter.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// A wall that nobody sees, before a part of the city that has not been downloaded.
class LocationLimiter final : public Component, public ContactReceiver, public IWithID {
    COMPONENT()

    int id = -1;
    IUniversalDialer* dialer = nullptr;
    CollisionEnterFilter collisionEnterFilter;

    void OnContact(const Collision& collision) override {
        if (dialer) collisionEnterFilter.Send(id, EntityIdOf(collision.other), collision, *dialer);
    }

public:
    void Init(int newID, IUniversalDialer& newDialer) {
        id = newID;
        dialer = &newDialer;
    }
    int ID() const override { return id; }
};

}  // namespace Vontra::Zan::Mission::LocationLimiter
