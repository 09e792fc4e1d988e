#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "player/skins/ISkinManager.h"
#include "player/skins/SkinInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// Another look of a weapon.
class SkinItem final : public Component {
    COMPONENT()
    Ref<Image> PART(itemImage);
    Ref<Object> PART(equippedImage);
    Ref<Object> PART(lockedImage);

public:
    void SetUp(const SkinDetail& skinDetail, Action<void()> click) {
        itemImage->SetDrawing(skinDetail.SkinInfo->icon);
        equippedImage->SetActive(skinDetail.IsEquipped);
        lockedImage->SetActive(!skinDetail.IsBought);
        Button& button = *FindComponent<Button>(Owner());
        button.clicked.ListenAnew(*this, std::move(click));
        button.SetInteractable(skinDetail.IsBought);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
