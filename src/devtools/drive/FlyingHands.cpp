#include "devtools/drive/FlyingHands.h"

#include <cmath>

#include "core/Names.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Duel {

void FlyingHands::FlyTo(Vec3 goal) {
    constexpr float AboveRoofs = 45, Free = 15;  // m
    constexpr float Straight = 6;                // degrees
    const Vec3 place = around.player.GetPlayerPosition();
    const Vec3 ahead = (around.actor.GetPlayerRotation() * Vec3::Forward()).Flat(), way = (goal - place).Flat();
    const float aside = std::atan2(Cross(ahead, way).y, Dot(ahead, way)) * ToDegrees;
    std::vector<Key> keys{Key::Space};
    if (place.y < AboveRoofs) keys.push_back(Key::S);
    if (place.y > Free && std::fabs(aside) > Straight) keys.push_back(aside > 0 ? Key::D : Key::A);
    held.HoldOnly(around.world.Get<engine::Input>(), keys);
}

void FlyingHands::HoverTo(Vec3 goal) {
    constexpr float AboveRoofs = 45, Near = 12, Much = 10;  // m
    constexpr float Fastest = 12, Climb = 6;                // m/s
    const Vec3 place = around.player.GetPlayerPosition(), level = (goal - place).Flat();
    const bool isNear = level.Length() < Near;
    const float higher = (isNear ? goal.y : Max(goal.y, AboveRoofs)) - place.y;
    const Vec3 drift = isNear || higher < Much ? level.Normalized() * Min(level.Length() * 0.3f, Fastest) : Vec3();
    const Vec3 wanted = drift + Vec3::Up() * Clamp(higher * 0.4f, -Climb, Climb);
    const Vec3 error = wanted - around.player.GetPlayerVelocity();
    const Vec3 ahead = (around.actor.GetPlayerRotation() * Vec3::Forward()).Flat().Normalized();
    std::vector<Key> keys;
    const auto correct = [&](float missing, Key more, Key less) {
        if (std::fabs(missing) > 0.7f) keys.push_back(missing > 0 ? more : less);
    };
    correct(Dot(error, ahead), Key::W, Key::S);
    correct(Dot(error, Cross(Vec3::Up(), ahead)), Key::D, Key::A);
    correct(error.y, Key::Space, Key::LeftShift);
    held.HoldOnly(around.world.Get<engine::Input>(), keys);
    lastFlight = around.world.GetTime().Now();
}

bool FlyingHands::Land() {
    const double now = around.world.GetTime().Now();
    if (around.player.GetPlayerVelocity().y < -0.5f) lastFlight = now;
    held.HoldOnly(around.world.Get<engine::Input>(), {Key::LeftShift});
    return now - lastFlight > 1;
}

void FlyingHands::LetGo() { held.HoldOnly(around.world.Get<engine::Input>(), {}); }

}  // namespace Vontra::Zan::Mission::Duel
