// What a car costs in a physics step: 40 of the game's on a flat ground; beside them 40 boxes on bare Bullet that feel
// the ground with four rays each. Times are for all 40.
#include <benchmark/benchmark.h>

#include "BareChassis.h"
#include "tests/engine/physics/StrutCar.h"
#include "tests/vehicles/TestDrive.h"

using namespace Vontra;

namespace {

constexpr int CarCount = 40;

// Eight in a row, 30 m apart, with 200 m between the rows: car 13 stands at x = 5 * 30 = 150 and z
// = 1 * 200 = 200. The division is one of whole numbers and comes before the cast.
Vec3 PlaceOf(int car) { return {static_cast<float>(car % 8) * 30, 1, static_cast<float>(car / 8) * 200}; }
// Pairs side by side, 20 m behind each other: car 5 gets x = 1.7 + 3.4 = 5.1 and z = 2 * 20 + 20 =
// 60. Car 0 would stand at 1.7 and 20, which is where TestDrive puts its own.
Vec3 PlaceInStreet(int car) {
    return {1.7f + static_cast<float>(car % 2) * 3.4f, 0.1f, static_cast<float>(car / 2) * 20 + 20};
}

// The first car is TestDrive's, the others come from its pool. Drive only works the cars and
// leaves the world as it is; Step also runs a frame, so the difference between the two is the cost
// of everything else.
class OurCars {
public:
    /// On the main street, in four lanes; or in the open.
    explicit OurCars(bool isInStreet = false) {
        if (isInStreet) {
            Component& street =
                drive.test.scene.Create("Street").Add(static_cast<const ComponentClass&>(*Class::Find("StreetView")));
            ReadSettings(street, "{street: 'Main'}");
            // With the wheels turned they would leave the street; in the open they go round in
            // circles.
            steer = 0;
        }
        const Template prefab = drive.test.world.GetTemplates().Get("Vehicle/Presenter/ComplexCar");
        // From 1, because all already holds the car of the drive.
        for (int i = 1; i < CarCount; ++i) {
            auto* const car = drive.pools.GetFromPool<IComplexCarPresenter>(prefab);
            car->Setup(drive.info->model, {}, drive.info->mass, i + 1);
            car->SetPosition(isInStreet ? PlaceInStreet(i) : PlaceOf(i));
            all.push_back(&car->GetCarVehicle());
        }
        // They fall onto their wheels and gather speed before anything is timed. The check below
        // then throws if one hangs in the air or stands, as its time would mean nothing.
        for (int i = 0; i < 100; ++i) Step();
        for (const CarVehicleParent* car : all) {
            if (car->groundedWheels < 4 || car->velMag < 2) throw std::logic_error("a car doesn't drive");
        }
    }
    void Drive() {
        for (CarVehicleParent* car : all) {
            car->SetAccel(0.4f, false);
            car->SetSteer(steer);
            car->FixedUpdateProcess();
        }
    }
    void Step() {
        Drive();
        drive.test.world.RunFrame(Time::Step);
    }
    void Fake() {
        for (CarVehicleParent* car : all) car->UpdateProcessFake(10, 0.2f, 0.6f, Time::Step);
    }

private:
    // Must stay above all, which takes drive.car as its first entry when it is built.
    TestDrive drive{"Vehicle/CarMedium/1", {1.7f, 0, 20}};
    float steer = 0.2f;
    std::vector<CarVehicleParent*> all{drive.car};
};

class BareCars {
public:
    BareCars() {
        world.setGravity({0, -9.81f, 0});
        // The box reaches 1 m up and down from its middle at -1, so its top is at height 0. A mass
        // of 0 makes it static.
        Add(ground, 0, {0, -1, 0});
        for (int i = 0; i < CarCount; ++i) {
            btRigidBody& body = Add(box, StrutCar<BareChassis>::Mass, PlaceOf(i));
            struts.emplace_back(BareChassis{&body, &world});
        }
        for (int i = 0; i < 100; ++i) Step();
    }
    // The bodies are destroyed before the world, since they are declared after it; without this
    // the world's own destructor would still go through them.
    ~BareCars() {
        for (const auto& body : bodies) world.removeRigidBody(body.get());
    }
    void Drive() {
        for (auto& car : struts) car.Step(5, 12);
    }
    void Step() {
        Drive();
        // With 0 substeps Bullet makes a single step of just the given length instead of dividing
        // it into fixed ones.
        world.stepSimulation(Time::Step, 0);
    }

private:
    btRigidBody& Add(btCollisionShape& shape, float mass, Vec3 place) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, &shape, inertia));
        // Without a motion state the body takes its place from here. It must have it before it is
        // added, since the broadphase enters its bounds then.
        bodies.back()->setWorldTransform(bullet::ToBullet(place, {}));
        world.addRigidBody(bodies.back().get());
        return *bodies.back();
    }

    // Each of these is handed to the next ones by pointer, so the order of declaration is also the
    // order in which they must be built.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    // Bullet's boxes take half of each edge, hence Size / 2.
    btBoxShape ground{{4000, 1, 4000}}, box{bullet::ToBullet(StrutCar<BareChassis>::Size / 2)};
    // Held by pointer: the struts keep the address of their body, which must not move when the
    // vector grows.
    std::vector<std::unique_ptr<btRigidBody>> bodies;
    std::vector<StrutCar<BareChassis>> struts;
};

// The cars are built and warmed up once, outside the timed loop; where goes on to their
// constructor. The time is for one call on all 40, while the items are counted by car.
template <class Cars, auto function>
void Measure(benchmark::State& state, auto... where) {
    Cars all(where...);
    for (auto _ : state) (all.*function)();
    state.SetItemsProcessed(state.iterations() * CarCount);
}
void Chassis_Ours(benchmark::State& state) { Measure<OurCars, &OurCars::Drive>(state); }
void Chassis_Bare(benchmark::State& state) { Measure<BareCars, &BareCars::Drive>(state); }
void Whole_Ours(benchmark::State& state) { Measure<OurCars, &OurCars::Step>(state); }
void Whole_Bare(benchmark::State& state) { Measure<BareCars, &BareCars::Step>(state); }
void Street_Ours(benchmark::State& state) { Measure<OurCars, &OurCars::Step>(state, true); }
void Fake(benchmark::State& state) { Measure<OurCars, &OurCars::Fake>(state); }
BENCHMARK(Chassis_Ours)->Unit(benchmark::kMicrosecond);
BENCHMARK(Chassis_Bare)->Unit(benchmark::kMicrosecond);
BENCHMARK(Whole_Ours)->Unit(benchmark::kMicrosecond);
BENCHMARK(Whole_Bare)->Unit(benchmark::kMicrosecond);
// The cars go straight on with every step, so a fixed number of them covers the same stretch of
// street in each run.
BENCHMARK(Street_Ours)->Unit(benchmark::kMicrosecond)->Iterations(400);
BENCHMARK(Fake)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
