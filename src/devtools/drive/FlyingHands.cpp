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

void FlyingHands::LetGo() { held.HoldOnly(around.world.Get<engine::Input>(), {}); }

}  // namespace Vontra::Zan::Mission::Duel
