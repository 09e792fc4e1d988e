#include <map>

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "player/manager/IPlayerManager.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/IBuildings.h"
#include "progression/buildings/city/BuildingIncomeItem.h"
#include "progression/buildings/city/BuildingOffers.h"
#include "progression/buildings/city/BuildingRooms.h"
#include "services/sound/ISoundManager.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::Buildings {

using Global::Buildings::Building;

namespace {

/// Something that lies ready for him in a building.
struct PlacedPickup {
    int ID = -1;
    double NextTime = 0;  ///< s, from when on there may be one
};

/// What a building has in the city while the player is near.
struct Visit {
    explicit Visit(Building& building) : What(building), Room(building) {}

    Building& What;
    BuildingRoom Room;
    Ref<BuildingIncomeItem> Income;
    std::map<size_t, PlacedPickup> Pickups;  ///< by their places
    std::string DoorSeller;                  ///< who is offered at its door; empty: nobody
};

}  // namespace

/// Opens buildings to the player when he comes: rooms, money, vehicles, and those who sell.
class BuildingVisits final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()

    Template FIELD(incomeItemTemplate);
    LayerMask FIELD(clearAreaMask);

    Inject<Global::Buildings::IBuildings> buildings;
    Inject<IBuildingManager> buildingManager;
    Inject<Global::Buildings::IBuildingActions> buildingActions;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<IPickupManager> pickupManager;
    Inject<ISoundManager> soundManager;
    Inject<Random> random;
    BuildingRooms rooms;
    BuildingOffers offers;

    std::vector<std::unique_ptr<Visit>> visits;
    size_t processIndex = 0;
    Visit* present = nullptr;  // where he is

    void PostResolved() override {
        rooms.SetLayerMask(clearAreaMask);
        for (const auto& building : buildings->All()) visits.push_back(std::make_unique<Visit>(*building));
    }

    /// He is in one at most, and the others have time.
    void OnFrame() override {
        if (visits.empty()) return;
        Visit& next = *visits[processIndex++ % visits.size()];
        if (IsInside(next)) {
            present = &next;
        } else if (&next != present) {
            Process(next, false);
        }
        if (!present) return;
        const bool isInside = IsInside(*present);
        Process(*present, isInside);
        if (!isInside) present = nullptr;
    }
    bool IsInside(const Visit& visit) const {
        return visit.What.Object && visit.What.Object->InLoadBounds(playerManager->GetPlayerPosition());
    }
    void Process(Visit& visit, bool isInside) {
        rooms.Update(visit.Room, isInside, GetTime().Now());
        ShowIncome(visit, isInside);
        ShowPickups(visit, isInside);
        if (isInside && !visit.What.IsLocked) Interact(visit);
    }

    // -- What he can do there

    void Interact(Visit& visit) {
        const Building& building = visit.What;
        const Vec3 player = playerManager->GetPlayerPosition();
        const auto& level = building.Object->GetLevelObject(building.CurrentLevel);
        if (building.IsBuilt() && building.AsMechanic()) {
            if (const auto* const seller = building.Object->FindSellerPoint(building.CurrentLevel, player)) {
                offers.OfferSeller(building, seller->InterractablePointMascot, "SEE THE SHOP");
            } else if (building.AsMechanic()->homeBuilding || !level.InteractablePoint.Reaches(player)) {
                visit.DoorSeller.clear();
            } else {
                OfferAtDoor(visit);
            }
        } else if (level.InteractablePoint.Reaches(player)) {
            building.IsBuilt() ? CollectIncome(visit) : offers.OfferBuilding(building);
        }
    }

    /// One of those who sell there, and the same one until he goes on.
    void OfferAtDoor(Visit& visit) {
        const Building& building = visit.What;
        if (visit.DoorSeller.empty()) {
            visit.DoorSeller =
                random->Pick(buildingActions->GetMascotsNamesForLevel(building.ID, building.CurrentLevel), {});
        }
        offers.OfferSeller(building, visit.DoorSeller, "OPEN");
    }

    // -- Money

    void ShowIncome(Visit& visit, bool isInside) {
        const bool isReady = isInside && !visit.What.IsLocked && buildings->IsIncomeReady(visit.What);
        if (visit.Income) {
            const bool isTaken = visit.Income->Collecting() && isInside;
            if (visit.Income->IsCollected() || (!isReady && !isTaken)) {
                poolManager->ReturnToPool(visit.Income.Get());
                visit.Income = {};
            }
        } else if (isReady) {
            const auto& point = visit.What.Object->GetLevelObject(visit.What.CurrentLevel).InteractablePoint;
            if (!point.PointTransform) return;
            const Transform& place = point.PointTransform->Pose();
            visit.Income =
                poolManager->GetFromPool<BuildingIncomeItem>(incomeItemTemplate, place.Position(), place.Rotation());
        }
    }
    void CollectIncome(Visit& visit) {
        if (!visit.Income || visit.Income->Collecting() || !buildings->IsIncomeReady(visit.What)) return;
        visit.Income->Collect();
        soundManager->Play("Pickup/BuildingIncome", visit.Income->Pose().Position());
        buildingManager->CollectBuildingIncome(visit.What.ID, true);
    }

    // -- What lies there for him

    void ShowPickups(Visit& visit, bool isInside) {
        if (!isInside) return RemovePickups(visit);
        const auto& places = visit.What.Object->GetLevelObject(visit.What.CurrentLevel).PickupPlaces;
        for (size_t i = 0; i < places.size(); ++i) {
            const BuildingPickupPlace& place = places[i];
            PlacedPickup& pickup = visit.Pickups[i];
            if (pickup.ID != -1 || GetTime().Now() < pickup.NextTime || !place.PlaceTransform) continue;
            const Transform& at = place.PlaceTransform->Pose();
            pickup.ID = pickupManager->CreatePickupNonConsumable(
                place.PickupName, 1, at.Position(), at.Rotation(), false,
                [this, &pickup, cooldown = place.PickupCooldown](const PickupInfo&, int) {
                    pickup = {-1, GetTime().Now() + cooldown};
                });
        }
    }
    void RemovePickups(Visit& visit) {
        for (auto& [place, pickup] : visit.Pickups) {
            if (pickup.ID != -1) pickupManager->RemovePickup(std::exchange(pickup.ID, -1));
        }
    }
};

}  // namespace Vontra::Zan::Mission::Buildings
