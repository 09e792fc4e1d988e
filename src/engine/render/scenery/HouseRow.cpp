#include "engine/data/Assets.h"
#include "engine/render/scenery/SceneryView.h"
#include "engine/render/scenery/Street.h"

namespace engine {

/// Houses like those of a street, side by side along x from their object. Their fronts look along -z.
class HouseRow final : public SceneryView {
    COMPONENT()

    Asset<Street> FIELD(street);
    float FIELD(length, 60, "m");
    int FIELD(seed, 1);

    Scenery Build(Models& models) const override { return street ? street->BuildRow(length, seed, models) : Scenery(); }
};

}  // namespace engine
