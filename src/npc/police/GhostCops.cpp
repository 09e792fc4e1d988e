#include "npc/police/GhostCops.h"

#include <algorithm>

#include "core/chance/Pick.h"
#include "npc/police/IPoliceManager.h"
#include "traffic/smartcars/ISmartCarManager.h"

namespace Vontra::Zan::Mission::Police {

using RoadSystem::RoadMapType;
using RoadSystem::RoadPoint;

GhostCops::GhostCops() = default;

void GhostCops::Start() {
    sectorsToSpawnGhostPoints.clear();
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i) {
        const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::CAR);
        if (!point.Spawner || point.Parking) continue;
        sectorsToSpawnGhostPoints[sectorManager->FindSector(point.Point)].push_back(&point);
    }
}

void GhostCops::Process(const CopSpawnSetInfo& set, bool mayPursue, double now, float delta, Random& random) {
    constexpr size_t MaxGhostCops = 10;
    constexpr double SpawnGhostCopsDelay = 5;  // s
    if (now > nextSpawnGhostCopsTime && ghostPoliceCars.size() < MaxGhostCops && !set.spawnCars.empty()) {
        nextSpawnGhostCopsTime = now + SpawnGhostCopsDelay;
        Create(set, random);
    }
    std::erase_if(ghostPoliceCars, [&](GhostPoliceCar& car) {
        const bool isNoticed = mayPursue && gameCamera->IsInSight(car.Pos, IPoliceManager::NoticedWithin);
        if (isNoticed || !sectorManager->IsInActiveSector(car.Pos)) {
            Move(car, delta, random);
            return false;
        }
        if (mayPursue) smartCarManager->SpawnSmartCar(car.CarName, car.NpcNames, car.Pos, car.Rot);
        mayPursue = false;  // who has come is counted from the next frame on
        return true;
    });
}

void GhostCops::Create(const CopSpawnSetInfo& set, Random& random) {
    const RoadPoint* const place = FindPlace(random);
    if (!place) return;
    const CarForSpawn& car = *RandomElement(set.spawnCars, random);
    GhostPoliceCar ghost{
        runtimeGeneratorID->GetUniqueID(), car.VehicleName, {}, place->Point, place->Rotation, nullptr};
    for (int crew = random.Range(1, 3); crew > 0 && !car.NPCName.empty(); --crew) {
        ghost.NpcNames.push_back(*RandomElement(car.NPCName, random));
    }
    if (!place->LinkedPointIndexes.empty()) {
        ghost.NextRoadPoint = &roadManager->GetRoadPoint(place->LinkedPointIndexes.front(), RoadMapType::CAR);
    }
    ghostPoliceCars.push_back(std::move(ghost));
}

/// Where nothing is awake, and not beside another one.
const RoadPoint* GhostCops::FindPlace(Random& random) const {
    constexpr float MinDistanceBetweenGhostSpawn = 50;  // m
    const std::vector<int> active = sectorManager->GetAllActiveSectors();
    std::vector<int> sectors;
    for (const auto& [sector, points] : sectorsToSpawnGhostPoints) {
        if (std::ranges::find(active, sector) == active.end()) sectors.push_back(sector);
    }
    if (sectors.empty()) return nullptr;
    const RoadPoint* const point =
        *RandomElement(sectorsToSpawnGhostPoints.at(*RandomElement(sectors, random)), random);
    const bool isTaken = std::ranges::any_of(ghostPoliceCars, [&](const GhostPoliceCar& each) {
        return Distance(each.Pos, point->Point) < MinDistanceBetweenGhostSpawn;
    });
    return isTaken ? nullptr : point;
}

void GhostCops::Move(GhostPoliceCar& car, float delta, Random& random) const {
    constexpr float MoveSpeedGhost = 2, Reached = 0.5f;  // m/s, m
    mapMarks->SetMapIcon(car.ID, Map::MapIconType::PoliceCar, car.Pos, car.Rot, Map::MapIconTemplateType::Common);
    if (!car.NextRoadPoint) return;
    const Vec3 way = car.NextRoadPoint->Point - car.Pos;
    if (way != Vec3()) car.Rot = Quat::Look(way);
    car.Pos += way.Normalized() * (MoveSpeedGhost * delta);
    if (Distance(car.Pos, car.NextRoadPoint->Point) >= Reached) return;
    const int* const next = RandomElement(car.NextRoadPoint->LinkedPointIndexes, random);
    car.NextRoadPoint = next ? &roadManager->GetRoadPoint(*next, RoadMapType::CAR) : nullptr;
}

void GhostCops::DrawCircles(float radius, const Color& color) const {
    for (const GhostPoliceCar& car : ghostPoliceCars) mapMarks->SetMapIconCircle(car.ID, car.Pos, radius, color);
}

}  // namespace Vontra::Zan::Mission::Police
