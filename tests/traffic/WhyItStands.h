#pragma once

#include <set>
#include <string>

#include "core/runtimeid/RuntimeID.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/ICarPresenter.h"

/// Who stands before a car of the road traffic, before that one, and so on, until there is none or something else.
inline std::string WhyItStands(const Vontra::IVehiclePresenter& first, const Vontra::ITrafficManager& traffic) {
    using namespace Vontra;
    std::string chain;
    std::set<int> known;
    for (const auto* car = &first; car;) {
        const Vec3 at = car->GetPosition();
        const bool drives = !traffic.GetNPCInVehicle(car->ID()).empty();
        chain += " " + std::to_string(car->ID()) + (drives ? "" : " parked") + " (" +
                 std::to_string(std::lround(at.x)) + " " + std::to_string(std::lround(at.z)) + ")";
        if (!known.insert(car->ID()).second) return chain + " again";
        const auto* const simple = dynamic_cast<const ISimpleCarPresenter*>(car);
        if (!simple) return chain + " with a body";
        const Object& root = car->GetRootGameObject();
        const Queries& physics = root.GetWorld().Get<Physics>();
        const std::pair<const char*, const Object*> feelers[] = {{" <", &simple->GetFullStopForwardSensor()},
                                                                 {" <right", &simple->GetFullStopRightSensor()},
                                                                 {" <left", &simple->GetFullStopLeftSensor()}};
        const IVehiclePresenter* next = nullptr;
        for (const auto& [side, feeler] : feelers) {
            const Vec3 half = feeler == feelers[0].second ? Vec3(0.8f, 0.5f, 1.1f) : Vec3(0.3f, 0.5f, 0.8f);
            const auto met = physics.Overlap(Box{feeler->Pose().Position(), half, feeler->Pose().Rotation()},
                                             Queries::Filter(LayerMask{8, 12, 15, 17}, Triggers::Ignored).Except(root));
            if (met.empty()) continue;
            chain += side;
            next = FindComponent<IVehiclePresenter>(met[0]->Owner().Root());
            if (!next) return chain + " " + met[0]->Owner().Path();
            break;
        }
        car = next;
    }
    return chain;
}
