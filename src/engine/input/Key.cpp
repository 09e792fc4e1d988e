#include "engine/input/Key.h"

namespace engine {

std::string LabelOf(Key key) {
    static const struct {
        Key key;
        const char* label;
    } shortened[] = {{Key::Escape, "Esc"},
                     {Key::Backspace, "Back"},
                     {Key::Minus, "-"},
                     {Key::Equals, "="},
                     {Key::LeftBracket, "["},
                     {Key::RightBracket, "]"},
                     {Key::Backslash, "\\"},
                     {Key::Semicolon, ";"},
                     {Key::Apostrophe, "'"},
                     {Key::Grave, "`"},
                     {Key::Comma, ","},
                     {Key::Period, "."},
                     {Key::Slash, "/"},
                     {Key::KeypadEnter, "Enter"},
                     {Key::LeftControl, "Ctrl"},
                     {Key::LeftShift, "Shift"},
                     {Key::LeftAlt, "Alt"},
                     {Key::RightControl, "Ctrl"},
                     {Key::RightShift, "Shift"},
                     {Key::RightAlt, "Alt"},
                     {Key::MouseLeft, "LMB"},
                     {Key::MouseRight, "RMB"},
                     {Key::MouseMiddle, "MMB"},
                     {Key::PadLeftStick, "L3"},
                     {Key::PadRightStick, "R3"},
                     {Key::PadLeftShoulder, "LB"},
                     {Key::PadRightShoulder, "RB"},
                     {Key::PadLeftTrigger, "LT"},
                     {Key::PadRightTrigger, "RT"}};
    for (const auto& each : shortened) {
        if (each.key == key) return each.label;
    }
    const std::string name = ToText(key);
    for (const std::string prefix : {"Digit", "Pad"}) {
        if (name.starts_with(prefix)) return name.substr(prefix.size());
    }
    return name;
}

}  // namespace engine
