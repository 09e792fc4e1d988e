#pragma once

#include "core/runtimeid/RuntimeID.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Common::Weapon::ShootingRange {

/// What is shot at on the range.
class ShootingRangeTarget final : public Component, public IWithID {
    DECLARE_COMPONENT()
    int FIELD(id);

public:
    int ID() const override { return id; }
};

}  // namespace Vontra::Zan::Common::Weapon::ShootingRange
