#pragma once

#include <string>
#include <typeinfo>

#include "engine/physics/LayerMask.h"

namespace engine {
class Collider;
class Object;
}  // namespace engine

namespace Vontra::Zan::Mission::Player {

class IPlayerPresenter;

/// What the player looks like and is carried by.
class IPlayerBody {
public:
    virtual ~IPlayerBody() = default;

    virtual void SpawnPlayerOnTransform(const Object& targetTransform) = 0;
    virtual IPlayerPresenter& GetCurrentPlayerPresenter() const = 0;
    /// His model goes over to the presenter of exactly that class, in the pose that it has:
    /// `playerManager->ChangePlayerPresenter<RagdollPlayerPresenter>()`.
    template <class T>
    T& ChangePlayerPresenter() {
        return dynamic_cast<T&>(ChangePlayerPresenter(typeid(T)));
    }

    virtual void PresenterEnterInTrigger(Collider& collider) = 0;
    virtual void PresenterExitFromTrigger(Collider& collider) = 0;
    virtual void DressPlayerModel() = 0;
    /// The presenter says that the clothes are on.
    virtual void PresenterRedress() = 0;
    virtual void SetCurrentWeaponModel() = 0;
    virtual std::string GetCurrentWeaponName() const = 0;
    virtual void ApplyGodModeEffect() = 0;
    virtual LayerMask GetGroundedLayerMask() const = 0;  ///< what he can stand on

protected:
    virtual IPlayerPresenter& ChangePlayerPresenter(const std::type_info& type) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
