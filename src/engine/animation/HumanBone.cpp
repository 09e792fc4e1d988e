#include "engine/animation/HumanBone.h"

namespace engine {

HumanBone ParentOf(HumanBone bone) {
    switch (bone) {
        case HumanBone::Hips:
            return HumanBone::Count;
        case HumanBone::Spine:
        case HumanBone::LeftUpperLeg:
        case HumanBone::RightUpperLeg:
            return HumanBone::Hips;
        case HumanBone::Head:
        case HumanBone::LeftUpperArm:
        case HumanBone::RightUpperArm:
            return HumanBone::Chest;
        default:
            return static_cast<HumanBone>(static_cast<int>(bone) - 1);
    }
}

HumanBone MirrorOf(HumanBone bone) {
    const int index = static_cast<int>(bone);
    if (bone < HumanBone::LeftUpperArm || bone == HumanBone::Count) return bone;
    const int inLimbs = (index - static_cast<int>(HumanBone::LeftUpperArm)) % 6;
    return static_cast<HumanBone>(inLimbs < 3 ? index + 3 : index - 3);
}

NamedBones FindBones(std::string_view name) {
    if (const auto* member = NamesOf(HumanBone()).Find(name)) return {static_cast<HumanBone>(member->value), false};
    if (const auto* right = NamesOf(HumanBone()).Find("Right" + std::string(name))) {
        return {static_cast<HumanBone>(right->value), true};
    }
    return {};
}

}  // namespace engine
