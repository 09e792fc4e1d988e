#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Target.h"
#include "engine/render/parts/PartLists.h"

namespace engine {

class Stage;
class StageCamera;
struct FrameBlock;

/// What the sun sees: a fine picture of what is near the camera, and a coarse one of the street behind it. Each is
/// renewed every other frame; what stands still is kept for longer and copied. A third one has the houses of the whole
/// neighbourhood, which seldom change.
class ShadowPass {
public:
    ShadowPass();

    void Draw(const Stage& stage, const StageCamera& camera, gl::Instances& parts, FrameBlock& block);
    /// Part of the next Draw. Drivers without a graphics card do it themselves and first finish all that they have
    /// begun, so there is a better time for it: when the last picture needs its shadows no more, and nothing else is
    /// begun.
    void CopyNext();
    /// Instead of Draw: the sun reaches everything.
    static void LeaveOut(FrameBlock& block);
    unsigned Map() const { return map.Texture(); }

private:
    struct Area {
        int bottom, size;  ///< px, in the map; both begin at its left side
        float width;       ///< m
        float depth;       ///< m that the sun sees, half of them beyond the middle
        float tolerance;   ///< m that the camera may be away from where the area was chosen for it
        View view;         ///< of its picture
        bool isNew = true;
        int border = 0;  ///< px at its edges that stay lit, as all that lies beyond
    };

    struct Axis {
        float scale, offset;
    };

    void Follow(Area& area, const View& eye, const Stage& stage) const;
    /// What stands still, into the map.
    void Copy(const Area& area);
    void Renew(const Area& area, const Stage& stage, gl::Instances& parts);
    void Draw(const gl::Target& target, const Area& area, const Stage& stage, PartLists::Shadows which,
              gl::Instances& parts);
    void Describe(FrameBlock& block) const;
    Axis InMap(const Area& area, int axis) const;
    /// From places in the coarse picture to those in another one.
    void Lead(const Area& area, float (&scale)[4], float (&offset)[4]) const;

    Area far{0, 1536, 160, 600, 10, {}}, near{1536, 1536, 32, 600, 2.5f, {}},
        wide{3072, 1024, 640, 1400, 60, {}, true, 4};
    gl::Program program;
    gl::Target map{gl::Target::Kind::Shadow, 1536, 2 * 1536 + 1024}, still{gl::Target::Kind::Shadow, 1536, 2 * 1536};
    PartLists casters;
    unsigned layers = ~0u;  // of the camera that the kept shadows are for
    bool farIsNext = true, nextIsCopied = false;
};

}  // namespace engine
