#include "engine/render/models/ModelBatch.h"

#include "engine/render/Stage.h"

namespace engine {

ModelBatch::ModelBatch(Stage& stage) : Member(stage.batches) {}

ModelBatch::~ModelBatch() {
    while (models.Size() > 0) (*models.begin())->Join(nullptr);
}

void ModelBatch::Include(const ModelInstance& model) {
    const Bounds box{model.Center(), Vec3::One() * model.Radius()};
    bounds = isEmpty ? box : bounds.Including(box);
    isEmpty = false;
}

}  // namespace engine
