/*
 * Makes one batch on the stage when created and gives itself to the stage part of each listed
 * object, passing over objects without one.
 */
#include "engine/render/models/StaticBatch.h"

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/StagePart.h"

namespace engine {

void StaticBatch::OnCreated() { models.emplace(GetWorld().Get<Graphics>().GetStage()); }

void StaticBatch::Combine(const std::vector<Object*>& things) {
    for (const Object* thing : things) {
        if (auto* const part = FindComponent<StagePart>(*thing)) part->SetBatch(*this);
    }
}

}  // namespace engine
