#pragma once

#include <stdexcept>

#include "engine/objects/Object.h"
#include "player/presenters/IPlayerPresenter.h"

namespace Vontra {

/// A body that is nothing but a place.
class FakePlayerPresenter : public virtual IPlayerPresenter {
public:
    explicit FakePlayerPresenter(Object& place) : place(place) {}

    int ID() const override { return 1; }
    void CollisionEnterReceived(const Collision&) override {}
    void Setup(int, Object&, const Asset<Avatar>&) override {}
    void DeInit() override {}
    PlayerModelType UsedModelType() const override { return {}; }
    void SetAnimatorController(const AnimatorController&) override {}
    Animator& GetAnimator() const override { throw std::logic_error("a place can't be animated"); }
    void SetIKReactable(IIKReactable*) override {}
    Object& GetTransform() const override { return place; }
    Object& GetTransformForEffects() const override { return place; }
    Object& GetCameraTarget() const override { return place; }
    PlayerModelHelper& GetModelHelper() const override { throw std::logic_error("a place has no model"); }
    Object* GetBodyPart(HumanBone) const override { return nullptr; }
    NavAgent* GetNavMeshAgent() const override { return nullptr; }
    Body* GetRigidbody() const override { return nullptr; }
    Collider* GetMainCollider() const override { return nullptr; }
    std::vector<Collider*> GetPlayerColliders(bool) const override { return {}; }
    void SetRigidbodyMass(float) override {}
    void ResetRigidbodyMass() override {}
    void SetWeaponModel(Object&) override {}
    void ShowWeapon(bool) override {}
    Object* GetMuzzleTransform() const override { return nullptr; }
    Object* GetSubShootVFXPoint() const override { return nullptr; }
    Vec3 GetProjectionMuzzlePoint() const override { return {}; }
    void SetClothes(const std::vector<const ClothesInfo*>&) override {}
    void ToggleHatAccessory(bool) override {}
    void ToggleBackpackAccessory(bool) override {}
    void ToggleSkateboardAccessory(bool) override {}
    void ToggleActiveModel(bool) override {}

private:
    Object& place;
};

}  // namespace Vontra
