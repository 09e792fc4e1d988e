#pragma once

#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "services/content/ContentLists.h"
#include "tests/TestContext.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/CarStatus.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"

/// Hears what vehicles bump into.
class CrashDialer final : public engine::Tracked,
                          public Vontra::ICollisionEnterManager,
                          public Vontra::IUniversalDialer {
public:
    int crashes = 0;
    float hardest = 0;  ///< N s

private:
    bool IsContainsID(int) const override { return true; }
    void CollisionEnter(int, int, const engine::Collision& collision) override {
        ++crashes;
        hardest = engine::Max(hardest, collision.impulse.Length());
    }
    void* Dial(const std::type_info&, int) const override {
        return static_cast<Vontra::ICollisionEnterManager*>(const_cast<CrashDialer*>(this));
    }
};

/// The game's vehicles on a flat ground, with nobody but the test at the wheel:
/// `TestDrive drive("Vehicle/CarSmall/1"); drive.throttle = 0.85f; drive.Run(5);`
class TestDrive {
public:
    explicit TestDrive(const std::string& vehicle, engine::Vec3 position = {}, float heading = 0,
                       engine::Window* window = nullptr)
        : window(window) {
        ground.SetSize({8000, 2, 8000});
        ground.SetCenter({0, -1, 0});
        Take(vehicle, position, heading);
        Run(1);
    }

    // As a player without upgrades drives:
    float throttle = 0;  ///< -1 to 0.85
    float steer = 0;
    bool brakes = false;

    float Speed() const { return Dot(body->Velocity(), body->Pose().Forward()) * 3.6f; }  ///< km/h ahead
    engine::Vec3 Position() const { return body->Pose().Position(); }

    void Step() {
        const float speed = Speed();
        const bool isTooFast = std::abs(speed) >= info->MinSpeedLimit && (speed < 0) == (throttle < 0);
        const bool isBike =
            info->prototype == Vontra::VehiclePrototype::Moto || info->prototype == Vontra::VehiclePrototype::Bicycle;
        car->SetAccel(brakes ? -1 : isTooFast ? 0 : throttle, brakes && speed > 0.1f);
        car->SetSteer(steer);
        car->SetRoll(isBike && car->groundedWheels > 0 && !car->reversing && throttle >= 0 ? steer : 0);
        car->pedalInput = brakes ? -1 : throttle;
        car->FixedUpdateProcess();
        test.world.RunFrame(engine::Time::Step);
    }
    void Run(float seconds) {
        for (int i = engine::RoundToInt(seconds / engine::Time::Step); i > 0; --i) Step();
    }
    /// Is pushed along until everything has settled.
    void RunUp(float speed) {
        for (int i = 0; i < 60; ++i) {
            const engine::Vec3 ahead = body->Pose().Forward().Flat().Normalized();
            body->SetVelocity(ahead * (speed / 3.6f) + engine::Vec3(0, body->Velocity().y, 0));
            Step();
        }
    }

    /// Something solid to drive over or into.
    void AddBox(engine::Vec3 center, engine::Vec3 size, engine::Quat rotation = {}) {
        auto& box = test.scene.Create("Box").Add<engine::BoxCollider>();
        box.SetSize(size);
        box.Pose().SetPose(center, rotation);
    }

    CrashDialer dialer;
    TestContext test{dialer};
    engine::Window* const window;
    engine::Graphics& graphics = test.world.AddSystem<engine::Graphics>(test.files, test.world.GetTime(), window);
    engine::Physics& physics =
        test.world.AddSystem<engine::Physics>(*test.world.GetAssets().Get<engine::PhysicsSettings>("Game"));
    Vontra::IPoolManager& pools = test.Start<Vontra::IPoolManager>();
    engine::BoxCollider& ground = test.scene.Create("Ground").Add<engine::BoxCollider>();
    const Vontra::Records records = Vontra::Zan::Global::Content::ReadContent(test.files, test.world.GetTemplates());

    const Vontra::CarInfo* info = nullptr;
    Vontra::CarStatus status;
    Vontra::IComplexCarPresenter* presenter = nullptr;
    engine::Body* body = nullptr;
    Vontra::CarVehicleParent* car = nullptr;

private:
    void Take(const std::string& vehicle, engine::Vec3 position, float heading) {
        using namespace Vontra;
        for (const auto& each : records) {
            if (each->GetName() == vehicle) info = dynamic_cast<const CarInfo*>(each.get());
        }
        if (!info) throw std::logic_error("no car " + vehicle);
        const bool isTank = info->prototype == VehiclePrototype::Tank;
        const char* const kind = isTank ? "Vehicle/Presenter/ComplexTank" : "Vehicle/Presenter/ComplexCar";
        presenter = pools.GetFromPool<IComplexCarPresenter>(test.world.GetTemplates().Get(kind));
        presenter->Setup(info->model, {}, info->mass, 1);
        status.Info = info;
        status.LastWorldPosition = position;
        status.LastWorldRotation = engine::Quat::Euler(0, heading, 0);
        status.RestoreData(*presenter);
        body = &presenter->GetRigidBody();
        car = &presenter->GetCarVehicle();
    }
};
