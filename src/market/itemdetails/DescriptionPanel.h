#pragma once

#include <functional>

#include "core/Manager.h"
#include "engine/input/Input.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// What a number means. The next press closes it, wherever it is, and on whatever key.
class DescriptionPanel final : public Component {
    COMPONENT()
    Inject<Input> input;
    Ref<Text> PART(descriptionText);
    std::function<void()> closeAction;  // null: nobody waits for that
    int openingFrame = 0;

    void OnFrame() override {
        if (GetTime().Frame() != openingFrame && IsAnythingPressed()) Close();
    }
    bool IsAnythingPressed() const {
        bool isPressed = input->PrimaryWasPressed();
        for (size_t key = 0; key < KeyCount; ++key) isPressed = isPressed || input->WasPressed(static_cast<Key>(key));
        return isPressed;
    }

public:
    void Show(const std::string& text, std::function<void()> onClose) {
        Close();
        Owner().SetActive(true);
        descriptionText->SetText(text);
        closeAction = std::move(onClose);
        openingFrame = GetTime().Frame();
    }
    void Close() {
        Owner().SetActive(false);
        if (const auto action = std::exchange(closeAction, {})) action();
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
