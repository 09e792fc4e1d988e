#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "market/IMarketContents.h"

namespace Vontra::Zan::Global::Market {

/// A seller in the market, or the name of one whose shop isn't open yet.
class MarketMascotViewItem final : public Component {
    COMPONENT()
    Ref<Object> PART(notAllowedMascotContent);
    Ref<Text> PART(notAllowedName);
    Ref<Object> PART(allowedMascotContent);
    Ref<Image> PART(ground);
    Ref<Image> PART(iconImage);
    Ref<Object> PART(levelPanel);
    Ref<Text> PART(levelText);

public:
    void Repaint(const MarketMascotInfo& info, const std::string& name) {
        const bool isOpen = !info.Icon.empty();
        notAllowedMascotContent->SetActive(!isOpen);
        notAllowedName->SetText(name);
        allowedMascotContent->SetActive(isOpen);
        ground->SetColor(info.BackColor);
        if (isOpen) iconImage->SetDrawing(info.Icon);
        levelPanel->SetActive(info.Level > 0);
        levelText->SetText(std::to_string(info.Level));
        SetSelectedState(info.IsSelected);
    }
    void SetSelectedState(bool state) { FindComponent<Panel>(Owner())->SetChosen(state); }
    void OnClick(Action<void()> action) {
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(action));
    }
};

}  // namespace Vontra::Zan::Global::Market
