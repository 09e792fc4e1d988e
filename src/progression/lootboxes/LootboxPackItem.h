#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Lootboxes {

/// A pack of boxes, and what it costs.
class LootboxPackItem final : public Component {
    COMPONENT()
    Ref<Image> PART(iconImage);
    Ref<Text> PART(rewardCountText);
    Ref<Text> PART(nameText);
    Ref<Text> PART(priceText);

public:
    void Repaint(const std::string& icon, int count, const std::string& name, int price, Action<void()> buy) {
        iconImage->SetDrawing(icon);
        rewardCountText->SetText(std::to_string(count));
        nameText->SetText(name);
        priceText->SetText(std::to_string(price));
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(buy));
    }
    void TakeFocus() { FindComponent<Button>(Owner())->TakeFocus(); }
};

}  // namespace Vontra::Zan::Global::Lootboxes
