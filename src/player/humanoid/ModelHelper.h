#pragma once

#include <optional>
#include <vector>

#include "core/Names.h"
#include "engine/animation/HumanBone.h"
#include "engine/objects/Component.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace Vontra::Zan::Mission::PlayerShoot {
class Hittable;
}
namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {
class CollisionEnterRouter;
class ICollisionEnter;
}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter

namespace Vontra::Zan::Mission::Common {

struct BodyBone {
    HumanBone BoneType;
    Object* Transform;
};

/// At the root of each human model: knows its parts.
class ModelHelper : public Component {
    DECLARE_COMPONENT()
    bool FIELD(limp);  ///< its bones are bodies; else they follow the animator

public:
    // Found when they are first asked for.
    const std::vector<BodyBone>& BodyBones() { return Found().bones; }  ///< in the order of the bones
    const std::vector<Body*>& Rigidbodies() { return Found().bodies; }
    const std::vector<Collider*>& Colliders() {
        return Found().colliders;
    }  ///< that it has as long as it is limp, or isn't
    const std::vector<PlayerShoot::Hittable*>& Hittables() { return Found().hittables; }
    float HeadSize() { return Found().headSize; }  ///< m, from the head's bone to its crown
    Object& WeaponPlaceholder();                   ///< in his right hand
    Object* GetBoneTransform(HumanBone bone);      ///< or null

    /// Who hears what its parts bump into; null: nobody.
    void SetCollisionReceiver(UniversalDialing::CollisionEnter::ICollisionEnter* receiver);

    /// The pose of this moment is the one that another model takes over from it within 0.1 s, whatever happens to it
    /// until then.
    void SaveBonesCache();

protected:
    void OnEnabled() override;

private:
    friend void CopyModelTransforms(ModelHelper& source, ModelHelper& target);

    struct CacheBoneInfo {
        HumanBone boneType;
        Vec3 localPosition;
        Quat localRotation;
    };
    struct Links {
        std::vector<BodyBone> bones;
        std::vector<Body*> bodies;
        std::vector<Collider*> colliders;
        std::vector<PlayerShoot::Hittable*> hittables;
        std::vector<UniversalDialing::CollisionEnter::CollisionEnterRouter*> routers;
        Object* weaponPlaceholder = nullptr;
        float headSize = 0;
    };
    Links& Found();
    bool IsUsed(const Collider& collider) const;
    void MakeHittable() const;
    std::vector<CacheBoneInfo> CurrentBones();
    std::vector<CacheBoneInfo> BonesToCopy();

    std::optional<Links> links;
    std::vector<CacheBoneInfo> bonesCache;
    double cacheSaveTime = -1;
};

/// Puts one model where another one is, in its pose.
void CopyModelTransforms(ModelHelper& source, ModelHelper& target);

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
