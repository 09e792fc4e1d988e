#pragma once

#include "engine/animation/HumanBone.h"
#include "engine/data/Assets.h"
#include "engine/data/Type.h"
#include "engine/math/Vec3.h"

namespace engine {

/// The proportions of a human figure, from data/avatars. In a model each joint is an object of the bone's name.
struct Avatar {
    DECLARE_ASSET("avatars")

    struct Touch {
        HumanBone bone;
        Vec3 place;  ///< from the joint
    };

    Vec3 joints[HumanBoneCount];  ///< m, from the ground between the feet of the standing figure
    std::vector<Touch> touches;   ///< the points that can rest on the ground

    Vec3 Joint(HumanBone bone) const { return joints[static_cast<int>(bone)]; }
    /// From the joint above, or from the ground.
    Vec3 Offset(HumanBone bone) const {
        const HumanBone parent = ParentOf(bone);
        return parent == HumanBone::Count ? Joint(bone) : Joint(bone) - Joint(parent);
    }
};

DECLARE_TYPE_READ(Avatar)

}  // namespace engine
