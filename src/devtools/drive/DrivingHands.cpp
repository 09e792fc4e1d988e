#include "devtools/drive/DrivingHands.h"

#include <cmath>

#include "core/Names.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

/// On the line, that far from the place nearest to him; `way` is where the street leads there.
Vec3 PointOn(const std::vector<Vec3>& line, Vec3 place, float distance, Vec3& way) {
    size_t nearest = line.size() - 1;
    float least = 1e9f, along = 0;
    for (size_t i = line.size() - 1; i > 0; --i) {
        const Vec3 from = line[i].Flat(), to = line[i - 1].Flat();
        const float length = Max(Distance(from, to), 0.01f);
        const float share = Clamp01(Dot(place - from, to - from) / (length * length));
        const float away = Distance(place, Lerp(from, to, share));
        if (away >= least) continue;
        least = away;
        nearest = i;
        along = share * length;
    }
    for (size_t i = nearest; i > 0; --i) {
        const Vec3 from = line[i].Flat(), to = line[i - 1].Flat();
        const float length = Distance(from, to);
        if (length > 0.01f) way = (to - from) / length;
        if (distance + along <= length) return from + way * (distance + along);
        distance -= length - along;
        along = 0;
    }
    return line.front().Flat();
}

}  // namespace

/// How much of it, from 0 to 1.
float DrivingHands::WayFree(Vec3 direction, float length) const {
    constexpr float HalfWidth = 1.1f;  // m
    Object* const own = around.player.GetNPCTargetTransform();
    Queries::Filter filter(around.obstacles, Triggers::Ignored);
    if (own) filter = filter.Except(own->Root());
    const Sphere car{around.player.GetPlayerPosition() + Vec3::Up() * (HalfWidth + 0.3f), HalfWidth};
    const auto hit = around.world.Get<Physics>().Cast(car, direction, length, filter);
    return hit ? hit->distance / length : 1;
}

/// The nearest lane that is free, or the one that is so for longest.
float DrivingHands::ChooseLane(const std::vector<Vec3>& line, float toTheRight, float distance) {
    constexpr float Look = 0.25f;  // s
    if (around.obstacles == LayerMask() || around.world.GetTime().Now() < nextLook) return toTheRight + lane;
    nextLook = around.world.GetTime().Now() + Look;
    const Vec3 place = around.player.GetPlayerPosition();
    const float slope = (around.actor.GetPlayerRotation() * Vec3::Forward()).y;
    const float last = lane;
    free = 0;
    for (const float each : {0.0f, last, -3.0f, 3.0f, -6.0f}) {
        Vec3 way;
        const Vec3 point = PointOn(line, place.Flat(), distance, way);
        Vec3 direction = (point + Cross(Vec3::Up(), way) * (toTheRight + each) - place.Flat()).Normalized();
        direction.y = slope;
        const float length = WayFree(direction.Normalized(), distance);
        if (length <= free) continue;
        free = length;
        lane = each;
        if (free == 1) break;
    }
    return toTheRight + lane;
}

void DrivingHands::Steer(const std::vector<Vec3>& line, const Style& style) {
    if (line.size() < 2) return;
    const Vec3 place = around.player.GetPlayerPosition().Flat();
    const Vec3 ahead = around.actor.GetPlayerRotation() * Vec3::Forward();
    const float speed = around.player.GetPlayerVelocity().Length();
    const Time& time = around.world.GetTime();
    constexpr float Patience = 2, Backing = 1.6f, Passing = 4;  // s
    // Who stands before him is passed on the other side of the street.
    const float wish = time.Now() < backsUntil + Passing ? -style.toTheRight : style.toTheRight;
    const float toTheRight = style.runsDown ? wish : ChooseLane(line, wish, 8 + speed * 0.8f);
    if (style.runsDown) free = 1;
    const auto turnTo = [&](float distance) {
        Vec3 way;
        const Vec3 point = PointOn(line, place, distance, way);
        const Vec3 wanted = point + Cross(Vec3::Up(), way) * toTheRight - place;
        return std::atan2(Cross(ahead.Flat(), wanted).y, Dot(ahead.Flat(), wanted)) * ToDegrees;
    };
    const float now = turnTo(8 + speed * 0.5f), soon = turnTo(10 + speed * 2);
    // Straight behind him both sides are as good: he keeps to the one that he has chosen.
    if (std::fabs(now) < 150) side = now > 0 ? 1 : -1;
    if (Distance(place, lastPlace) > 1.5f || time.Now() - lastSteer > Patience) {
        lastPlace = place;
        lastMove = time.Now();
    }
    lastSteer = time.Now();
    if (time.Now() - lastMove > Patience) {
        lastMove = backsUntil = time.Now() + Backing;
        if (around.obstacles != LayerMask()) lane = detour = detour > 0 ? -detour : std::fmod(5 - detour, 20.0f);
        nextLook = time.Now() + Passing;
    }
    if (time.Now() < backsUntil) return Hold({Key::S, side > 0 ? Key::A : Key::D});
    std::vector<Key> keys;
    const bool isCareful = std::fabs(soon) > 25 || std::fabs(now) > 25 || free < 0.8f;
    const float wanted = (isCareful ? style.turning : style.cruising) * (free < 0.4f ? 0.5f : 1);
    if (speed < wanted) keys.push_back(Key::W);
    if (speed > wanted + 3) keys.push_back(Key::S);
    if (std::fabs(now) > 4) keys.push_back(side > 0 ? Key::D : Key::A);
    Hold(keys);
}

bool DrivingHands::Brake() {
    const bool isMoving = around.player.IsPlayerCarDrive() && around.player.GetPlayerVelocity().Length() > 1;
    Hold(isMoving ? std::vector{Key::S} : std::vector<Key>());
    return isMoving;
}

void DrivingHands::Hold(const std::vector<Key>& keys) { held.HoldOnly(around.world.Get<engine::Input>(), keys); }

}  // namespace Vontra::Zan::Mission::Duel
