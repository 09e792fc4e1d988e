#include <set>

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/ScriptCommands.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/physics/Queries.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "traffic/smarthelicopters/ISmartHelicopterManager.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::SmartCars {

/// What scripts can do with vehicles that drive and fly by themselves: `car Vehicle/Police/Sedan_1 0 0 30 180
/// NPC/Police/Normal_1` lets one drive from there, looking that way, with that driver; `helicopter` does the same in
/// the air, `park Vehicle/CarSmall/1 0 0 30 180` leaves one there, empty or with people, `overturn` the same on its
/// roof, `order Vehicle/CarSmall/1` has one brought to the player, and `wanted 300` adds to his crimes. `crimes 30`
/// fails when they count less, and forgives them; `stars 2` fails unless he has so many. `cars 2 100 0 15 6` fails
/// unless two vehicles are within 6 m of there.
class TrafficCommands final : public ScriptCommands {
    COMPONENT()

    Inject<ITrafficManager> trafficManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ISmartHelicopterManager> smartHelicopterManager;
    Inject<IPoliceManager> policeManager;
    Inject<IPlayerManager> playerManager;
    Inject<IVehicleDeliveryManager> vehicleDeliveryManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IUniversalDialer> universalDialer;
    Inject<Random> random;
    Inject<Queries> queries;
    LayerMask FIELD(vehicles);

    struct Newcomer {
        explicit Newcomer(ScriptWords& words)
            : vehicle(words.Text()), place(words.Place()), rotation(Quat::Euler(0, words.Number(), 0)) {
            while (words.Any()) people.push_back(words.Text());
        }
        const std::string vehicle;
        const Vec3 place;
        Quat rotation;
        std::vector<std::string> people;
    };
    void Park(const Newcomer& car) {
        auto status = Vehicle::NewVehicle(databaseManager->GetInfo<VehicleInfo>(car.vehicle),
                                          runtimeGeneratorID->GetUniqueID(), *databaseManager, *random);
        status->LastWorldPosition = car.place;
        status->LastWorldRotation = car.rotation;
        Vehicle::SeatPeople(car.people, *status, *databaseManager, *runtimeGeneratorID);
        trafficManager->AddVehicleControl(std::move(status));
    }

    void PostResolved() override {
        Add("car", [this](ScriptWords& words) {
            const Newcomer car(words);
            smartCarManager->SpawnSmartCar(car.vehicle, car.people, car.place, car.rotation);
        });
        Add("park", [this](ScriptWords& words) { Park(Newcomer(words)); });
        Add("overturn", [this](ScriptWords& words) {
            Newcomer car(words);
            car.rotation = car.rotation * Quat::Euler(0, 0, 180);
            Park(car);
        });
        Add("helicopter", [this](ScriptWords& words) {
            const Newcomer helicopter(words);
            smartHelicopterManager->SpawnSmartHelicopter(helicopter.vehicle, helicopter.people, helicopter.place,
                                                         helicopter.rotation);
        });
        Add("order", [this](ScriptWords& words) { vehicleDeliveryManager->OrderVehicle(words.Text()); });
        Add("damage", [this](ScriptWords& words) {
            const IPlayerActorWithVehicle* const mode = currentActorProcessor->GetCurrentActorWithVehicle();
            const int id = mode ? mode->GetVehicleID() : -1;
            if (id == -1) throw ScriptError("he has no vehicle");
            universalDialer->Dial<IHitReceiverManager>(id).Hit(id, -1, words.Number(), DamageType::Simple, {}, {},
                                                               BodyPartType::Body);
        });
        Add("wanted", [this](ScriptWords& words) {
            const Vec3 place = playerManager->GetPlayerPosition();
            policeManager->PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, place);  // here they look for him
            policeManager->ChangeCriminalPoints(static_cast<int>(words.Number()));
        });
        Add("crimes", [this](ScriptWords& words) {
            const int points = policeManager->CurrentCriminalPoints();
            if (points < words.Number()) throw ScriptError("they count " + std::to_string(points));
            policeManager->ResetCriminalPoints();
        });
        Add("cars", [this](ScriptWords& words) {
            const float wanted = words.Number();
            const Vec3 place = words.Place();
            std::set<int> ids;
            for (const Collider* const each : queries->Overlap(Sphere{place, words.Number()}, {vehicles})) {
                ids.insert(EntityIdOf(*each));
            }
            if (static_cast<float>(ids.size()) != wanted) throw ScriptError(std::to_string(ids.size()) + " are there");
        });
        Add("stars", [this](ScriptWords& words) {
            const int stars = policeManager->CurrentCriminalStars();
            if (stars != static_cast<int>(words.Number())) throw ScriptError("he has " + std::to_string(stars));
        });
    }
};

}  // namespace Vontra::Zan::Mission::SmartCars
