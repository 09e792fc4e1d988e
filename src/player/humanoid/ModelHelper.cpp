#include "player/humanoid/ModelHelper.h"

#include <stdexcept>

#include "combat/playershoot/Hittable.h"
#include "combat/universaldialing/CollisionEnterRouter.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"

namespace Vontra::Zan::Mission::Common {

static Object* FindBelow(const Object& object, std::string_view name) {
    for (Object* const child : object.Children()) {
        if (child->Name() == name) return child;
        if (Object* const found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

ModelHelper::Links& ModelHelper::Found() {
    if (links) return *links;
    constexpr Inactive all = Inactive::Included;
    links.emplace();
    for (int i = 0; i < humanBoneCount; ++i) {
        const auto bone = static_cast<HumanBone>(i);
        if (Object* const object = FindBelow(Owner(), ToText(bone))) links->bones.push_back({bone, object});
    }
    links->bodies = ComponentsBelow<Body>(Owner(), all);
    links->colliders = ComponentsBelow<Collider>(Owner(), all);
    links->hittables = ComponentsBelow<Hittable>(Owner(), all);
    links->routers = ComponentsBelow<CollisionEnterRouter>(Owner(), all);
    links->weaponPlaceholder = FindBelow(Owner(), "WeaponPlaceholder");
    for (const SphereCollider* const head : ComponentsBelow<SphereCollider>(Owner(), all))
        links->headSize = head->Radius();
    return *links;
}

void ModelHelper::OnEnabled() {
    for (const BodyBone& bone : BodyBones()) {
        for (Component* const each : bone.Transform->Components()) {
            if (dynamic_cast<Body*>(each) || dynamic_cast<Collider*>(each)) each->SetEnabled(limp);
        }
    }
}

Object& ModelHelper::WeaponPlaceholder() {
    if (Object* const placeholder = Found().weaponPlaceholder) return *placeholder;
    throw std::logic_error(Owner().Path() + " has no WeaponPlaceholder");
}

Object* ModelHelper::GetBoneTransform(HumanBone bone) {
    for (const BodyBone& each : BodyBones()) {
        if (each.BoneType == bone) return each.Transform;
    }
    return nullptr;
}

void ModelHelper::SetCollisionReceiver(ICollisionEnter* receiver) {
    for (CollisionEnterRouter* const router : Found().routers) router->CollisionEnterReciever = receiver;
}

std::vector<ModelHelper::CacheBoneInfo> ModelHelper::CurrentBones() {
    std::vector<CacheBoneInfo> bones;
    for (const BodyBone& bone : BodyBones()) {
        const Transform& pose = bone.Transform->Pose();
        bones.push_back({bone.BoneType, pose.LocalPosition(), pose.LocalRotation()});
    }
    return bones;
}

void ModelHelper::SaveBonesCache() {
    bonesCache = CurrentBones();
    cacheSaveTime = GetTime().Now();
}

std::vector<ModelHelper::CacheBoneInfo> ModelHelper::BonesToCopy() {
    constexpr double CacheLifeTime = 0.1;  // s
    const bool isFresh = !bonesCache.empty() && GetTime().Now() - cacheSaveTime <= CacheLifeTime;
    return isFresh ? bonesCache : CurrentBones();
}

void CopyModelTransforms(ModelHelper& source, ModelHelper& target) {
    target.Pose().SetPose(source.Pose().Position(), source.Pose().Rotation());
    for (const ModelHelper::CacheBoneInfo& bone : source.BonesToCopy()) {
        Object* const same = target.GetBoneTransform(bone.boneType);
        if (same) same->Pose().SetLocal(bone.localPosition, bone.localRotation, same->Pose().LocalScale());
    }
}

}  // namespace Vontra::Zan::Mission::Common
