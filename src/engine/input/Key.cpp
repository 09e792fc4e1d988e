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

static char32_t CapitalOf(char32_t letter) {
    constexpr char32_t SmallA = 0xE0, DividedBy = 0xF7, SmallY = 0xFF, CapitalY = 0x178, DotlessI = 0x131;
    if ((letter >= 'a' && letter <= 'z') || (letter >= SmallA && letter < SmallY && letter != DividedBy))
        return letter - 0x20;
    if (letter == SmallY) return CapitalY;
    if (letter == DotlessI) return 'I';
    // From here on each small letter follows its capital, which has an even number in most of the ranges.
    const bool isAfterOdd = (letter > 0x138 && letter < 0x149) || letter > CapitalY;
    return letter > SmallY && letter % 2 == (isAfterOdd ? 0 : 1) ? letter - 1 : letter;
}

std::map<Key, std::string> LabelsOf(const Action<char32_t(Key)>& letterOf) {
    constexpr char32_t EndOfPlain = 0x80, EndOfLatin = 0x180;
    std::map<Key, std::string> labels;
    for (int i = static_cast<int>(Key::A); i <= static_cast<int>(Key::Slash); ++i) {
        const Key key = static_cast<Key>(i);
        if (key >= Key::Digit1 && key <= Key::Space) continue;  // digits are on their keys everywhere, if not alone
        const char32_t letter = CapitalOf(letterOf(key));
        if (letter >= EndOfLatin && key <= Key::Z) return {};
        if (letter <= ' ' || letter >= EndOfLatin) continue;
        labels[key] = letter < EndOfPlain ? std::string{static_cast<char>(letter)}
                                          : std::string{static_cast<char>(0xC0 | letter >> 6),
                                                        static_cast<char>(0x80 | (letter & 0x3F))};
    }
    return labels;
}

}  // namespace engine
