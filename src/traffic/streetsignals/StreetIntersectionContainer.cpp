#include "traffic/streetsignals/StreetIntersectionContainer.h"

#include <algorithm>
#include <cmath>

#include "engine/data/LayerNames.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"

namespace Vontra::Zan::Mission::StreetSignals {

void StreetIntersectionContainer::OnCreated() {
    if (!plan) return;
    for (const Crossing& crossing : CrossingsOf(*plan)) {
        if (crossing.hasLights) Intersections.emplace_back(&Build(crossing));
    }
}

/// Who comes from opposite sides has green together, and first those who drive north or south: so they have it at all
/// crossings of a street.
StreetIntersection& StreetIntersectionContainer::Build(const Crossing& crossing) {
    Object& object = Owner().GetScene().Create("Crossing", &Owner());
    object.Pose().SetPosition(crossing.center);
    auto& intersection = object.Add<StreetIntersection>();
    struct Line {
        Vec3 forward;
        StreetSignalLine* line;
    };
    std::vector<Line> lines;
    for (const Approach& approach : crossing.approaches) {
        StreetSignalLine* line = nullptr;
        for (const Line& each : lines) {
            if (Dot(each.forward, approach.forward) < -0.8f) line = each.line;
        }
        if (!line) {
            line = &Owner().GetScene().Create("Line", &object).Add<StreetSignalLine>();
            lines.push_back({approach.forward, line});
        }
        AddLane(approach, *line);
        AddZebra(approach, *line);
    }
    std::ranges::stable_partition(lines, [](const Line& each) { return std::fabs(each.forward.z) > 0.7f; });
    for (const Line& each : lines) intersection.AddLine(*each.line);
    return intersection;
}

void StreetIntersectionContainer::AddLane(const Approach& approach, StreetSignalLine& line) {
    if (approach.lanesWidth <= 0) return;  // a one-way street that leads away
    line.AddCarLane(Close(line, "ClosedLane", approach.stopLine, approach.forward, {approach.lanesWidth, 2, 0.4f}));
    line.AddCarLights(Place(carLights, line, approach.post, -approach.forward));
}

void StreetIntersectionContainer::AddZebra(const Approach& approach, StreetSignalLine& line) {
    const Vec3 across = approach.walkTo - approach.walkFrom, direction = across.Normalized();
    const Vec3 middle = approach.walkFrom + across / 2;
    line.AddZebra(Close(line, "ClosedCrossing", middle, direction, {approach.walkDepth, 2, across.Length()}));
    // Beside the zebra, a step behind the kerb, each for who comes from the other side.
    const Vec3 aside = Cross(Vec3::Up(), direction) * (approach.walkDepth / 2 + 0.3f);
    line.AddPedestrianLights(Place(pedestrianLights, line, approach.walkFrom - direction * 0.6f + aside, direction));
    line.AddPedestrianLights(Place(pedestrianLights, line, approach.walkTo + direction * 0.6f - aside, -direction));
}

StreetSignalLights& StreetIntersectionContainer::Place(const Template& lights, StreetSignalLine& line, Vec3 at,
                                                       Vec3 front) {
    Object& copy = lights.Copy(line.Owner());
    copy.Pose().SetPose(at, Quat::Look(front));
    return *FindComponent<StreetSignalLights>(copy);
}

Collider& StreetIntersectionContainer::Close(StreetSignalLine& line, const char* layer, Vec3 at, Vec3 forward,
                                             Vec3 size) {
    Object& barrier = line.Owner().GetScene().Create(layer, &line.Owner());
    barrier.SetLayer(LayerCalled(layer, barrier.GetWorld().GetAssets()));
    barrier.Pose().SetPose(at + Vec3(0, size.y / 2, 0), Quat::Look(forward));
    auto& collider = barrier.Add<BoxCollider>();
    collider.SetSize(size);
    return collider;
}

}  // namespace Vontra::Zan::Mission::StreetSignals
