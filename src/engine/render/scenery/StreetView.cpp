#include "engine/data/Assets.h"
#include "engine/render/scenery/SceneryView.h"
#include "engine/render/scenery/Street.h"

namespace engine {

/// A street with its houses and all that stands in it, along z from its object.
class StreetView final : public SceneryView {
    COMPONENT()

    Asset<Street> FIELD(street);

    Scenery Build(Models& models) const override { return street ? street->Build(models) : Scenery(); }
};

}  // namespace engine
