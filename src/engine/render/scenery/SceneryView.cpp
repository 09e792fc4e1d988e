#include "engine/render/scenery/SceneryView.h"

#include "engine/data/LayerNames.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Graphics.h"

namespace engine {

namespace {

/// Clockwise as seen from outside.
const std::vector<int> hullTriangles{2, 6, 7, 2, 7, 3, 0, 1, 5, 0, 5, 4, 0, 2, 3, 0, 3, 1,
                                     5, 7, 6, 5, 6, 4, 4, 6, 2, 4, 2, 0, 1, 3, 7, 1, 7, 5};

}  // namespace

void AddColliders(Object& object, const Model& model) {
    if (!model.layer.empty()) object.SetLayer(LayerCalled(model.layer, object.GetWorld().GetAssets()));
    for (const Bounds& solid : model.solids) {
        auto& collider = object.Add<BoxCollider>();
        collider.SetCenter(solid.center);
        collider.SetSize(solid.half * 2);
    }
    for (const Hull& hull : model.hulls) {
        auto& collider = object.Add<MeshCollider>();
        collider.SetConvex(true);
        collider.SetMesh({std::begin(hull.corners), std::end(hull.corners)}, hullTriangles);
    }
}

void SceneryView::OnCreated() {
    scenery = Build(GetGraphics().GetModels());
    AddObjects();
}

void SceneryView::SetScenery(Scenery value) {
    instances.clear();
    scenery = std::move(value);
    AddObjects();
    if (!IsRunning()) return;
    Show(GetGraphics().GetStage());
    RefreshLater();
}

void SceneryView::AddObjects() {
    for (const Scenery::Thing& thing : scenery.things) {
        if (thing.model->solids.empty() && thing.model->hulls.empty()) continue;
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
    JoinBatch();
}

void SceneryView::JoinBatch() {
    for (ModelInstance& instance : instances) instance.Join(Batch());
}

void SceneryView::Refresh() {
    const int layer = Owner().Layer();
    for (size_t i = 0; i < instances.size(); ++i) {
        const std::string& own = instances[i].GetModel().layer;
        const bool hasOwn = layer == 0 && !own.empty();  // others say what all of it is, such as far away
        instances[i].layer = hasOwn ? LayerCalled(own, Owner().GetWorld().GetAssets()) : layer;
        instances[i].SetPlace(Pose().ToWorld() * scenery.things[i].place);
    }
}

}  // namespace engine
