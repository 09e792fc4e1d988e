#include "devtools/walk/WalkingFeet.h"

#include <cmath>

#include "combat/camera/ICameraManager.h"
#include "core/Names.h"
#include "devtools/walk/TurnView.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

/// Too high to step up.
bool IsLedge(Vec3 way) { return way.y > Max(0.3f, way.Flat().Length() * 0.75f); }

}  // namespace

void WalkingFeet::StepTo(Vec3 goal, bool isRunning) {
    const Vec3 way = NextCorner(goal) - around.player.GetPlayerPosition();
    const Vec3 ahead = around.camera.GetGameCameraForward().Flat();
    const float aside = std::atan2(Cross(ahead, way.Flat()).y, Dot(ahead, way)) * ToDegrees;
    auto& input = around.world.Get<engine::Input>();
    TurnView(input, {aside, 0});
    std::vector<Key> keys;
    if (std::fabs(aside) < 60) keys.push_back(Key::W);
    if (isRunning && std::fabs(aside) < 30) keys.push_back(Key::LeftShift);
    if (IsLedge(way)) keys.push_back(Key::Space);
    held.HoldOnly(input, keys);
}

void WalkingFeet::LetGo() { held.HoldOnly(around.world.Get<engine::Input>(), {}); }

Vec3 WalkingFeet::NextCorner(Vec3 goal) const {
    const NavMesh* const ground = around.navigation.Mesh();
    const auto start = ground ? ground->Nearest(around.player.GetPlayerPosition(), 3) : std::nullopt;
    if (!start) return goal;
    for (const Vec3 corner : ground->FindPath(*start, goal)) {
        const Vec3 way = corner - around.player.GetPlayerPosition();
        if (way.Flat().Length() > 0.7f || IsLedge(way)) return corner;
    }
    return goal;
}

bool WalkingFeet::CanReach(Vec3 goal) const {
    constexpr float NearEnough = 3;  // m
    const NavMesh* const ground = around.navigation.Mesh();
    const auto start = ground ? ground->Nearest(around.player.GetPlayerPosition(), 3) : std::nullopt;
    if (!start) return false;
    const std::vector<Vec3> way = ground->FindPath(*start, goal);
    return !way.empty() && Distance(way.back(), goal) < NearEnough;
}

}  // namespace Vontra::Zan::Mission::Duel
