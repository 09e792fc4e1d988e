#include "vehicles/assembly/AssembleWheels.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/render/models/Model.h"
#include "vehicles/assembly/VehicleAssembly.h"
#include "vehicles/physics/BicycleTransmission.h"
#include "vehicles/physics/PedalsRotate.h"
#include "vehicles/physics/RotationPart.h"
#include "vehicles/physics/TracksVisualisator.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr float Gravity = 9.81f;  // m/s²

/// A component with the values of its preset.
template <class Part, class Settings>
Part& AddPart(CarVehicleParent& vehicle, Object& object, const Settings& preset) {
    Part& part = object.Add<Part>();
    static_cast<Settings&>(part) = preset;
    part.vp = &vehicle;
    return part;
}

class WheelAssembly {
public:
    WheelAssembly(CarVehicleParent& vehicle, VehicleAssembly& assembly)
        : vehicle(vehicle),
          root(vehicle.Owner()),
          assembly(assembly),
          model(assembly.GetModel()),
          preset(*assembly.Recipe().drives) {}

    void AddEngine() {
        static_cast<CarVehicleParentPreset&>(vehicle) = preset.carVehicleParent;
        vehicle.VehicleAssistForUpdate = &AddPart<VehicleAssist>(vehicle, root, preset.vehicleAssist);
        steering = &AddPart<SteeringControl>(vehicle, root, preset.steeringControl);
        vehicle.SteeringControlForUpdate = steering;
        GasMotor& engine = AddPart<GasMotor>(vehicle, root, preset.gasMotor);
        vehicle.EngineForUpdate = &engine;
        const bool isPedalled = model.FindJoint("Pedals") >= 0;
        gears = isPedalled ? &AddPart<BicycleTransmission>(vehicle, root, preset.gearboxTransmission)
                           : &AddPart<GearboxTransmission>(vehicle, root, preset.gearboxTransmission);
        vehicle.GearboxTransmissionForUpdate = gears;
        engine.transmission = gears;
        engine.outputDrives = {&gears->targetDrive};
        if (isPedalled) AddPedals(engine.targetDrive);
        if (preset.vehicleBalance) {
            vehicle.VehicleBalanceforUpdate = &AddPart<VehicleBalance>(vehicle, root, *preset.vehicleBalance);
        }
    }

    void AddWheels() {
        std::vector<const Joint*> hubs;
        for (const Joint& joint : model.joints) {
            if (joint.name.ends_with("Wheel") && joint.name != "SteeringWheel") hubs.push_back(&joint);
        }
        for (const Joint* hub : hubs) AddWheel(*hub, static_cast<float>(hubs.size()));
    }

    void AddTracks() {
        TracksVisualisator* tracks = nullptr;
        for (const std::string side : {"Left", "Right"}) {
            Object* const upper = assembly.AddJoint(side + "UpperTread");
            Object* const lower = assembly.AddJoint(side + "LowerTread");
            if (!upper || !lower) continue;
            if (!tracks) tracks = &root.Add<TracksVisualisator>();
            for (const Ref<Wheel>& wheel : vehicle.WheelsForUpdate) {
                if (!wheel->Owner().Name().starts_with(side)) continue;
                tracks->tracks.push_back({wheel, upper, lower, assembly.Recipe().trackPad / 100});
                break;
            }
        }
        vehicle.TracksVisualisatorForUpdate = tracks;
    }

    /// What the driver has in his hands.
    void AddSteering() {
        AddRotationPart("SteeringWheel", Quat::Euler(-65, 0, 0), 110);  // its axis points at his chest
        AddRotationPart("Handlebar", {}, preset.SuspensionFL.steerRangeMax);
    }

private:
    void AddPedals(const DriveForce& drive) {
        auto& pedals = assembly.AddJoint("Pedals")->Add<PedalsRotate>();
        pedals.Vp = &vehicle;
        pedals.MotorDriveForce = &drive;
        vehicle.targetIFixUpdProcesses.push_back(&pedals);
    }

    void AddRotationPart(const char* joint, Quat rest, float degrees) {
        Object* const object = assembly.AddAxle(joint, rest);
        if (!object) return;
        auto& part = object->Add<RotationPart>();
        part.steerRangeMin = -degrees;
        part.steerRangeMax = degrees;
        part.SetInitialParams();
        steering->rotationPart = &part;
    }

    void AddWheel(const Joint& hub, float count) {
        const bool isFront = hub.pivot.z >= 0, isLeft = hub.pivot.x < 0;
        const SuspensionPreset& strutPreset = isFront ? (isLeft ? preset.SuspensionFL : preset.SuspensionFR)
                                                      : (isLeft ? preset.SuspensionRL : preset.SuspensionRR);
        const WheelPreset& wheelPreset =
            isFront ? (isLeft ? preset.WheelFL : preset.WheelFR) : (isLeft ? preset.WheelRL : preset.WheelRR);
        const Quat outwards = Quat::AngleAxis(isLeft ? -90 : 90, Vec3::Up());

        Object& strutObject = root.GetScene().Create(hub.name + "Strut", &root);
        Suspension& strut = AddPart<Suspension>(vehicle, strutObject, strutPreset);
        // At rest the springs carry it, and it stands on the ground as its model does.
        const float pressed = Gravity / (strut.springForce * count);
        strutObject.Pose().SetLocalPosition(hub.pivot + Vec3(0, strut.suspensionDistance * (1 - pressed), 0));
        strutObject.Pose().SetLocalRotation(outwards);
        strut.SetInitialParams();

        Object& wheelObject = root.GetScene().Create(hub.name + "Hub", &strutObject);
        Wheel& wheel = AddPart<Wheel>(vehicle, wheelObject, wheelPreset);
        if (wheel.tireRadius == 0) wheel.tireRadius = hub.pivot.y;
        if (wheel.tireWidth == 0) wheel.tireWidth = HalfWidth(hub);
        wheel.suspensionParent = &strut;
        wheel.visual = &root.GetScene().Create(hub.name + "Axle", &wheelObject);
        root.GetScene().Create(hub.name, wheel.visual.Get()).Pose().SetLocalRotation(outwards.Inverse());
        strut.wheel = &wheel;

        vehicle.SuspensionsForUpdate.push_back(&strut);
        vehicle.WheelsForUpdate.push_back(&wheel);
        gears->outputDrives.push_back(&strut.targetDrive);
        steering->steeredWheels.push_back(&strut);
    }

    float HalfWidth(const Joint& hub) const {
        float width = 0;
        for (const Part& part : model.parts) {
            if (&model.joints[part.joint] != &hub) continue;
            width = Max(width, Bounds{{}, part.Reach()}.Moved(part.place).half.x);
        }
        return width;
    }

    CarVehicleParent& vehicle;
    Object& root;
    VehicleAssembly& assembly;
    const Model& model;
    const CarPreset& preset;
    SteeringControl* steering = nullptr;
    GearboxTransmission* gears = nullptr;
};

}  // namespace

void AssembleWheels(CarVehicleParent& vehicle, VehicleAssembly& assembly) {
    WheelAssembly wheels(vehicle, assembly);
    wheels.AddEngine();
    wheels.AddWheels();
    wheels.AddTracks();
    wheels.AddSteering();
}

}  // namespace Vontra::Zan::Mission::Vehicle
