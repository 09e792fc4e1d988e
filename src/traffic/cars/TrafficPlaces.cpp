#include "traffic/cars/TrafficPlaces.h"

#include <algorithm>

#include "core/chance/Pick.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::TrafficManager {

void TrafficPlaces::Read() {
    for (auto& map : bySector) map.clear();
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i) {
        const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::CAR);
        const int sector = sectorManager->FindSector(point.Point);
        if (sector == ISectorManager::OutOfNet) continue;
        bySector[All][sector].push_back(&point);
        if (point.Spawner) bySector[point.Parking ? Parking : Moving][sector].push_back(&point);
    }
}

const TrafficPlaces::Points& TrafficPlaces::In(int sector, Kind kind) const {
    static const Points none;
    const auto found = bySector[kind].find(sector);
    return found == bySector[kind].end() ? none : found->second;
}

const RoadPoint* TrafficPlaces::OutsideOf(const std::vector<int>& sectors, Random& random) const {
    std::vector<const Points*> others;
    for (const auto& [sector, points] : bySector[All]) {
        if (std::ranges::find(sectors, sector) == sectors.end()) others.push_back(&points);
    }
    return others.empty() ? nullptr : *RandomElement(**RandomElement(others, random), random);
}

const RoadPoint* TrafficPlaces::LaneAhead(Vec3 place, Vec3 forward) const {
    constexpr float Farthest = 25, SameWay = 0.8f;  // m
    const RoadPoint* nearest = nullptr;
    for (const RoadPoint* const point : In(sectorManager->FindSector(place), All)) {
        const Vec3 way = point->Point - place;
        const bool leadsOn = !point->Parking && way.Length() < Farthest && Dot(way.Normalized(), forward) > SameWay &&
                             Dot(point->Rotation * Vec3::Forward(), forward) > SameWay;
        if (leadsOn && (!nearest || way.Length() < Distance(nearest->Point, place))) nearest = point;
    }
    return nearest;
}

bool TrafficPlaces::IsOnLane(Vec3 place) const {
    constexpr float Beside = 2;  // m from its middle: cars at the kerb stand farther off
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i) {
        const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::CAR);
        if (point.Parking || point.LinkedPointIndexes.empty()) continue;
        const Vec3 next = roadManager->GetRoadPoint(point.LinkedPointIndexes.front(), RoadMapType::CAR).Point;
        const Vec3 way = next - point.Point;
        const float share = Clamp01(Dot(place - point.Point, way) / Max(way.SquaredLength(), 0.01f));
        if (Distance(place, point.Point + way * share) < Beside) return true;
    }
    return false;
}

bool TrafficPlaces::IsFree(const RoadPoint& point, const TrafficPlaceRules& rules) const {
    const float distance = Distance(playerManager->GetPlayerPosition(), point.Point);
    if (!point.Parking && !rules.spawnCarRange.InRange(distance)) return false;
    return !queries->TouchesAny(Sphere{point.Point, rules.checkSpawnCollisionRadius},
                                {rules.checkSpawnLayer, Triggers::Ignored});
}

Vec3 TrafficPlaces::OnGround(Vec3 point, LayerMask solidLayers) const {
    constexpr float Step = 0.5f;  // m
    const auto ground = queries->Raycast({point + Vec3::Up() * Step, -Vec3::Up()}, 2 * Step, solidLayers);
    return ground ? ground->point : point;
}

bool TrafficPlaces::IsSeen(Vec3 place) const {
    constexpr float Dot = 150;  // m
    return gameCamera->IsInSight(place, Dot);
}

}  // namespace Vontra::Zan::Mission::TrafficManager
