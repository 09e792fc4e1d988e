#pragma once

#include "engine/physics/Collider.h"
#include "traffic/streetsignals/StreetSignalLights.h"

namespace Vontra::Zan::Mission::StreetSignals {

/// The lanes that have green together, and the zebras across them. Where it is red stands a collider that only the
/// feelers of cars, or of people, find.
class StreetSignalLine final : public Component {
    COMPONENT()

    std::vector<Ref<Collider>> FIELD(carsColliders);
    std::vector<Ref<Collider>> FIELD(pedestriansColliders);
    std::vector<Ref<StreetSignalLights>> FIELD(carLights);
    std::vector<Ref<StreetSignalLights>> FIELD(pedestriansLights);

public:
    void SetState(bool freeForCar) {
        using Status = StreetSignalLights::Status;
        for (const Ref<Collider>& each : carsColliders) each->SetEnabled(!freeForCar);
        for (const Ref<Collider>& each : pedestriansColliders) each->SetEnabled(freeForCar);
        for (const auto& each : carLights) each->SetStatus(freeForCar ? Status::GREEN : Status::RED);
        for (const auto& each : pedestriansLights) each->SetStatus(freeForCar ? Status::RED : Status::GREEN);
    }

    void AddCarLane(Collider& closes) { carsColliders.emplace_back(&closes); }
    void AddZebra(Collider& closes) { pedestriansColliders.emplace_back(&closes); }
    void AddCarLights(StreetSignalLights& lights) { carLights.emplace_back(&lights); }
    void AddPedestrianLights(StreetSignalLights& lights) { pedestriansLights.emplace_back(&lights); }
};

}  // namespace Vontra::Zan::Mission::StreetSignals
