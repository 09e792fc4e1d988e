#pragma once

#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/math/Random.h"

namespace engine {

class World;

/// Someone who plays without a thought: he holds the game's keys for a while, moves the mouse, and clicks whatever
/// shows. The same seed does the same to the same game.
class RandomHands {
public:
    /// He never clicks on widgets with these names: ways out of the game, for example.
    RandomHands(World& world, uint64_t seed, std::vector<std::string> leftAlone = {});

    void Frame();
    void LetGo();

private:
    struct Held {
        Key key;
        double until;  // s, unscaled
    };

    void Hold(Key key, float seconds);
    void MoveMouse();
    void ClickSomething();

    World& world;
    Random random;
    const std::vector<std::string> leftAlone;
    std::vector<Key> keys;
    std::vector<Held> held;
    double next = 0;  // s, when he does something again
};

}  // namespace engine
