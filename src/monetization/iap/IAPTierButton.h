#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::IAP {

/// Leads to the first pack of a tier.
class IAPTierButton final : public Component {
    COMPONENT()
    Ref<Image> PART(backImage);

public:
    void Repaint(int tier, Color color, bool isSelected, Action<void()> select) {
        backImage->SetColor(color);
        FindComponent<Text>(Owner())->SetText("T" + std::to_string(tier));
        FindComponent<Panel>(Owner())->SetChosen(isSelected);
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(select));
    }
};

}  // namespace Vontra::Zan::Global::IAP
