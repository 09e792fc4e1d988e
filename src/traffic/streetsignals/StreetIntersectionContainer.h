#pragma once

#include "engine/objects/Template.h"
#include "traffic/streetsignals/StreetIntersection.h"
#include "world/city/CityRoads.h"

namespace Vontra::Zan::Mission::StreetSignals {

/// In a location: its crossings with lights, which it makes as the plan has them.
class StreetIntersectionContainer final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    std::vector<Ref<StreetIntersection>> FIELD(Intersections);  // those that stand there anyway
    // Their fronts look along z.
    Template FIELD(carLights);
    Template FIELD(pedestrianLights);

public:
    const std::vector<Ref<StreetIntersection>>& GetIntersections() const { return Intersections; }

private:
    void OnCreated() override;
    StreetIntersection& Build(const Crossing& crossing);
    void AddLane(const Approach& approach, StreetSignalLine& line);
    void AddZebra(const Approach& approach, StreetSignalLine& line);
    static StreetSignalLights& Place(const Template& lights, StreetSignalLine& line, Vec3 at, Vec3 front);
    static Collider& Close(StreetSignalLine& line, const char* layer, Vec3 at, Vec3 forward, Vec3 size);
};

}  // namespace Vontra::Zan::Mission::StreetSignals

namespace Vontra {
using namespace Zan::Mission::StreetSignals;
}
