#include "engine/render/scenery/SceneryView.h"

#include "engine/data/LayerNames.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Graphics.h"

namespace engine {

void AddColliders(Object& object, const Model& model) {
    if (!model.layer.empty()) object.SetLayer(LayerCalled(model.layer, object.GetWorld().GetAssets()));
    for (const Bounds& solid : model.solids) {
        auto& collider = object.Add<BoxCollider>();
        collider.SetCenter(solid.center);
        collider.SetSize(solid.half * 2);
    }
}

void SceneryView::OnCreated() {
    scenery = Build(GetGraphics().GetModels());
    for (const Scenery::Thing& thing : scenery.things) {
        if (thing.model->solids.empty()) continue;
        Object& object = Owner().GetScene().Create(thing.model->name, &Owner());
        object.Pose().SetLocalPosition(thing.place.origin);
        object.Pose().SetLocalRotation(Quat::Look(thing.place.forward, thing.place.up));
        AddColliders(object, *thing.model);
    }
}

void SceneryView::Show(Stage& stage) {
    for (const Scenery::Thing& thing : scenery.things) {
        ModelInstance& instance = instances.emplace_back(stage, *thing.model);
        for (const Paint& paint : thing.paints) instance.SetPaint(paint.letter, paint.color);
    }
}

void SceneryView::Refresh() {
    for (size_t i = 0; i < instances.size(); ++i) {
        instances[i].layer = Owner().Layer();
        instances[i].SetPlace(Pose().ToWorld() * scenery.things[i].place);
    }
}

}  // namespace engine
