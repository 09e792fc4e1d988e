#include "vehicles/assembly/VehicleAssembly.h"

#include "engine/data/Value.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "vehicles/physics/PedalsRotate.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr float Centimetre = 0.01f;

Object* FindBelow(Object& above, const std::string& name) {
    for (Object* child : above.Children()) {
        if (child->Name() == name) return child;
        if (Object* const found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

VehicleAssembly::VehicleAssembly(VehicleModelHelper& helper, const std::string& modelName)
    : helper(helper),
      root(helper.Owner()),
      model(root.GetWorld().Get<Graphics>().GetModels().Get(modelName)),
      recipe(root.GetWorld().Get<Graphics>().GetModels().GameSettings<VehicleRecipe>(modelName,
                                                                                     root.GetWorld().GetAssets())) {}

void VehicleAssembly::AddBody() {
    helper.SimpleBody = AddHull();
    helper.ComplexBody = AddColliders("ComplexBody", recipe.clearance * Centimetre);
    helper.IsOpen = recipe.open;
    AddSeats();
    AddGuns();
    AddBeacons();
    helper.DamageParticlePoint = &AddPlace("Smoke", recipe.smoke * Centimetre);
}

VehiclePart VehicleAssembly::AddHull() {
    helper.Dimensions = model.SolidBounds();
    return AddColliders("SimpleBody", 0);
}

void VehicleAssembly::Show() {
    auto& view = root.Add<ModelView>();
    view.SetModel(model.name);
    helper.ColorizedParts.push_back(&view);
}

Object* VehicleAssembly::AddJoint(const std::string& name) { return AddAxle(name, {}); }

Object* VehicleAssembly::AddAxle(const std::string& joint, Quat rotation) {
    const int index = model.FindJoint(joint);
    if (index < 0) return nullptr;
    const Joint& found = model.joints[index];
    Object* parent = &root;
    Vec3 position = found.pivot;
    if (found.parent > 0) {
        const Joint& carrier = model.joints[found.parent];
        if (Object* const below = FindBelow(root, carrier.name)) {
            parent = below;
            position = position - carrier.pivot;
        }
    }
    if (rotation == Quat()) return &AddPlace(joint, position, parent);
    Object& axle = AddPlace(joint + "Axle", position, parent);
    axle.Pose().SetLocalRotation(rotation);
    AddPlace(joint, {}, &axle).Pose().SetLocalRotation(rotation.Inverse());
    return &axle;
}

Object& VehicleAssembly::AddPlace(const std::string& name, Vec3 position, Object* parent) {
    Object& place = root.GetScene().Create(name, parent ? parent : &root);
    place.SetLayer(root.Layer());
    place.Pose().SetLocalPosition(position);
    return place;
}

Object& VehicleAssembly::AddLamp(const std::string& lamp, Vec3 position, Object& parent) {
    Object& place = AddPlace(lamp, position, &parent);
    place.Add<ModelView>().SetModel(lamp);
    return place;
}

VehiclePart VehicleAssembly::AddColliders(const char* name, float clearance) {
    Object& body = AddPlace(name, {});
    const auto surface = root.GetWorld().GetAssets().Get<PhysicsMaterial>("Vehicle");
    for (const Bounds& solid : model.solids) {
        const float low = std::max(solid.Low().y, clearance), high = solid.High().y;
        auto& box = body.Add<BoxCollider>();
        box.SetMaterial(surface);
        box.SetCenter({solid.center.x, (low + high) / 2, solid.center.z});
        box.SetSize({solid.half.x * 2, high - low, solid.half.z * 2});
        helper.AllColliders.push_back(&box);
    }
    helper.Hittables.push_back(&body.Add<Hittable>());
    VehiclePart part;
    part.Root = &body;
    return part;
}

void VehicleAssembly::AddSeats() {
    for (size_t i = 0; i < recipe.seats.size(); ++i) AddSeat(i);
    for (const char* name : {"SteeringWheel", "Handlebar"}) {
        if (Object* const steering = FindBelow(root, name)) AddHandles(*steering);
    }
    if (Object* const crank = FindBelow(root, "Pedals")) AddFootrests(*crank);
}

void VehicleAssembly::AddSeat(size_t index) {
    const Vec3 feet = recipe.seats[index] * Centimetre;
    // The driver gets in from the left, who sits beside or behind him from the right.
    const bool isLeft = index == 0;
    const float side = isLeft ? helper.Dimensions.Low().x - recipe.step * Centimetre
                              : helper.Dimensions.High().x + recipe.step * Centimetre;
    VehicleSit& seat = helper.Seats.emplace_back();
    seat.sitPositionEnum = static_cast<SitPosition>(index);
    seat.Root = seat.sitPosition = &AddPlace("Seat", feet);
    seat.doorJoint = AddJoint(isLeft ? "LeftDoor" : "RightDoor");
    // Beside the seat, but not where the door swings.
    constexpr float DoorLength = 1.05f;
    const float behindDoor = seat.doorJoint ? seat.doorJoint->Pose().LocalPosition().z - DoorLength : feet.z;
    seat.openPosition = &AddPlace("Step", {side, 0, Min(feet.z, behindDoor)});
    seat.openPosition->Pose().SetLocalRotation(Quat::AngleAxis(isLeft ? 90 : -90, Vec3::Up()));
    seat.maxOpenAngle = isLeft ? 65 : -65;
    if (!seat.doorJoint) seat.speedOpen = 0;

    Object& target = root.GetWorld().GetTemplates().Get("Vehicle/SeatedBody").Copy(root, feet, {});
    seat.damageCheckSitPosition = &target;
    const CapsuleCollider& body = *FindComponent<CapsuleCollider>(target);
    seat.damageCheckCylinderHeight = body.Height();
    seat.damageCheckCylinderRadius = body.Radius();
}

void VehicleAssembly::AddHandles(Object& steering) {
    if (helper.Seats.empty()) return;
    HumanoidIKFollowTargets& targets = helper.Seats[0].humanoidIKFollowTargets;
    const Vec3 right = recipe.handle * Centimetre;
    targets.RightHand = &AddPlace("RightGrip", right, &steering);
    targets.LeftHand = &AddPlace("LeftGrip", {-right.x, right.y, right.z}, &steering);
}

/// His feet go round with the crank, and stay level.
void VehicleAssembly::AddFootrests(Object& crank) {
    auto& pedals = *FindComponent<PedalsRotate>(crank);
    pedals.TargetTransformForTheFeetRotations = &root;
    const auto addAnkle = [&](const char* name, Vec3 place) {
        Object& pedal = AddPlace(name, place, &crank);
        pedals.PedalsForFreeze.push_back(&pedal);
        return &AddPlace("Ankle", {0, 0.1f, -0.04f}, &pedal);
    };
    HumanoidIKFollowTargets& targets = helper.Seats[0].humanoidIKFollowTargets;
    targets.RightFoot = addAnkle("RightPedal", recipe.pedal * Centimetre);
    targets.LeftFoot = addAnkle("LeftPedal", recipe.pedal * -Centimetre);
}

void VehicleAssembly::AddGuns() {
    for (const VehicleRecipe::Gun& gun : recipe.guns) {
        Object* const tower = AddJoint(gun.tower);
        Object* const barrel = AddJoint(gun.barrel);
        if (!tower || !barrel) throw DataError(model.name + ": its gun needs the joints of a tower and a barrel");
        auto& turret = barrel->Add<NonPhysicsTurret>();
        turret.turretBase = &root;
        turret.turretTower = tower;
        turret.turretBarrel = barrel;
        turret.elevation = gun.pitch.x;
        turret.depression = gun.pitch.y;
        turret.turnRate = gun.speed.x;
        turret.turnTowerRate = gun.speed.y;
        turret.limitTraverse = gun.traverse < 180;
        turret.leftTraverse = turret.rightTraverse = gun.traverse;
        const Vec3 pivot = model.joints[model.FindJoint(gun.barrel)].pivot;
        for (const Vec3 muzzle : gun.muzzles) {
            turret.firePositionTransforms.push_back(&AddPlace("Muzzle", muzzle * Centimetre - pivot, barrel));
        }
        turret.InitPositionsRotations();
        (gun.second ? helper.SecondGuns : helper.MainGuns).push_back(&turret);
    }
}

void VehicleAssembly::AddBeacons() {
    if (recipe.beacon.SquaredLength() == 0) return;
    Object& holder = AddPlace("BeaconLights", {});
    auto& beacons = holder.Add<BeaconLights>();
    const Vec3 right = recipe.beacon * Centimetre;
    const auto add = [&](const char* color, Vec3 position, float delay) {
        BeaconLights::BeaconRenderer& lamp = beacons.renderers.emplace_back();
        lamp.baseDelay = delay;
        lamp.haloContainer = &AddLamp(color, position, holder);
    };
    // Each flashes twice a period, the other one in between.
    add("blueBeacon", right, 0);
    add("redBeacon", {-right.x, right.y, right.z}, 0.5f);
    holder.SetActive(false);
    helper.Beacons = &beacons;
}

}  // namespace Vontra::Zan::Mission::Vehicle
