#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Target.h"
#include "engine/render/passes/FrameBlock.h"

namespace engine {

class Frustum;
class Stage;
class StageCamera;
struct LooseLight;

/// The lamps of all models: their light on the streets at night, and the shine round each.
class LampPass {
public:
    explicit LampPass(const gl::Shapes& shapes);

    void PictureBegins() { instances.PictureBegins(); }
    /// Chooses the area round the camera whose light DrawMap paints.
    void PlaceMap(const View& eye, FrameBlock& block) const;
    /// The light on the ground, seen from above.
    void DrawMap(const Stage& stage, const FrameBlock& block);
    void CollectHalos(const Stage& stage, const StageCamera& camera);
    /// Those that were collected.
    void DrawHalos(const View& view);
    unsigned Map() const { return map.Texture(); }

private:
    struct Lamp {
        float center[3];
        float halo;
        float along[2];
        float half[2];
        float light[3];
    };

    void AddOnGround(const LooseLight& light);
    void CollectLoose(const Stage& stage, const StageCamera& camera, const Frustum& frustum);
    void CollectFixed(const Stage& stage, const StageCamera& camera, const Frustum& frustum);

    gl::Program patch, shine;
    gl::Instances instances;
    gl::Target map;
    std::vector<Lamp> lamps;
};

}  // namespace engine
