#include "engine/render/Stage.h"

namespace engine {

void Stage::SetSky(const void* owner, const Sky& sky) {
    ForgetSky(owner);
    skies.push_back({owner, sky});
}

void Stage::ForgetSky(const void* owner) {
    std::erase_if(skies, [&](const OwnedSky& each) { return each.owner == owner; });
}

const std::vector<const ModelInstance*>& Stage::ModelsIn(const Frustum* frustum) const {
    found.assign(models.begin(), models.end());
    for (const ModelBatch* batch : batches) {
        if (!frustum || frustum->Touches(batch->Center(), batch->Radius()))
            found.insert(found.end(), batch->models.begin(), batch->models.end());
    }
    return found;
}

}  // namespace engine
