#include <algorithm>
#include <limits>

#include "core/Manager.h"
#include "core/chance/Pick.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/vfx/IVFXManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/delivery/DeliveryVehiclePresenter.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/delivery/VehicleDeliveryBox.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/owner/ShowVehicle.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "world/map/IMapMarks.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Vehicle {

class VehicleDeliveryManager final : public Component,
                                     public virtual IVehicleDeliveryManager,
                                     public virtual ICollisionEnterManager,
                                     public virtual IDynamicObjectHolder {
    COMPONENT()

    static constexpr size_t MaxOrderedVehiclesCount = 2;
    static constexpr float DropDeliveryHeight = 20, MaxYHeight = 60;  // m
    static constexpr float PlayerAdditionalOffset = 0.8f;             // m
    static constexpr float EffectDimensionsMultipler = 1.3f, BoxDimensionsMultipler = 1.2f;

    Template FIELD(presenter);
    Template FIELD(box);
    float FIELD(checkSpawnCollisionRadius, 5, "m");
    LayerMask FIELD(checkSpawnLayer);

    Inject<ITrafficManager> trafficManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IMapMarks> mapMarks;
    Inject<IVFXManager> vfxManager;
    Inject<IRoadManager> roadManager;
    Inject<IQuestManager> questManager;
    Inject<ISectorManager> sectorManager;
    Inject<Random> random;

    struct DeliveredVehicleContainer {
        int VehicleID = -1;
        std::unique_ptr<VehicleStatus> Status;  // as long as it falls
        Ref<DeliveryVehiclePresenter> PresenterInstance;
        Ref<VehicleDeliveryBox> BoxInstance;
        SizedBoxEffectParametrs Shield;
        const RoadPoint* HoldedRoadPoint = nullptr;           // where it comes down; null: beside him
        IVehicleManager* ControlledVehicleManager = nullptr;  // once it has landed

        bool IsFalling() const { return !ControlledVehicleManager; }
        /// Not so while he drives it.
        bool IsParked() const { return !IsFalling() && ControlledVehicleManager->IsContainsID(VehicleID); }
    };
    std::vector<DeliveredVehicleContainer> vehicleContainers;  // the oldest first
    std::vector<int> orderedVehiclesIDs;                       // of all there have ever been

    bool IsCanOderVehicle() const override {
        const bool hasRoom = vehicleContainers.size() < MaxOrderedVehiclesCount ||
                             std::ranges::any_of(vehicleContainers, &DeliveredVehicleContainer::IsParked);
        return hasRoom && !questManager->IsVehicleDeliveryBlocked();
    }
    bool IsOnItsWay(const VehicleInfo& info) const override {
        return std::ranges::any_of(vehicleContainers,
                                   [&](const auto& each) { return each.IsFalling() && each.Status->Info == &info; });
    }
    bool IsOrderedVehicle(int id) const override { return std::ranges::count(orderedVehiclesIDs, id) > 0; }
    bool IsHaveVehiclesInDelivery() const override {
        return std::ranges::any_of(vehicleContainers, [this](const auto& each) {
            return !each.IsParked() || sectorManager->IsInActiveSector(PoseOf(each).position);
        });
    }

    // -- Where it comes down.

    struct Drop {
        Vec3 position;
        Quat rotation;
        const RoadPoint* point = nullptr;
    };
    Drop ChooseDrop(const DeliveredVehicleContainer& delivery) {
        const VehicleInfo& info = *delivery.Status->Info;
        const Vec3 player = playerManager->GetPlayerPosition();
        if (const RoadPoint* const parking = FindClosestActiveParkingPlace(player)) {
            return {parking->Point + Vec3::Up() * Clamp(DropDeliveryHeight, 0.0f, MaxYHeight - parking->Point.y),
                    AlongLane(*parking), parking};
        }
        const Transform& body = playerManager->GetCurrentPlayerPresenter().GetTransform().Pose();
        const float side = IsHaveNearDelivery(delivery) ? 1.0f : -1.0f;
        const float way = info.vehicleDimensions.x / 2 + PlayerAdditionalOffset;
        Vec3 place = player + body.Right().Flat().Normalized() * (side * way);
        place.y = Max(Min(player.y + DropDeliveryHeight, MaxYHeight), 0);
        return {place, Quat::Euler(0, body.Rotation().EulerAngles().y, 0)};
    }
    /// Another one falls beside him already.
    bool IsHaveNearDelivery(const DeliveredVehicleContainer& delivery) const {
        return std::ranges::any_of(vehicleContainers, [&](const auto& each) {
            return &each != &delivery && each.IsFalling() && !each.HoldedRoadPoint;
        });
    }
    const RoadPoint* FindClosestActiveParkingPlace(Vec3 target) const {
        std::vector<const RoadPoint*> points;
        trafficManager->GetActiveParkingRoadPoints(points);
        const RoadPoint* closest = nullptr;
        float least = std::numeric_limits<float>::max();
        for (const RoadPoint* const point : points) {
            const float distance = Distance(point->Point, target);
            if (!point->Spawner || point->LinkedPointIndexes.empty() || distance >= least) continue;
            if (!AvailableSpawn(*point)) continue;
            closest = point;
            least = distance;
        }
        return closest;
    }
    bool AvailableSpawn(const RoadPoint& point) const {
        constexpr float Kerb = 0.5f;  // m, that nothing falls on
        const bool isTaken =
            std::ranges::count(vehicleContainers, &point, &DeliveredVehicleContainer::HoldedRoadPoint) > 0;
        const Physics& physics = GetWorld().Get<Physics>();
        Sphere room{point.Point, checkSpawnCollisionRadius};
        if (isTaken || physics.TouchesAny(room, {checkSpawnLayer, Triggers::Ignored})) return false;
        room.center.y += room.radius + Kerb;
        return !physics.Cast(room, Vec3::Up(), DropDeliveryHeight, Triggers::Ignored);  // such as a viaduct
    }
    Quat AlongLane(const RoadPoint& point) {
        const int next = *RandomElement(point.LinkedPointIndexes, *random);
        const Vec3 way = roadManager->GetRoadPoint(next, RoadMapType::CAR).Point - point.Point;
        return way.Flat().Length() > 0.1f ? Quat::Look(way.Flat()) : point.Rotation;
    }

    // -- How it comes.

    void OrderVehicle(const std::string& vehicleName) override {
        OrderVehicle(databaseManager->GetInfo<VehicleInfo>(vehicleName));
    }
    void OrderVehicle(const VehicleInfo& info) override {
        if (vehicleContainers.size() >= MaxOrderedVehiclesCount) LetGoOldest();
        const int id = runtimeGeneratorID->GetUniqueID();
        std::unique_ptr<VehicleStatus> status = OwnVehicle(info, id);
        status->RemovableInactiveSector = false;  // it waits where he leaves it
        auto* const vehicle = dynamic_cast<DeliveryVehiclePresenter*>(ShowVehicle(*poolManager, presenter, *status));
        if (!vehicle) return;
        DeliveredVehicleContainer& delivery = vehicleContainers.emplace_back();
        orderedVehiclesIDs.push_back(id);
        delivery.VehicleID = id;
        delivery.Status = std::move(status);
        delivery.PresenterInstance = vehicle;
        DropIt(delivery, ChooseDrop(delivery));
        Pack(delivery, info.vehicleDimensions);
    }
    /// It vanishes as all others do where nobody is.
    void LetGoOldest() {
        const auto oldest = std::ranges::find_if(vehicleContainers, &DeliveredVehicleContainer::IsParked);
        if (oldest == vehicleContainers.end()) return;
        oldest->ControlledVehicleManager->SetCarRemovableInactiveSector(oldest->VehicleID, true);
        vehicleContainers.erase(oldest);
    }
    static void DropIt(DeliveredVehicleContainer& delivery, const Drop& drop) {
        delivery.HoldedRoadPoint = drop.point;
        delivery.Status->LastWorldPosition = drop.position;
        delivery.Status->LastWorldRotation = drop.rotation;
        delivery.Status->RestoreData(*delivery.PresenterInstance);
    }
    void Pack(DeliveredVehicleContainer& delivery, Vec3 size) {
        Object& vehicle = delivery.PresenterInstance->Owner();
        delivery.Shield.Set(VisualEffectType::BoxShield, &vehicle, {0, 0.65f * size.y - 0.2f, 0},
                            size * EffectDimensionsMultipler);
        vfxManager->PlayEffect(delivery.Shield);
        const Vec3 floor = vehicle.Pose().Position() - Vec3::Up() * 0.1f;
        delivery.BoxInstance = poolManager->GetFromPool<VehicleDeliveryBox>(box, floor, vehicle.Pose().Rotation());
        delivery.BoxInstance->Init(size * BoxDimensionsMultipler);
        delivery.BoxInstance->Owner().SetParent(&vehicle);
    }

    void OnStep() override {
        std::erase_if(vehicleContainers, [this](const auto& each) {  // what is destroyed or stolen
            return !each.IsFalling() && !each.IsParked() && !playerManager->IsCarIDPlayer(each.VehicleID, false);
        });
        for (DeliveredVehicleContainer& each : vehicleContainers) {
            if (each.IsFalling()) {
                FollowPlayer(each);
                WaitAbovePlayer(each);
            }
            if (each.IsFalling() || each.IsParked()) Mark(each);
        }
    }
    /// The city has fallen asleep where it would come down: nobody would take it there.
    void FollowPlayer(DeliveredVehicleContainer& delivery) {
        if (sectorManager->IsInActiveSector(delivery.PresenterInstance->GetPosition())) return;
        delivery.HoldedRoadPoint = nullptr;
        DropIt(delivery, ChooseDrop(delivery));
    }
    /// Until he is out of its way.
    void WaitAbovePlayer(const DeliveredVehicleContainer& delivery) const {
        constexpr float Headroom = 3, Berth = 0.5f;  // m
        const VehiclePose pose = PoseOf(delivery);
        const Vec3 player = pose.rotation.Inverse() * (playerManager->GetPlayerPosition() - pose.position);
        const Vec3 reach = delivery.Status->Info->vehicleDimensions / 2 + Vec3(Berth, 0, Berth);
        const bool isBelow = player.y < 0 && player.y > -Headroom;
        if (!isBelow || std::abs(player.x) > reach.x || std::abs(player.z) > reach.z) return;
        delivery.PresenterInstance->GetRigidBody().SetVelocity(-GetWorld().Get<Physics>().Gravity() * Time::Step);
    }
    static VehiclePose PoseOf(const DeliveredVehicleContainer& delivery) {
        if (!delivery.IsFalling())
            return *delivery.ControlledVehicleManager->GetVehiclePositionAndRotation(delivery.VehicleID);
        return {delivery.PresenterInstance->GetPosition(), delivery.PresenterInstance->GetRotation()};
    }
    void Mark(const DeliveredVehicleContainer& delivery) {
        const VehiclePose pose = PoseOf(delivery);
        targetMarkManager->SetTarget("DeliveredVehicle", delivery.VehicleID, pose.position);
        mapMarks->SetMapIcon(delivery.VehicleID, MapIconType::DeliveredVehicle, pose.position, pose.rotation,
                             MapIconTemplateType::Common);
    }

    DeliveredVehicleContainer* FindFalling(int id) {
        const auto found = std::ranges::find(vehicleContainers, id, &DeliveredVehicleContainer::VehicleID);
        return found != vehicleContainers.end() && found->IsFalling() ? &*found : nullptr;
    }
    bool IsContainsID(int id) const override {
        return const_cast<VehicleDeliveryManager*>(this)->FindFalling(id) != nullptr;
    }
    void CollisionEnter(int ownerID, int otherID, const Collision&) override {
        DeliveredVehicleContainer* const delivery = ownerID == otherID ? nullptr : FindFalling(ownerID);
        if (delivery) OnEndLanding(*delivery);
    }
    void OnEndLanding(DeliveredVehicleContainer& delivery) {
        Unpack(delivery, true);
        delivery.Status->SaveData(*delivery.PresenterInstance);
        delivery.Status->LastVelocity = delivery.Status->LastAngularVelocity = {};  // its parachutes have held it
        poolManager->ReturnToPool(std::exchange(delivery.PresenterInstance, {}).Get());
        IVehicleManager& owner = OwnerOf(delivery.Status->Info->prototype);
        delivery.ControlledVehicleManager = &owner;
        owner.AddVehicleControl(std::move(delivery.Status));
    }
    IVehicleManager& OwnerOf(VehiclePrototype prototype) const {
        const bool isSpecial = prototype == VehiclePrototype::Tank || prototype == VehiclePrototype::Heli ||
                               prototype == VehiclePrototype::Aircraft;
        if (isSpecial) return *specialVehicleManager;
        return *trafficManager;
    }
    void Unpack(DeliveredVehicleContainer& delivery, bool slowly) {
        vfxManager->StopEffect(delivery.Shield);
        VehicleDeliveryBox* const packing = std::exchange(delivery.BoxInstance, {}).Get();
        packing->Owner().SetParent(nullptr);
        if (!slowly) return void(poolManager->ReturnToPool(packing));
        packing->Open([this, packing] { poolManager->ReturnToPool(packing); });
    }

    void RemoveVehiclesInDelviery() override {
        for (size_t i = vehicleContainers.size(); i-- > 0;) RemoveNotLandedVehicle(vehicleContainers[i].VehicleID);
    }
    void ClearAreaFromObject(int idObject, Vec3, float, bool) override { RemoveNotLandedVehicle(idObject); }
    void RemoveNotLandedVehicle(int id) {
        DeliveredVehicleContainer* const delivery = FindFalling(id);
        if (!delivery) return;
        Unpack(*delivery, false);
        poolManager->ReturnToPool(delivery->PresenterInstance.Get());
        std::erase_if(vehicleContainers, [&](const auto& each) { return each.VehicleID == id; });
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle
