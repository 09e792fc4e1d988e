#pragma once

#include "engine/animation/HumanPose.h"
#include "engine/objects/Object.h"

namespace engine {

/// The objects that are the bones of a model. A model without some of them moves those it has.
class HumanFigure {
public:
    /// Makes an object for each bone, where it is in the standing figure.
    static void AddBones(Object& model, const Avatar& avatar);

    /// Finds the bones below an object, each by its name.
    void Find(const Object& above);
    void Forget() { *this = {}; }

    Object* Bone(HumanBone bone) const { return bones[static_cast<int>(bone)].Get(); }
    void Take(const HumanPose& pose, const Avatar& avatar);

private:
    Ref<Object> bones[HumanBoneCount];
};

}  // namespace engine
