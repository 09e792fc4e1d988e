/*
 * Presses and releases keys through input events and remembers which are down, so that only a
 * change sends one.
 */
#include "engine/input/HeldKeys.h"

#include <algorithm>

#include "engine/input/Input.h"

namespace engine {

void HeldKeys::Hold(Input& input, Key key, bool isDown) {
    if (held.contains(key) == isDown) return;
    input.Push({.kind = isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp, .key = key});
    isDown ? void(held.insert(key)) : void(held.erase(key));
}

void HeldKeys::HoldOnly(Input& input, const std::vector<Key>& keys) {
    // Walks a copy, since Hold erases from `held` on the way.
    for (const Key key : std::set<Key>(held)) Hold(input, key, std::ranges::find(keys, key) != keys.end());
    for (const Key key : keys) Hold(input, key, true);
}

}  // namespace engine
