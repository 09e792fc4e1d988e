/*
 * Gives the mannequin's methods empty bodies, so that callers can go through their usual steps
 * while the figure stays unchanged. MarketModelPreviewManager, for one, calls Init once and then
 * DressAsPlayer at each reset.
 */
#include "market/preview/ShopMannequin.h"

// It has nothing to put on yet: it stands there as its template has it.
namespace Vontra::Zan::Global::Market {

DEFINE_COMPONENT(ShopMannequin)

void ShopMannequin::Init() {}
void ShopMannequin::DeInit() {}
void ShopMannequin::RedressToDefault() {}
void ShopMannequin::DressAsPlayer(bool) {}
void ShopMannequin::SetClothes(const std::vector<const Common::Items::ClothesInfo*>&) {}
void ShopMannequin::SetAccessories(const std::vector<const Common::Items::ClothesInfo*>&) {}
void ShopMannequin::Redress(const std::vector<const Common::Items::ClothesInfo*>&) {}
void ShopMannequin::SetWeaponModel(const Common::Items::ShopItemInfo*) {}
void ShopMannequin::Animate(const Asset<AnimationClip>&, ShopPreviewAnimationType) {}
// The object isn't kept, so ReturnAnimatorControl has nothing to hand back.
void ShopMannequin::SetAnimatorObject(Object&) {}
void ShopMannequin::ReturnAnimatorControl() {}
// A caller that loops over the placeholders simply makes no turn.
std::vector<Object*> ShopMannequin::GetAllPlaceHolders() const { return {}; }
void ShopMannequin::ClearPlaceholder(Object&) {}

}  // namespace Vontra::Zan::Global::Market
