#include <cctype>

#include "core/Manager.h"
#include "engine/objects/World.h"
#include "engine/render/models/Models.h"
#include "engine/render/scenery/SceneryView.h"
#include "world/city/CityLayout.h"
#include "world/city/scenery/Beaches.h"
#include "world/city/scenery/RaisedStreets.h"

namespace Vontra::Zan::Mission::City {

namespace {

/// "Clock Tower" is the model "clockTower".
std::string ModelOf(const std::string& name) {
    std::string model;
    for (const char letter : name) {
        if (letter != ' ') model += letter;
    }
    model.front() = static_cast<char>(std::tolower(model.front()));
    return model;
}

}  // namespace

/// What is seen from afar, wherever in the city it stands, and the houses that everyone knows.
class CityLandmarks final : public SceneryView {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);

    Scenery Build(Models& models) const override {
        Scenery scenery = BuildRaisedStreets(plan->Layout());
        AddBeaches(plan->Layout(), models, scenery);
        for (const auto* list : {&plan->landmarks, &plan->houses}) {
            for (const auto& [name, house] : *list) {
                const std::string model = ModelOf(name);
                if (!models.Has(model)) continue;
                const Quarter* const quarter = plan->QuarterAt(house.at);
                const float ground = quarter ? quarter->ground : 0;
                scenery.Add(models.Get(model), OnGround(house.at, ground), house.heading + 180);
            }
        }
        return scenery;
    }
};

}  // namespace Vontra::Zan::Mission::City
