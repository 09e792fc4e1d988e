#pragma once

#include "combat/universaldialing/CollisionEnterFilter.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "engine/animation/IkGoals.h"
#include "engine/physics/Collision.h"
#include "player/actors/IPlayerHittable.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/skinnedmeshcombiner/ISkinnedMeshCombiner.h"

namespace Vontra::Zan::Mission::Player {

/// What all presenters of the player share. They hang below the player manager until they are needed.
class BasePlayerPresenter : public Component,
                            public virtual IBean,
                            public virtual IPlayerPresenter,
                            public ContactReceiver,
                            public TriggerReceiver,
                            public IkReceiver,
                            public ICombinableMeshContainer {
public:
    int ID() const override { return playerID; }
    void Setup(int id, Object& playerModelInstance, const Asset<Avatar>& animatorAvatar) override;
    void DeInit() override;

    void SetAnimatorController(const AnimatorController& controller) override;
    Animator& GetAnimator() const override;
    void SetIKReactable(IIKReactable* newIkReactable) override { ikReactable = newIkReactable; }

    Object& GetTransform() const override { return Owner(); }
    Object& GetTransformForEffects() const override { return Owner(); }
    Object& GetCameraTarget() const override { return Owner(); }
    PlayerModelHelper& GetModelHelper() const override;
    Object* GetBodyPart(HumanBone bone) const override;

    NavAgent* GetNavMeshAgent() const override { return nullptr; }
    Body* GetRigidbody() const override { return nullptr; }
    Collider* GetMainCollider() const override;
    std::vector<Collider*> GetPlayerColliders(bool exceptSpecificColliders) const override;
    void SetRigidbodyMass(float) override {}
    void ResetRigidbodyMass() override {}

    void SetWeaponModel(Object& newWeaponModel) override;
    void ShowWeapon(bool visible) override;
    Object* GetMuzzleTransform() const override { return muzzle.Get(); }
    Object* GetSubShootVFXPoint() const override { return subShootVFXPoint.Get(); }
    Vec3 GetProjectionMuzzlePoint() const override;

    void SetClothes(const std::vector<const ClothesInfo*>& clothes) override;
    void ToggleHatAccessory(bool status) override;
    void ToggleBackpackAccessory(bool status) override;
    void ToggleSkateboardAccessory(bool status) override;
    void ToggleActiveModel(bool status) override;

    void CollisionEnterReceived(const Collision& collision) override;

private:
    void OnContact(const Collision& collision) override { CollisionEnterReceived(collision); }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnAnimatorIk(Animator& animator, int layer) override;
    Object* GetCombinableObject() const override { return playerObject.Get(); }
    void OnMeshCombined() override;

    Inject<IPlayerManager> playerManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<ISkinnedMeshCombiner> skinnedMeshCombiner;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;

    int playerID = -1;
    Ref<Object> playerObject, weaponModel, muzzle, subShootVFXPoint;
    Ref<PlayerModelHelper> modelHelper;
    Ref<IIKReactable> ikReactable;
    CollisionEnterFilter collisionEnterFilter;
    bool weaponVisible = true;
};

}  // namespace Vontra::Zan::Mission::Player
