#include "engine/render/models/FigurePose.h"

namespace engine {

void SetPose(ModelInstance& figure, const Matrix& place, const HumanPose& pose, const Avatar& avatar) {
    std::vector<Quat> turns(figure.GetModel().joints.size());
    for (int i = 0; i < HumanBoneCount; ++i) {
        const int joint = figure.GetModel().FindJoint(ToText(static_cast<HumanBone>(i)));
        if (joint >= 0) turns[joint] = pose.turns[i];
    }
    const Vec3 sunk = HumanJoints(pose, avatar).PlaceOf(HumanBone::Hips) - avatar.Joint(HumanBone::Hips);
    figure.SetPose(place * Matrix::From(sunk, {}), turns);
}

}  // namespace engine
