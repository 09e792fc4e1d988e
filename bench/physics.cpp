// A city of 3,200 boxes with 40 cars on four wheel rays each, 300 walkers without bodies and 200 loose boxes; beside it
// the same city on bare Bullet. "worst" is the longest step in ms.
#include <benchmark/benchmark.h>

#include <ctime>
#include <deque>

// Measures one simulation step and one ray in the same city, once through the engine's physics and
// once on Bullet directly. A plan of places, built once from a fixed seed, fills both worlds. The
// two city classes offer the same Step and Ray, which the templates at the end call; in Step the
// cars, kicks and walkers come first and the world advances last. Whatever one city does in a step
// the other must do too, or their times no longer compare.
#define TEST_DATA ""  // no data is needed
#include "BareChassis.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/engine/physics/BodyChassis.h"
#include "tests/engine/physics/PhysicsWorld.h"
#include "tests/engine/physics/StrutCar.h"

using namespace engine;
using namespace engine::bullet;

namespace {

constexpr int Cars = 40, Walkers = 300, LooseBoxes = 200;
constexpr float WalkingSpeed = 1.4f;  // m/s
constexpr int KickEvery = 75;         // steps; otherwise the loose boxes would soon sleep and cost nothing
constexpr Vec3 kick(1, 4, 0.5f);      // m/s

struct Plan {
    // Position is the centre and size the full edges: a building 20 high with its centre at 10
    // stands on the ground.
    struct Solid {
        Vec3 position, size;
        Quat rotation;
    };
    std::vector<Solid> buildings;
    std::vector<Vec3> cars, walkers, boxes;

    Plan() {
        Random random(1);
        buildings.push_back({{0, -0.5f, 0}, {640, 1, 640}, {}});
        for (int x = -10; x < 10; ++x) {
            for (int z = -10; z < 10; ++z) {
                // Blocks are 32 m wide, so the streets run along multiples of 32. Counted from
                // there, the pavement begins at 5 and the wall at 8, which puts walkers at 6 on
                // the pavement and cars at 2.5 on the road.
                const Vec3 block(static_cast<float>(x) * 32 + 16, 0, static_cast<float>(z) * 32 + 16);
                buildings.push_back({block + Vec3(0, 0.075f, 0), {22, 0.15f, 22}, {}});
                buildings.push_back({block + Vec3(0, 10, 0), {16, 20, 16}, {}});
                for (int i = 0; i < 6; ++i) {  // things on the pavement
                    const Vec3 place = block + Vec3(random.Range(8.5f, 10.5f), 0.5f, random.Range(-10.0f, 10.0f));
                    buildings.push_back({place, {0.5f, 1, 0.5f}, Quat::Euler(0, random.Range(0.0f, 360.0f), 0)});
                }
            }
        }
        for (int i = 0; i < Cars; ++i) {
            cars.push_back({static_cast<float>(i % 10 - 5) * 32 + (i % 2 ? 2.5f : -2.5f), 1,
                            static_cast<float>(i / 10) * 60 - 200});
        }
        for (int i = 0; i < Walkers; ++i) {
            walkers.push_back({static_cast<float>(i % 20 - 10) * 32 + 6, 1, static_cast<float>(i / 20) * 20 - 150});
        }
        for (int i = 0; i < LooseBoxes; ++i) {  // heaps of five
            const int heap = i / 5;
            // Cubes of edge 1 start 0.1 above the ground and 0.1 apart, so that none overlap. Box
            // 7 is the third of heap 1: x = -95, y = 2.8.
            boxes.push_back({static_cast<float>(heap % 8 - 4) * 32 + 1, 0.6f + static_cast<float>(i % 5) * 1.1f,
                             static_cast<float>(heap / 8) * 32 - 60});
        }
    }
};
const Plan plan;

class OurCity {
public:
    OurCity() {
        for (const Plan::Solid& each : plan.buildings) {
            world.AddBox(each.position, each.size).Pose().SetRotation(each.rotation);
        }
        for (const Vec3 place : plan.walkers) {
            auto& capsule = world.Add(place).Add<CapsuleCollider>();
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.8f);
            walkers.push_back(&capsule.Owner());
        }
        for (const Vec3 place : plan.boxes) {
            boxes.push_back(&world.AddLooseBox(place));
            boxes.back()->SetMass(20);
        }
        for (const Vec3 place : plan.cars) {
            Body& body = world.AddLooseBox(place, StrutCar<BodyChassis>::Size);
            body.SetMass(StrutCar<BodyChassis>::Mass);
            cars.emplace_back(BodyChassis{body, world.queries});
        }
        // Rays<OurCity> calls no Step, so this is the only one the world gets before its rays are
        // cast.
        world.Step();
    }
    void Step() {
        for (auto& car : cars) car.Step(0, 12);
        if (++steps % KickEvery == 0) {
            for (Body* each : boxes) each->AddForce(kick, ForceMode::VelocityChange);
        }
        for (Object* each : walkers) {
            each->Pose().SetPosition(each->Pose().Position() + Vec3(0, 0, WalkingSpeed * Time::Step));
        }
        world.Step();
    }
    bool Ray(Vec3 from, Vec3 direction, float length) {
        return world.queries.Raycast({from, direction}, length).has_value();
    }

private:
    // Declared first and so destroyed last: the cars and pointers below refer to what is in it.
    PhysicsWorld world;
    std::deque<StrutCar<BodyChassis>> cars;
    std::vector<Object*> walkers;
    std::vector<Body*> boxes;
    int steps = 0;
};

class BareCity {
public:
    BareCity() {
        // By default Bullet renews the bounds of all objects in each step. Switched off, it skips
        // the inactive ones, here thousands of boxes that stand still.
        world.setForceUpdateAllAabbs(false);
        world.setGravity({0, -9.81f, 0});
        for (const Plan::Solid& each : plan.buildings) {
            Add(*new btBoxShape(ToBullet(each.size / 2)), 0, ToBullet(each.position, each.rotation));
        }
        for (const Vec3 place : plan.walkers) {
            // Bullet's capsule height leaves out the round ends: 1.2 + 2 * 0.3 gives the 1.8 of
            // the other city.
            btRigidBody& body = Add(*new btCapsuleShape(0.3f, 1.2f), 0, ToBullet(place, {}));
            // Bullet sorts a body when it is added, and one without mass counts as static and is
            // put to sleep. So it is taken out, marked kinematic, kept awake and added anew;
            // asleep, its bounds would not follow its moves.
            world.removeRigidBody(&body);
            body.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
            body.setActivationState(DISABLE_DEACTIVATION);
            world.addRigidBody(&body);
            walkers.push_back(&body);
        }
        for (const Vec3 place : plan.boxes) {
            boxes.push_back(&Add(*new btBoxShape({0.5f, 0.5f, 0.5f}), 20, ToBullet(place, {})));
        }
        for (const Vec3 place : plan.cars) {
            btRigidBody& body = Add(*new btBoxShape(ToBullet(StrutCar<BareChassis>::Size / 2)),
                                    StrutCar<BareChassis>::Mass, ToBullet(place, {}));
            cars.emplace_back(BareChassis{&body, &world});
        }
    }
    ~BareCity() {
        // Backwards, as removal puts the last object into the gap. Each body has a shape of its
        // own; a shared one would be deleted twice here.
        for (int i = world.getNumCollisionObjects(); i-- > 0;) {
            btCollisionObject* object = world.getCollisionObjectArray()[i];
            world.removeCollisionObject(object);
            delete object->getCollisionShape();
            delete object;
        }
    }
    void Step() {
        for (auto& car : cars) car.Step(0, 12);
        if (++steps % KickEvery == 0) {
            for (btRigidBody* each : boxes) {
                // Setting a velocity does not wake a body in Bullet, so a sleeping box would stay
                // where it is.
                each->activate();
                each->setLinearVelocity(each->getLinearVelocity() + ToBullet(kick));
            }
        }
        for (btRigidBody* each : walkers) {
            btTransform place = each->getWorldTransform();
            place.getOrigin().setZ(place.getOrigin().z() + WalkingSpeed * Time::Step);
            each->setWorldTransform(place);
        }
        // With 0 substeps Bullet takes exactly one step of this length instead of saving up time
        // for fixed ones.
        world.stepSimulation(Time::Step, 0);
    }
    bool Ray(Vec3 from, Vec3 direction, float length) {
        return BareChassis{nullptr, &world}.Ray(from, direction, length) >= 0;
    }

private:
    btRigidBody& Add(btCollisionShape& shape, float mass, const btTransform& place) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        auto* body = new btRigidBody(mass, nullptr, &shape, inertia);
        body->setWorldTransform(place);
        // Bullet takes a kinematic body's speed from the way between this transform and the world
        // one. Left at the origin, a walker would seem to have come from there within the first
        // step.
        body->setInterpolationWorldTransform(place);
        world.addRigidBody(body);
        return *body;
    }

    // The world keeps pointers to these four, so they must stand before it: members are built in
    // this order and destroyed in reverse.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    std::deque<StrutCar<BareChassis>> cars;
    std::vector<btRigidBody*> walkers, boxes;
    int steps = 0;
};

/// Of this thread: others may want the processor too.
double CpuMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

template <class City>
void Step(benchmark::State& state) {
    City city;
    for (int i = 0; i < 10; ++i) city.Step();  // the first ones find all pairs of neighbours
    double worst = 0;
    for (auto _ : state) {
        // The benchmark itself reports a mean, in which a single slow step would vanish.
        const double start = CpuMilliseconds();
        city.Step();
        worst = std::max(worst, CpuMilliseconds() - start);
    }
    state.counters["worst"] = worst;
}
// The fixed count makes both cities live through the same 1,010 steps with 13 kicks, however fast
// they are.
BENCHMARK(Step<OurCity>)->Unit(benchmark::kMillisecond)->Iterations(1000);
BENCHMARK(Step<BareCity>)->Unit(benchmark::kMillisecond)->Iterations(1000);

template <class City>
void Rays(benchmark::State& state) {  // 80 m long, from eye height in all directions
    City city;
    // The same seed gives both cities the same series of rays.
    Random random(2);
    for (auto _ : state) {
        const Vec3 from(random.Range(-300.0f, 300.0f), 1.7f, random.Range(-300.0f, 300.0f));
        benchmark::DoNotOptimize(city.Ray(from, random.Direction(), 80));
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(Rays<OurCity>);
BENCHMARK(Rays<BareCity>);

}  // namespace

BENCHMARK_MAIN();
