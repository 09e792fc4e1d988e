#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Common::TestHelpers {

using namespace engine;

/// Remembers that something came into its trigger. As an outline it is red until then, and green from then on.
class TestTrigger final : public Component, public TriggerReceiver {
    DECLARE_COMPONENT()
public:
    bool TriggerChecked = false;

private:
    void OnTriggerEnter(Collider&) override { TriggerChecked = true; }
    void OnAfterFrame() override;
};

}  // namespace Vontra::Zan::Common::TestHelpers
