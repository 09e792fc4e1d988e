/*
 * When its object is created, this component finds the ModelView beside it, looks up the model of
 * that name and gives the object the model's colliders; without a ModelView it does nothing.
 */
#include <stdexcept>

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/scenery/SceneryView.h"

namespace engine {

/// Lets others bump into the model that its object shows.
class SolidModel final : public Component {
    COMPONENT()

    void OnCreated() override {
        const ModelView* const view = FindComponent<ModelView>(Owner());
        if (!view) return;
        const Model& model = GetWorld().Get<Graphics>().GetModels().Get(view->ModelName());
        // One solid or one hull is enough; a model with neither ends creation with an error.
        if (model.solids.empty() && model.hulls.empty())
            throw std::runtime_error("the model " + view->ModelName() + " isn't \"solid\" anywhere");
        AddColliders(Owner(), model);
    }
};

}  // namespace engine
