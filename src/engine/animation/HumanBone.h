#pragma once

#include "engine/data/Enum.h"

namespace engine {

/// The joints that move a human figure, each named after what turns about it. Parents come before what hangs on them.
ENUM(HumanBone, Hips, Spine, Chest, Head, LeftUpperArm, LeftLowerArm, LeftHand, RightUpperArm, RightLowerArm, RightHand,
     LeftUpperLeg, LeftLowerLeg, LeftFoot, RightUpperLeg, RightLowerLeg, RightFoot, Count)

inline constexpr int HumanBoneCount = static_cast<int>(HumanBone::Count);

/// Count for the hips.
HumanBone ParentOf(HumanBone bone);
/// The same bone on the other side.
HumanBone MirrorOf(HumanBone bone);

/// A bone by its name, or with "Foot" both feet: then the data describes the right one.
struct NamedBones {
    HumanBone bone = HumanBone::Count;  ///< Count: there is none of that name
    bool bothSides = false;
};
NamedBones FindBones(std::string_view name);

}  // namespace engine
