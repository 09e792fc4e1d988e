#include "quests/tasks/Corners.h"

#include <algorithm>
#include <array>

#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

static constexpr float Farthest = 12, Ring = 2;  // m

Vec3 Corners::Near(Vec3 place, std::span<const Vec3> taken) const {
    const NavMesh* const ground = navigation->Mesh();
    if (!ground || !gameCamera->IsInSight(place, Far)) return place;
    for (float distance = Ring; distance <= Farthest; distance += Ring) {
        for (float angle = 0; angle < 360; angle += 22.5f) {
            const Vec3 aside = Quat::Euler(0, angle, 0) * Vec3::Forward() * distance;
            const auto corner = ground->Nearest(place + aside, Ring / 2);
            if (corner && IsHidden(*corner, place, taken) && LeadsTo(*corner, place)) return *corner;
        }
    }
    return place;
}

/// Nor is it nearer to him, or even behind him.
bool Corners::IsHidden(Vec3 corner, Vec3 place, std::span<const Vec3> taken) const {
    constexpr float Nearer = 2, Room = 1.2f, Shoulder = 0.6f;  // m
    const Vec3 eye = gameCamera->GetGameCameraPosition();
    const Vec3 side = Cross(Vec3::Up(), corner - eye).Normalized() * Shoulder;
    const auto isSeen = [&](Vec3 part) { return gameCamera->IsInSight(part, Far); };
    // The mesh knows nothing of what a quest has put up.
    const bool hasRoom = !queries->TouchesAny(Sphere{corner + Vec3::Up(), Shoulder / 2}, Triggers::Ignored);
    return hasRoom && Distance(corner, eye) > Distance(place, eye) - Nearer &&
           std::ranges::none_of(std::array{corner, corner - side, corner + side}, isSeen) &&
           std::ranges::none_of(taken, [&](Vec3 each) { return Distance(each, corner) < Room; });
}

bool Corners::LeadsTo(Vec3 corner, Vec3 place) const {
    constexpr float Reached = 1, Detour = 4;  // m
    const std::vector<Vec3> way = navigation->Mesh()->FindPath(corner, place);
    if (way.empty() || Distance(way.back(), place) > Reached) return false;
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1], way[i]);
    return length < Farthest + Detour;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
