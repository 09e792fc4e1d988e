#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/WidgetSignal.h"
#include "engine/ui/events/Typing.h"

namespace engine {

class Text;

/// Lets the player type into the text in its rectangle: {Panel: "paper", Text: "", TextInput: {}}
class TextInput final : public Selectable, public TypingHandler {
    COMPONENT()
    std::string FIELD(text);
    int FIELD(maxBytes, 500);

public:
    WidgetSignal<const std::string&> FIELD(changed);  ///< by the player or by code
    WidgetSignal<const std::string&> FIELD(entered);  ///< the player has pressed Enter

    const std::string& GetText() const { return text; }
    void SetText(std::string value) { Change(std::move(value), text.size()); }

    void OnPressed(Pointer& pointer) override;
    void OnTyped(const std::string& letters) override;
    void OnTypingKey(Key key) override;
    void OnTypingEnded() override;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    bool Advance(float delta) override;

    void Change(std::string value, size_t newCaret);
    void Show();
    size_t Before(size_t place) const;
    size_t After(size_t place) const;

    Text* shown = nullptr;
    size_t caret = 0;  // bytes before it
    bool isTyping = false;
    float blinkTime = 0;
};

}  // namespace engine
