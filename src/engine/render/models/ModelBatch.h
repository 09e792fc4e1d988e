#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/Roster.h"

namespace engine {

class ModelInstance;
class Stage;

/// Models that stand still together: where their common box isn't seen, nobody looks at each of them.
class ModelBatch : public Member<ModelBatch> {
public:
    explicit ModelBatch(Stage& stage);
    /// They stand on the stage by themselves again.
    ~ModelBatch();

    /// One of them has a new place.
    void Include(const ModelInstance& model);
    Vec3 Center() const { return bounds.center; }
    float Radius() const { return bounds.half.Length(); }

    Roster<ModelInstance> models;

private:
    Bounds bounds;
    bool isEmpty = true;
};

}  // namespace engine
