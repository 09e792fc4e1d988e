#pragma once

#include <map>
#include <string>

#include "engine/base/Action.h"
#include "engine/data/Enum.h"

namespace engine {

/// Whatever can be held down. Keys of the keyboard have their numbers from the USB tables and go by their place on an
/// American keyboard, whatever is printed on them.
// clang-format off
ENUM(Key, None = 0,
     A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
     Digit1 = 30, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
     Enter = 40, Escape, Backspace, Tab, Space, Minus, Equals, LeftBracket, RightBracket, Backslash,
     Semicolon = 51, Apostrophe, Grave, Comma, Period, Slash, CapsLock,
     F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
     Insert = 73, Home, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
     KeypadEnter = 88,
     LeftControl = 224, LeftShift, LeftAlt, LeftMeta, RightControl, RightShift, RightAlt, RightMeta,
     MouseLeft = 256, MouseRight, MouseMiddle, MouseBack, MouseForward,
     PadA = 272, PadB, PadX, PadY, PadBack, PadGuide, PadStart, PadLeftStick, PadRightStick, PadLeftShoulder,
     PadRightShoulder, PadUp, PadDown, PadLeft, PadRight, PadLeftTrigger, PadRightTrigger)
// clang-format on
inline constexpr int KeyCount = 304;

inline bool IsPadKey(Key key) { return key >= Key::PadA; }

/// As it is printed on the key of an American keyboard: "Esc".
std::string LabelOf(Key key);
/// What is printed on the letters and signs of a keyboard where a key types `letterOf(key)` without Shift, or 0.
/// Nothing for scripts other than Latin: their keys carry the American letters too.
std::map<Key, std::string> LabelsOf(const Action<char32_t(Key)>& letterOf);

ENUM(PadStick, None, Left, Right)

}  // namespace engine
