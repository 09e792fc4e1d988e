#pragma once

#include "engine/animation/HumanBone.h"
#include "engine/math/Quat.h"

namespace engine {

struct Avatar;

/// How a human figure holds itself at one moment. Without turns it stands with its arms down.
struct HumanPose {
    Quat turns[HumanBoneCount];  ///< of each joint, against the one above it
    Vec3 body;                   ///< m, how far the hips are from where they are when it stands
    float ground = 1;            ///< 1: its lowest point rests on the ground, whatever it is; 0: `body` alone counts

    /// Goes over to another pose by that share, in the bones of the mask only.
    void Mix(const HumanPose& other, float share, unsigned bones = ~0u);
    HumanPose Mirrored() const;
};

/// Where a pose puts the joints of a figure, seen from the figure's own place.
struct HumanJoints {
    HumanJoints(const HumanPose& pose, const Avatar& avatar);

    Vec3 PlaceOf(HumanBone bone) const { return places[static_cast<int>(bone)]; }
    Quat TurnOf(HumanBone bone) const { return turns[static_cast<int>(bone)]; }

    Vec3 places[HumanBoneCount];
    Quat turns[HumanBoneCount];
};

}  // namespace engine
