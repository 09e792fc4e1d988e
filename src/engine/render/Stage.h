#pragma once

#include "engine/render/camera/Frustum.h"
#include "engine/render/camera/StageCamera.h"
#include "engine/render/models/ModelBatch.h"
#include "engine/render/models/ModelInstance.h"
#include "engine/render/particles/PartCloud.h"
#include "engine/render/sky/Sky.h"
#include "engine/render/surfaces/Surface.h"

namespace engine {

/// Everything that can be seen, kept from frame to frame. Works without a renderer: then nobody looks.
class Stage {
public:
    /// The light belongs to whoever set it last and has not forgotten it.
    void SetSky(const void* owner, const Sky& sky);
    void ForgetSky(const void* owner);
    const Sky& GetSky() const { return skies.empty() ? usualSky : skies.back().sky; }

    double time = 0;  ///< s; waves move by it
    mutable bool keptShadowsAreOld = true;

    Roster<StageCamera> cameras;
    Roster<ModelInstance> models;  ///< that stand alone
    Roster<ModelBatch> batches;    ///< of the others
    Roster<PartCloud> clouds;
    Roster<Surface> surfaces;

    /// All that a frustum may show, or all there are. Good until the next call.
    const std::vector<const ModelInstance*>& ModelsIn(const Frustum* frustum) const;

private:
    struct OwnedSky {
        const void* owner;
        Sky sky;
    };
    const Sky usualSky;
    std::vector<OwnedSky> skies;
    mutable std::vector<const ModelInstance*> found;
};

}  // namespace engine
