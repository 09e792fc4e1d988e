#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::Pickups {

/// On a pickup's model: it turns while it waits.
class PickupObject final : public Component {
    COMPONENT()

    Ref<Object> FIELD(rotatePivot);  ///< none: all of it
    float FIELD(rotateSpeed, 20, "degrees/s");

public:
    void Rotate(float delta);
};

}  // namespace Vontra::Zan::Mission::Pickups

namespace Vontra {
using namespace Zan::Mission::Pickups;
}
