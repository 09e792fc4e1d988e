#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "vehicles/assembly/VehicleRecipe.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace engine {
struct Model;
}

namespace Vontra::Zan::Mission::Vehicle {

/// Puts a vehicle together as its model says, below the object of its helper.
class VehicleAssembly {
public:
    VehicleAssembly(VehicleModelHelper& helper, const std::string& modelName);

    /// Everything that all vehicles have.
    void AddBody();
    /// Of a wreck: nothing but colliders that reach the ground.
    VehiclePart AddHull();
    /// Shows it. The last step: the model looks for its joints now.
    void Show();

    const Model& GetModel() const { return model; }
    const VehicleRecipe& Recipe() const { return recipe; }

    /// The object that a joint follows; null when the model has none of that name.
    Object* AddJoint(const std::string& name);
    /// An object that is turned like that and carries a joint. Turning it about its own axes turns the joint about
    /// those.
    Object* AddAxle(const std::string& joint, Quat rotation);
    Object& AddPlace(const std::string& name, Vec3 position, Object* parent = nullptr);
    Object& AddLamp(const std::string& model, Vec3 position, Object& parent);

private:
    VehiclePart AddColliders(const char* name, float clearance);
    void AddSeats();
    void AddSeat(size_t index);
    void AddHandles(Object& steering);
    void AddFootrests(Object& crank);
    void AddGuns();
    void AddBeacons();

    VehicleModelHelper& helper;
    Object& root;
    const Model& model;
    const VehicleRecipe recipe;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
