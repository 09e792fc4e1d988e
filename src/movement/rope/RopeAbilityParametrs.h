#pragma once

#include "engine/objects/Template.h"
#include "movement/ability/AbilityInfo.h"

namespace Vontra::Zan::Mission::Ability::Rope {

/// For one kind of entity.
struct RopeParametrs {
    EntityType FIELD_AS(TargetType, "targetType");
    float FIELD(maxRopeDistance, 30, "m", {0, 200});
    float FIELD(force, 8, "m/s", {0, 100});  ///< that it is pulled with
};

struct RopeAbilityParametrs final : BaseAbilityParametrs {
    RECORD()
    std::vector<RopeParametrs> FIELD(ropeParametrs);  ///< walls take those of vehicles
    Template FIELD(ropeVisualControllerPrefab);
};

}  // namespace Vontra::Zan::Mission::Ability::Rope
