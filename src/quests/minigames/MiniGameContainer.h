#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::MiniGame {

/// What he can play with in a location, `T` is one of it. It stands in the location's own scene, since districts come
/// and go.
template <class T>
class MiniGameContainer : public Component {
public:
    const std::vector<Ref<T>>& Objects() const { return objects; }

protected:
    void PlaceAt(const std::vector<PlanSpot>& spots, const Template& thing) {
        for (const PlanSpot& spot : spots) {
            Object& placed = thing.Copy(Owner(), OnGround(spot.at, spot.height), Quat::Euler(0, spot.heading, 0));
            objects.emplace_back(FindComponent<T>(placed));
        }
    }

private:
    std::vector<Ref<T>> objects;
};

}  // namespace Vontra::Zan::Mission::MiniGame

namespace Vontra {
using namespace Zan::Mission::MiniGame;
}
