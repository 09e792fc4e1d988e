#pragma once

#include "engine/render/PartLists.h"
#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Target.h"

namespace engine {

class Stage;
struct FrameBlock;

/// What the sun sees: a fine picture of what is near the camera, and a coarse one of the street behind it.
class ShadowPass {
public:
    ShadowPass();

    void Draw(const Stage& stage, const View& eye, gl::Instances& parts, FrameBlock& block);
    unsigned Map() const { return map.Texture(); }

private:
    struct Area {
        int left, bottom, size;  ///< px, in the map
        float width;             ///< m
    };
    static constexpr Area far{0, 0, 1536, 160}, near{0, 1536, 1024, 34};

    void Describe(const View& farView, const View& nearView, FrameBlock& block) const;
    View Cover(const Area& area, const View& eye, const Stage& stage) const;
    void Draw(const Area& area, const View& fromSun, const Stage& stage, gl::Instances& parts);

    gl::Program program;
    gl::Target map{gl::Target::Kind::Shadow, far.size, far.size + near.size};
    PartLists casters;
    View farView;
    int age = 0;  // frames since the far picture was drawn
};

}  // namespace engine
