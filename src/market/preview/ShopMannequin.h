#pragma once

#include <vector>

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/AnimatorController.h"
#include "market/preview/ShopPreviewAnimationInfo.h"
#include "player/onfoot/DefaultPlayerActorIKController.h"
#include "player/skins/ISkinManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace engine {
class Animator;
}
namespace Vontra::Zan::Common::Items {
struct ClothesInfo;
struct ShopItemInfo;
}  // namespace Vontra::Zan::Common::Items
namespace Vontra::Zan::Mission::Player {
class PlayerModelHelper;
}

namespace Vontra::Zan::Global::Market {

/// A figure that wears what the player wears, or would like to: in the shops, and in his place in cutscenes.
/// A bean, since the menu may begin with him.
class ShopMannequin final : public Component, public virtual IBean, public IkReceiver {
    DECLARE_COMPONENT()
public:
    void Init();  ///< before all else
    void DeInit();

    void RedressToDefault();
    void DressAsPlayer(bool withWeapon);
    /// In what the player wears, but for what would cover that.
    void DressAsPlayerWith(const Common::Items::ClothesInfo& clothes);
    void SetClothes(const std::vector<const Common::Items::ClothesInfo*>& clothes);
    void SetAccessories(const std::vector<const Common::Items::ClothesInfo*>& accessories);
    /// Over what he has on: each of them goes where it belongs.
    void Redress(const std::vector<const Common::Items::ClothesInfo*>& clothes);
    void SetWeaponModel(const Common::Items::ShopItemInfo* weapon);  ///< null: empty hands
    void Animate(const Asset<AnimationClip>& clip, ShopPreviewAnimationType type);

    /// A cutscene moves him along with that object, until it gives him back.
    void SetAnimatorObject(Object& newRoot);
    void ReturnAnimatorControl();

    std::vector<Object*> GetAllPlaceHolders() const;  ///< of what is put on
    void ClearPlaceholder(Object& placeHolder);

private:
    void RedressInDefaults();
    bool IsShowing(const Asset<AnimationClip>& clip) const;
    void OnAnimatorIk(Animator& figure, int layer) override;

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISkinManager> skinManager;
    Inject<ISlotsManager> slotsManager;

    Ref<Mission::Player::PlayerModelHelper> body;
    Ref<Animator> animator;
    AnimatorController originalController;
    Vec3 startPosition;
    Quat startRotation;

    Ref<Object> weaponModel;
    Mission::Player::DefaultPlayerActorIKController hands;
    bool hasGun = false;
    float handsWeight = 0;  // of those that hold it
    Asset<AnimationClip> currentClip;
    int nextSlot = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
