#include "engine/animation/HumanFigure.h"

#include "engine/animation/Avatar.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

Object* FindBelow(const Object& above, std::string_view name) {
    for (Object* child : above.Children()) {
        if (child->Name() == name) return child;
        if (Object* found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

void HumanFigure::AddBones(Object& model, const Avatar& avatar) {
    Object* bones[HumanBoneCount];
    for (int i = 0; i < HumanBoneCount; ++i) {
        const HumanBone bone = static_cast<HumanBone>(i), parent = ParentOf(bone);
        Object* const above = parent == HumanBone::Count ? &model : bones[static_cast<int>(parent)];
        bones[i] = &model.GetScene().Create(ToText(bone), above);
        bones[i]->Pose().SetLocalPosition(avatar.Offset(bone));
    }
}

void HumanFigure::Find(const Object& above) {
    for (const EnumNames::Member& bone : NamesOf(HumanBone()).Members()) {
        if (bone.value == HumanBoneCount) continue;
        const HumanBone parent = ParentOf(static_cast<HumanBone>(bone.value));
        const Object* const from = parent == HumanBone::Count ? &above : Bone(parent);
        bones[bone.value] = from ? FindBelow(*from, bone.name) : nullptr;
    }
}

void HumanFigure::Take(const HumanPose& pose, const Avatar& avatar) {
    Object* const hips = Bone(HumanBone::Hips);
    if (!hips) return;
    const auto place = [&](Object& bone, int index, Vec3 position) {
        bone.Pose().SetLocal(position, pose.turns[index], bone.Pose().LocalScale());
    };
    place(*hips, 0, HumanJoints(pose, avatar).PlaceOf(HumanBone::Hips));
    for (int i = 1; i < HumanBoneCount; ++i) {
        // The place too: a body that has been limp may have pulled its joints apart.
        if (Object* const bone = bones[i].Get()) place(*bone, i, avatar.Offset(static_cast<HumanBone>(i)));
    }
}

}  // namespace engine
