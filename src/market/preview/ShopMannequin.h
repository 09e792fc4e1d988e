#pragma once

#include <vector>

#include "engine/objects/ObjectReader.h"
#include "market/preview/ShopPreviewAnimationInfo.h"

namespace Vontra::Zan::Common::Items {
struct ClothesInfo;
struct ShopItemInfo;
}  // namespace Vontra::Zan::Common::Items

namespace Vontra::Zan::Global::Market {

/// A figure that wears what the player wears, or would like to: in the shops, and in his place in cutscenes.
class ShopMannequin final : public Component {
    DECLARE_COMPONENT()
public:
    void Init();  ///< before all else
    void DeInit();

    void RedressToDefault();
    void DressAsPlayer(bool withWeapon);
    void SetClothes(const std::vector<const Common::Items::ClothesInfo*>& clothes);
    void SetAccessories(const std::vector<const Common::Items::ClothesInfo*>& accessories);
    /// Both: each of them goes where it belongs.
    void Redress(const std::vector<const Common::Items::ClothesInfo*>& clothes);
    void SetWeaponModel(const Common::Items::ShopItemInfo* weapon);  ///< null: empty hands
    void Animate(const Asset<AnimationClip>& clip, ShopPreviewAnimationType type);

    /// A cutscene moves him along with that object, until it gives him back.
    void SetAnimatorObject(Object& newRoot);
    void ReturnAnimatorControl();

    std::vector<Object*> GetAllPlaceHolders() const;  ///< of what is put on
    void ClearPlaceholder(Object& placeHolder);
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
