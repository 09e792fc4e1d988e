#pragma once

#include <vector>

#include "engine/input/HeldKeys.h"
#include "engine/math/Vec3.h"
#include "engine/physics/LayerMask.h"

namespace engine {
class World;
}
namespace Vontra::Zan::Mission::Player {
class ICurrentActorProcessor;
class IPlayerManager;
}  // namespace Vontra::Zan::Mission::Player

namespace Vontra::Zan::Mission::Duel {

/// Someone who drives along a line with W, A, S and D, keeps to the right, steers round what is in his way, and backs
/// off and passes when he is stuck.
class DrivingHands {
public:
    struct Surroundings {
        engine::World& world;
        const Player::IPlayerManager& player;
        const Player::ICurrentActorProcessor& actor;
        engine::LayerMask obstacles = {};  ///< none: he sees only the line
    };
    struct Style {
        float cruising = 15, turning = 6;  // m/s; the second one before a corner
        float toTheRight = 3;              // m, of the line
        bool runsDown = false;             // what is in his way
    };
    explicit DrivingHands(const Surroundings& surroundings) : around(surroundings) {}

    /// Each frame. Lines run from the goal to the player.
    void Steer(const std::vector<engine::Vec3>& line, const Style& style);
    /// False once he stands.
    bool Brake();
    void LetGo() { Hold({}); }

private:
    void Hold(const std::vector<engine::Key>& keys);
    float WayFree(engine::Vec3 direction, float length) const;
    float ChooseLane(const std::vector<engine::Vec3>& line, float toTheRight, float distance);

    const Surroundings around;
    engine::HeldKeys held;
    int side = 1;                         // to which he turns
    double backsUntil = -9;               // s
    engine::Vec3 lastPlace;               // who doesn't get away from it is stuck
    double lastMove = 0, lastSteer = -9;  // s
    float lane = 0;                       // m, to the right of the one that he would like
    float detour = 0;                     // m, where he has passed what stopped him
    double nextLook = 0;                  // s
    float free = 1;                       // of the way that he sees before him
};

}  // namespace Vontra::Zan::Mission::Duel
