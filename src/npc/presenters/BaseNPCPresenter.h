#pragma once

#include "combat/universaldialing/BaseSource.h"
#include "combat/universaldialing/CollisionEnterFilter.h"
#include "combat/universaldialing/ICollisionEnter.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/objects/Component.h"
#include "engine/physics/Collision.h"
#include "npc/INPCPresenter.h"
#include "player/humanoid/ModelHelper.h"

namespace Vontra::Zan::Mission::NPC {

/// By it whoever comes near knows that this is a person.
class NPCSource final : public Mission::Common::BaseSource {
    DECLARE_COMPONENT()
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::NPC; }
    void SetTransform(Object& newTransform) { Init(GetID(), newTransform); }
};

/// What all presenters of people share.
class BaseNPCPresenter : public Component,
                         public virtual INPCPresenter,
                         public virtual ICollisionEnter,
                         public ContactReceiver {
public:
    int ID() const override { return id; }
    void Setup(Object& model, const Asset<Avatar>& modelAvatar, int npcId) override;
    void DeInit() override;
    void PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig) override;
    void RemoveCurrentWeapon();
    Animator& GetAnimator() const override;
    Collider* GetMainCollider() const override;
    Object& GetTransform() const override { return Owner(); }
    Object& GetModel() const override { return *modelInstance; }
    Mission::Common::ModelHelper& GetModelHelper() const override { return *modelHelper; }
    Object* GetWeaponMuzzle() const override { return muzzlePoint.Get(); }
    Vec3 GetSourcePosition() const override;
    Quat GetSourceRotation() const override;
    void CollisionEnterReceived(const Collision& collision) override;

protected:
    NPCSource* Source() const;

private:
    void OnContact(const Collision& collision) override { CollisionEnterReceived(collision); }

    int id = -1;
    Ref<Object> modelInstance, currentWeaponInHand, muzzlePoint;
    Ref<Mission::Common::ModelHelper> modelHelper;
    CollisionEnterFilter collisionEnterFilter;
    Inject<UniversalDialing::IUniversalDialer> universalDialer;
    Inject<Zan::Common::Pool::IPoolManager> poolManager;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
