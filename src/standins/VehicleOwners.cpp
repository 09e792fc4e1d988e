/*
 * Stands in for three interfaces with one component that holds no state. Questions get an empty,
 * false or -1 answer, and commands leave nothing behind that a later question could find.
 */
#include "combat/universaldialing/DialerNullWrapper.h"
#include "core/Manager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::StandIns {

/// No vehicle has a will of its own yet, and none is delivered.
class VehicleOwners final : public Component,
                            public DialerNullWrapper,
                            public virtual ISmartCarManager,
                            public virtual IVehicleDeliveryManager {
    COMPONENT()

    std::optional<float> GetDistance(int, Vec3) const override { return {}; }
    std::unique_ptr<VehicleStatus> RemoveVehicleControl(int) override { return {}; }
    // The status comes by value, so ownership passes to this call and the object dies with it.
    // RemoveVehicleControl can't give it back: it returns a null pointer for whatever id.
    void AddVehicleControl(std::unique_ptr<VehicleStatus>) override {}
    void SetCarRemovableInactiveSector(int, bool) override {}
    std::vector<int> GetNPCInVehicle(int) const override { return {}; }
    std::optional<VehiclePose> GetVehiclePositionAndRotation(int) const override { return {}; }
    bool IsPlayerCanGetInVehicle(int) const override { return false; }

    // No car comes into being, so the caller gets -1 where it would expect an id.
    int SpawnSmartCar(const std::string&, const std::vector<std::string>&, Vec3, Quat) override { return -1; }
    void SetCarBehaviour(int, CarBehaviourType) override {}
    // The result goes into the caller's own vector. Without the clear, entries from an earlier use
    // of it would pass for policemen.
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override { positions.clear(); }
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int) const override { return false; }

    bool IsCanOderVehicle() const override { return false; }
    void OrderVehicle(const std::string&) override {}
    void OrderVehicle(const VehicleInfo&) override {}
    bool IsOrderedVehicle(int) const override { return false; }
    void RemoveVehiclesInDelviery() override {}
    bool IsHaveVehiclesInDelivery() const override { return false; }
};

}  // namespace Vontra::StandIns
