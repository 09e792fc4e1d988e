#include <algorithm>

#include "combat/universaldialing/EntityId.h"
#include "core/chance/Ranged.h"
#include "core/mind/ReadBehaviourGraph.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "npc/NPCStatus.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "quests/questmanager/IQuestManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/pathfinding/IPathfindManager.h"
#include "traffic/smartcars/CarContainer.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "world/roads/RoadPoint.h"
#include "world/water/IWaterManager.h"

// What drivers decide by.
namespace Vontra::Zan::Mission::SmartCars::Behaviour::Decisions {

namespace {

/// Of one transition.
struct CarDecisionList {
    std::vector<std::shared_ptr<const CarDecision>> all;
};

ENUM(OperationsFunc, LessThan = 0, GreaterThan = 1, Equal = 2)

}  // namespace

}  // namespace Vontra::Zan::Mission::SmartCars::Behaviour::Decisions

namespace engine {

using Vontra::Zan::Mission::SmartCars::Behaviour::Decisions::CarDecisionList;
template <>
struct TypeIo<CarDecisionList> {
    static void Read(const Value& from, CarDecisionList& to, Reader& reader) {
        Vontra::Zan::Common::ReadMindParts(&from, to.all, reader);
    }
};

}  // namespace engine

namespace Vontra::Zan::Mission::SmartCars::Behaviour::Decisions {

using Mind = CarBehaviourController;

namespace {

Vec3 PositionOf(const Mind& mind) { return mind.Car().Presenter->GetPosition(); }
/// From where the car's way begins.
const Transform& SensorOf(const Mind& mind) { return mind.Car().Car->GetWayPointSensorTransform().Pose(); }

bool AskForWay(const Mind& mind, Vec3 to) {
    return mind.Around().pathfindManager.CreatePathRequest(mind.Car().Status->VehicleID, SensorOf(mind).Position(), to,
                                                           RequestAgent::Car);
}

}  // namespace

struct AlwaysTrueDecision final : CarDecision {
    RECORD()
    bool GetDecision(Mind&) const override { return true; }
};

// Compare something with a value.

namespace {

struct CheckFloatValueCarDecision : CarDecision {
    OperationsFunc FIELD(operationsFunc, OperationsFunc::GreaterThan);
    float FIELD(value);

    bool GetDecision(Mind& mind) const override {
        const float checked = GetCheckValue(mind);
        switch (operationsFunc) {
            case OperationsFunc::LessThan:
                return checked < value;
            case OperationsFunc::GreaterThan:
                return checked > value;
            default:
                return Near(checked, value);
        }
    }
    virtual float GetCheckValue(Mind& mind) const = 0;
};

}  // namespace

/// Its share of a new one's health.
struct CheckHealthDecision final : CheckFloatValueCarDecision {
    RECORD()
    float GetCheckValue(Mind& mind) const override {
        const VehicleStatus& status = *mind.Car().Status;
        return status.CurrentHealth / static_cast<float>(status.Info->defaultHealth);
    }
};
struct CheckPlayerVelocityDecision final : CheckFloatValueCarDecision {
    RECORD()
    float GetCheckValue(Mind& mind) const override { return mind.Around().playerManager.GetPlayerVelocity().Length(); }
};
struct CheckTotalTimeStackDecision final : CheckFloatValueCarDecision {
    RECORD()
    float GetCheckValue(Mind& mind) const override { return mind.Car().Autopilot->TotalStackedTime(); }
};
/// How upright it stands.
struct CheckUpDotVehicleDecision final : CheckFloatValueCarDecision {
    RECORD()
    float GetCheckValue(Mind& mind) const override { return mind.Car().Car->GetCarVehicle().upDot; }
};
struct CheckGroundedWheelsDecision final : CheckFloatValueCarDecision {
    RECORD()
    float GetCheckValue(Mind& mind) const override {
        return static_cast<float>(mind.Car().Car->GetCarVehicle().groundedWheels);
    }
};

struct CheckVelocityDecision final : CarDecision {
    RECORD()
    float FIELD(minVelocity, 0, "m/s");
    bool GetDecision(Mind& mind) const override { return mind.Car().GetBody()->Velocity().Length() < minVelocity; }
};

struct DistanceToPlayer final : CarDecision {
    RECORD()
    float FIELD(distance, 20, "m");
    bool GetDecision(Mind& mind) const override {
        return Distance(PositionOf(mind), mind.Around().playerManager.GetPlayerPosition()) < distance;
    }
};

/// On foot, so near ahead that it could just stop before them. The player doesn't count.
struct PeopleAhead final : CarDecision {
    RECORD()
    LayerMask FIELD(people);
    bool GetDecision(Mind& mind) const override {
        constexpr float Braking = 6;  // m/s²
        constexpr float Room = 2;     // m, between them and the car that waits
        const Vec3 size = mind.Car().Status->Info->vehicleDimensions;
        const Transform& car = mind.Car().GetBody()->Pose();
        const Vec3 velocity = mind.Car().GetBody()->Velocity().Flat();
        const bool slides = velocity.Length() > 1;  // where it goes counts, not where it looks
        const Vec3 ahead = slides ? velocity.Normalized() : car.Forward();
        const float way = velocity.SquaredLength() / (2 * Braking) + Room;
        const Box space{car.Position() + ahead * ((size.z + way) / 2) + Vec3::Up() * (size.y / 2),
                        Vec3(size.x, size.y, way) / 2, Quat::Look(ahead)};
        const int player = mind.Around().playerManager.GetPlayerID();
        const auto there =
            mind.Around().world.Get<Physics>().Overlap(space, {people, Triggers::Ignored}, Queries::ManyHits);
        return std::ranges::any_of(there, [&](const Collider* each) { return EntityIdOf(*each) != player; });
    }
};

struct DriverIsDead final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        const auto& people = mind.Car().Status->NpcStatus;
        return people.empty() || !people[0] || people[0]->IsDead;
    }
};

struct IsInWater final : CarDecision {
    RECORD()
    std::vector<WaterInteractionType> FIELD(InWaterTypes);
    bool GetDecision(Mind& mind) const override {
        const WaterInteractionType type = mind.Around().waterManager.GetWaterInteraction(PositionOf(mind)).type;
        return std::ranges::find(InWaterTypes, type) != InWaterTypes.end();
    }
};

struct PlayerInPoliceSearchRadius final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.Around().policeManager.PlayerInSearchRadius(); }
};

struct PoliceStarsGraterThan final : CarDecision {
    RECORD()
    int FIELD(policeStars);
    bool GetDecision(Mind& mind) const override {
        return mind.Around().policeManager.CurrentCriminalStars() > policeStars;
    }
};

struct TargetWayPointReached final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override { return mind.Car().Autopilot->LastWaypointReached(); }
};

struct WaitTimeDecision final : CarDecision {
    RECORD()
    float FIELD(waitTime, 0, "s");
    bool GetDecision(Mind& mind) const override {
        if (mind.CacheFloat == Mind::NotWaiting) mind.CacheFloat = mind.Now();
        return mind.Now() - mind.CacheFloat > waitTime;
    }
};

/// All of them are asked, whatever the others say.
struct MultiDecision final : CarDecision {
    RECORD()
    CarDecisionList FIELD(decisions);
    bool GetDecision(Mind& mind) const override {
        bool areAllTrue = !decisions.all.empty();
        for (const auto& each : decisions.all) areAllTrue = each->GetDecision(mind) && areAllTrue;
        return areAllTrue;
    }
};

// Ways: they are asked for, and there some frames later.

struct CreatePathRequestToPlayer final : CarDecision {
    RECORD()
    bool FIELD(useRandomOffsetForward);  ///< ahead of the player, to cut him off
    RangedFloat FIELD(randomOffsetForward, {0, 5}, "m");
    bool GetDecision(Mind& mind) const override {
        const IPlayerManager& player = mind.Around().playerManager;
        Vec3 target = player.GetPlayerPosition();
        if (useRandomOffsetForward) {
            const Vec3 ahead = player.GetCurrentPlayerPresenter().GetTransform().Pose().Forward();
            target += ahead * randomOffsetForward.Random(mind.Around().world.GetRandom());
        }
        return AskForWay(mind, target);
    }
};

struct CreatePathRequestToCriminalPosition final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        return AskForWay(mind, mind.Around().policeManager.SearchCriminalPosition());
    }
};

struct CreatePathRequestToExitPoint final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        constexpr float MaxDistanceToExitPoint = 50, SearchPointRange = 20;  // m
        const Transform& sensor = SensorOf(mind);
        const NavMesh* const mesh = mind.Around().world.Get<Navigation>().Mesh("Car");
        const auto exit =
            mesh ? mesh->Nearest(sensor.Position() + sensor.Forward() * MaxDistanceToExitPoint, SearchPointRange)
                 : std::nullopt;
        return AskForWay(mind, exit.value_or(sensor.Position()));
    }
};

struct CreatePathRequestToRandomInactiveSector final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        const RoadPoint* const point = mind.Around().trafficManager.GetRandomRoadPointInactiveSector();
        return point && AskForWay(mind, point->Point);
    }
};

struct GetPathFromRequest : CarDecision {
    RECORD()
    float FIELD(fastest, CarAutopilotController::SpeedLimit, "m/s");
    bool GetDecision(Mind& mind) const override {
        std::vector<Vec3> points;
        const bool isReady =
            mind.Around().pathfindManager.GetPointsFromPathRequest(mind.Car().Status->VehicleID, points);
        if (isReady) mind.Car().Autopilot->SetWayPoints(points, fastest);
        return isReady;
    }
};
struct GetPathToPlayer final : GetPathFromRequest {
    RECORD()
};

/// At once, and only where a lane leads on.
struct GetPathAlongLane final : CarDecision {
    RECORD()
    float FIELD(fastest, CarAutopilotController::SpeedLimit, "m/s");
    bool GetDecision(Mind& mind) const override {
        const Transform& sensor = SensorOf(mind);
        const std::vector<Vec3> way = mind.Around().trafficManager.GetWayAlongLane(sensor.Position(), sensor.Forward());
        if (!way.empty()) mind.Car().Autopilot->SetWayPoints(way, fastest);
        return !way.empty();
    }
};

struct GetPathFromQuestManager final : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        CarContainer& car = mind.Car();
        car.Autopilot->SetWayPoints(mind.Around().questManager.GetQuestVehicleWayPoints(car.Status->VehicleID));
        return true;
    }
};

struct RemovePathRequest : CarDecision {
    RECORD()
    bool GetDecision(Mind& mind) const override {
        return mind.Around().pathfindManager.RemovePathRequest(mind.Car().Status->VehicleID);
    }
};
struct RemovePathRequestToPlayer final : RemovePathRequest {
    RECORD()
};

}  // namespace Vontra::Zan::Mission::SmartCars::Behaviour::Decisions
