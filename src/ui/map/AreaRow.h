#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Map {

/// A quest or a building in the card of its area. A click leads there.
class AreaRow final : public Component {
    COMPONENT()
    Ref<Text> PART(label);
    Ref<Text> PART(value);

public:
    void Repaint(const std::string& icon, const std::string& name, int number, const std::string& numberIcon) {
        label->SetIcon(icon);
        label->SetText(name);
        value->Owner().SetActive(number > 0);
        value->SetIcon(numberIcon);
        value->SetText(std::to_string(number));
    }
    void OnClick(bool isUsable, Action<void()> action) {
        FindComponent<Button>(Owner())->SetInteractable(isUsable);
        clicked = std::move(action);
    }
    void HANDLER(RowClicked)() { clicked(); }

private:
    Action<void()> clicked;
};

}  // namespace Vontra::Zan::Global::Map
