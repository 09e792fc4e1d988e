#pragma once

#include <optional>

#include "core/Names.h"
#include "engine/physics/Queries.h"

namespace engine {
class Transform;
}

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

/// Looks for something before a swimmer that he can climb on to.
class WaterExitPointFinder {
public:
    WaterExitPointFinder(const Queries& queries, LayerMask mask) : queries(queries), filter(mask, Triggers::Ignored) {}

    /// Where he would stand then.
    std::optional<Vec3> CheckExitOverWater(const Transform& human, float waterHeight) const;

private:
    const Queries& queries;
    const Queries::Filter filter;
};

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor
