#pragma once

#include <set>
#include <vector>

#include "engine/input/Key.h"

namespace engine {

class Input;

/// Keys that code holds down in place of a hand.
class HeldKeys {
public:
    /// Tells the game only what changes.
    void Hold(Input& input, Key key, bool isDown);
    /// These, and no others.
    void HoldOnly(Input& input, const std::vector<Key>& keys);
    bool Any() const { return !held.empty(); }

private:
    std::set<Key> held;
};

}  // namespace engine
