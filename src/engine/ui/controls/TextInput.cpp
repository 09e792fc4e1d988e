#include "engine/ui/controls/TextInput.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Search.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

namespace {

constexpr float BlinkPeriod = 1;  // s

/// Bytes of UTF-8 that continue a letter.
bool Continues(char byte) { return (byte & 0xC0) == 0x80; }

}  // namespace

void TextInput::OnEnabled() {
    Selectable::OnEnabled();
    shown = FindComponent<Text>(Owner());
    Show();
}

void TextInput::OnDisabled() {
    if (isTyping) GetWidgets().SetTyping(nullptr);
    Selectable::OnDisabled();
}

void TextInput::OnPressed(Pointer& pointer) {
    Selectable::OnPressed(pointer);
    if (!TakesInput()) return;
    isTyping = true;
    caret = text.size();
    blinkTime = 0;
    GetWidgets().SetTyping(this);
    Show();
    Animate();
}

void TextInput::OnTypingEnded() {
    isTyping = false;
    Show();
}

void TextInput::OnTyped(const std::string& letters) {
    if (text.size() + letters.size() > static_cast<size_t>(maxBytes)) return;
    std::string value = text;
    Change(value.insert(caret, letters), caret + letters.size());
}

size_t TextInput::Before(size_t place) const {
    if (place == 0) return 0;
    do --place;
    while (place > 0 && Continues(text[place]));
    return place;
}

size_t TextInput::After(size_t place) const {
    if (place == text.size()) return place;
    do ++place;
    while (place < text.size() && Continues(text[place]));
    return place;
}

void TextInput::OnTypingKey(Key key) {
    const size_t before = Before(caret), after = After(caret);
    std::string value = text;
    switch (key) {
        case Key::Backspace:
            return Change(value.erase(before, caret - before), before);
        case Key::Delete:
            return Change(value.erase(caret, after - caret), caret);
        case Key::Left:
            return Change(value, before);
        case Key::Right:
            return Change(value, after);
        case Key::Home:
            return Change(value, 0);
        case Key::End:
            return Change(value, text.size());
        case Key::Escape:
            return GetWidgets().SetTyping(nullptr);
        case Key::Enter:
        case Key::KeypadEnter:
            GetWidgets().SetTyping(nullptr);
            return entered.Raise(*this, text);
        default:
            return;
    }
}

void TextInput::Change(std::string value, size_t newCaret) {
    const bool isNew = text != value;
    text = std::move(value);
    caret = std::min(newCaret, text.size());
    blinkTime = 0;
    Show();
    if (isNew) changed.Raise(*this, text);
}

void TextInput::Show() {
    if (!shown) return;
    if (!isTyping) return shown->SetText(text);
    const bool isLit = blinkTime < BlinkPeriod / 2;
    const std::string mark = isLit ? "|" : "<color=#00000000>|</color>";  // the letters behind it keep their places
    shown->SetText(text.substr(0, caret) + mark + text.substr(caret));
}

bool TextInput::Advance(float delta) {
    blinkTime = std::fmod(blinkTime + delta, BlinkPeriod);
    if (isTyping) Show();
    return isTyping;
}

}  // namespace engine
