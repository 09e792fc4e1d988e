#pragma once

#include <algorithm>

#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/manager/IPlayerManager.h"
#include "tests/npc/StopWalkers.h"
#include "tests/player/Mission.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra {

/// The player at a busy crossing.
struct Streets : Mission {
    enum class Walkers { No, Many };

    explicit Streets(Walkers walkers = Walkers::No) {
        if (walkers == Walkers::No) StopWalkers(world);
        Bean<IPlayerManager>().TeleportPlayer({15, 0.3f, -52}, {}, true);
        Run(12);
    }
    std::vector<IVehiclePresenter*> Cars() {
        std::vector<IVehiclePresenter*> all;
        for (Object* const root : AllRoots(world)) {
            auto* const car = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (car && traffic.IsContainsID(car->ID())) all.push_back(car);
        }
        return all;
    }
    IVehiclePresenter* Shown(int id) {
        const auto cars = Cars();
        const auto found = std::ranges::find(cars, id, [](auto* car) { return car->ID(); });
        return found == cars.end() ? nullptr : *found;
    }
    bool HasDriver(int id) { return !traffic.GetNPCInVehicle(id).empty(); }
    /// One that drives along; the nearest.
    int Driving() {
        const Vec3 here = Bean<IPlayerManager>().GetPlayerPosition();
        int nearest = -1;
        for (auto* const car : Cars()) {
            const bool isNearer =
                nearest < 0 || *traffic.GetDistance(car->ID(), here) < *traffic.GetDistance(nearest, here);
            if (HasDriver(car->ID()) && isNearer) nearest = car->ID();
        }
        return nearest;
    }
    static Body* BodyOf(const IVehiclePresenter& car) { return FindComponent<Body>(car.GetRootGameObject()); }

    ITrafficManager& traffic = Bean<ITrafficManager>();
    ISmartCarManager& smart = Bean<ISmartCarManager>();
};

struct StreetsWithWalkers : Streets {
    StreetsWithWalkers() : Streets(Walkers::Many) {}
};

/// One car over the time.
struct Watched {
    Vec3 place;
    float stands = 0;        // s
    Ref<Collider> redLight;  // that it drives towards
    float seesRed = 0;       // s

    /// It has driven past it although it still is red, and was so before it could no longer stop.
    bool RanRedLight() const {
        if (!redLight || !redLight->IsEnabled() || seesRed < 2) return false;
        const Transform& line = redLight->Pose();
        return Dot(line.Forward(), place - line.Position()) > 0;
    }
};

}  // namespace Vontra
