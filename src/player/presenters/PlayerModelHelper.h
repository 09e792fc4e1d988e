#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/physics/Collider.h"
#include "engine/render/models/ModelView.h"
#include "player/humanoid/ModelHelper.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Mission::Player {

/// Where a piece of clothing shows on a model: as a look of its own, or as something that is put on.
struct ClotheObjectsInfo {
    ClothesSlot FIELD(slot);
    Ref<Object> FIELD(placeHolder);
    HumanBone FIELD(bone, HumanBone::Count);  ///< that the place goes along with; Count: the whole body
    Ref<ModelView> FIELD(renderer);
};

class PlayerModelHelper final : public Common::ModelHelper {
    DECLARE_COMPONENT()
    std::vector<ClotheObjectsInfo> FIELD(clotheObjectsInfo);
    Ref<Collider> FIELD(hipsOrientedCollider);  ///< for who lies on the air; off until then

public:
    // Null where the model has none; the first one of a slot counts.
    Object* GetPlaceholder(ClothesSlot slot) const;
    ModelView* GetRenderer(ClothesSlot slot) const;
    std::vector<Object*> GetAllPlaceHolders() const;
    Collider* GetHipsOrientedCollider() const { return hipsOrientedCollider.Get(); }
    void ToggleAccessory(ClothesSlot slot, bool status);

    /// In place of what is there. `wearer` is who he has chosen to be.
    void PutOn(const ClothesInfo& clothes, CustomizationType wearer);
    /// Takes off what hangs at those places, not what his body wears.
    void ClearPlaceholders();

private:
    void Equip(const ClothesInfo& clothes, CustomizationType wearer);
    void Attach(const ClothesInfo& accessory);
    void OnCreated() override;
    void OnEnabled() override;
};

}  // namespace Vontra::Zan::Mission::Player
