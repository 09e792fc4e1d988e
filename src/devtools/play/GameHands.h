#pragma once

#include <vector>

#include "engine/input/HeldKeys.h"
#include "engine/math/Vec2.h"

namespace engine {
class World;
}

namespace Vontra::Zan::Mission::Duel {

/// Someone who plays what stands about in the city: he runs on a treadmill with five steps a second, and leads the
/// handle of a cash machine along the line that he sees, with W, A, S and D.
class GameHands {
public:
    explicit GameHands(engine::World& world) : world(world) {}

    bool IsPlaying();
    void Frame();
    void LetGo() { Hold({}); }

private:
    void Run();
    void Hack();
    std::vector<engine::Vec2> Line() const;
    void Hold(const std::vector<engine::Key>& keys);

    engine::World& world;
    engine::HeldKeys held;
    size_t next = 1;  // corner of the line
    bool isPlaying = false;
    double nextLook = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Duel
