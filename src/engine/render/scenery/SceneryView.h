#pragma once

#include <deque>

#include "engine/render/StagePart.h"
#include "engine/render/models/ModelInstance.h"
#include "engine/render/scenery/Scenery.h"

namespace engine {

class Models;

/// Shows what code builds out of a few lines of data. What is solid of it becomes objects with colliders below its own.
class SceneryView : public StagePart {
protected:
    virtual Scenery Build(Models& models) const = 0;
    /// Instead of what it has built.
    void SetScenery(Scenery value);

private:
    void OnCreated() override;
    void AddObjects();
    void Show(Stage& stage) override;
    void Hide() override { instances.clear(); }
    void Refresh() override;
    void JoinBatch() override;

    Scenery scenery;
    std::deque<ModelInstance> instances;  // one for each of its things
};

/// Gives an object the colliders that its model says.
void AddColliders(Object& object, const Model& model);

}  // namespace engine
