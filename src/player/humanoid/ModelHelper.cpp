#include "player/humanoid/ModelHelper.h"

#include <algorithm>
#include <stdexcept>

#include "combat/shoot/Hittable.h"
#include "combat/universaldialing/CollisionEnterRouter.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"

namespace Vontra::Zan::Mission::Common {

DEFINE_COMPONENT(ModelHelper)

static Object* FindBelow(const Object& object, std::string_view name) {
    for (Object* const child : object.Children()) {
        if (child->Name() == name) return child;
        if (Object* const found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

void ModelHelper::MakeHittable() const {
    const Object* const head = FindBelow(Owner(), ToText(HumanBone::Head));
    for (const Collider* const collider : links->colliders) {
        Object& part = collider->Owner();
        if (&part == &Owner() || FindComponent<Hittable>(part)) continue;
        part.Add<Hittable>().SetBodyPartType(head && part.IsUnder(*head) ? BodyPartType::Head : BodyPartType::Body);
    }
}

ModelHelper::Links& ModelHelper::Found() {
    if (links) return *links;
    constexpr Inactive All = Inactive::Included;
    links.emplace();
    for (int i = 0; i < HumanBoneCount; ++i) {
        const auto bone = static_cast<HumanBone>(i);
        if (Object* const object = FindBelow(Owner(), ToText(bone))) links->bones.push_back({bone, object});
    }
    links->bodies = ComponentsBelow<Body>(Owner(), All);
    links->colliders = ComponentsBelow<Collider>(Owner(), All);
    std::erase_if(links->colliders, [this](const Collider* collider) { return !IsUsed(*collider); });
    MakeHittable();
    links->hittables = ComponentsBelow<Hittable>(Owner(), All);
    links->routers = ComponentsBelow<CollisionEnterRouter>(Owner(), All);
    links->weaponPlaceholder = FindBelow(Owner(), "WeaponPlaceholder");
    for (const SphereCollider* const head : ComponentsBelow<SphereCollider>(Owner(), All))
        links->headSize = head->Center().y + head->Radius();
    return *links;
}

void ModelHelper::OnEnabled() {
    for (Body* const body : Found().bodies) body->SetEnabled(limp);
    for (Collider* const collider : ComponentsBelow<Collider>(Owner(), Inactive::Included)) {
        collider->SetEnabled(IsUsed(*collider));
    }
}

/// Upright he has his capsule and the parts that shots tell apart, limp he has his bones.
bool ModelHelper::IsUsed(const Collider& collider) const {
    const Object& object = collider.Owner();
    const bool isBone =
        std::ranges::any_of(links->bones, [&](const BodyBone& bone) { return bone.Transform == &object; });
    return isBone == limp;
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
