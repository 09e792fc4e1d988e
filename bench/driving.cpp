// How vehicles drive on a flat ground: bench/run driving [NAME]
#include <cstdio>
#include <cstring>

#include "engine/data/Files.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "vehicles/assembly/AssembleWheels.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/preset/CarPreset.h"

using namespace Vontra;

struct Test { const char* name; const char* preset; Vec3 size; float clearance, top, track; std::vector<float> axles; float limit, mass, toHundred, stop, radius, hub; };
const Test tests[] = {
  {"small","Small",{1.65f,1.45f,3.6f},0.22f,0.55f,1.42f,{1.15f,-1.15f},125,1000,9,25,18,0.34f},
  {"family","Family",{1.84f,1.47f,4.6f},0.22f,0.55f,1.58f,{1.38f,-1.38f},155,1250,8,25,18,0.34f},
  {"sports","Sports",{1.9f,1.14f,4.4f},0.22f,0.4f,1.64f,{1.32f,-1.32f},250,1100,3.5f,25,18,0.34f},
  {"large","Large",{1.95f,1.5f,5.2f},0.22f,0.55f,1.65f,{1.6f,-1.6f},165,1650,8.5f,30,20,0.34f},
  {"muscle","Muscle",{1.95f,1.5f,5.2f},0.22f,0.55f,1.65f,{1.6f,-1.6f},210,1650,8.5f,30,20,0.34f},
  {"offroad","Offroad",{1.95f,1.9f,4.7f},0.4f,0.7f,1.65f,{1.4f,-1.4f},130,2000,10,30,20,0.42f},
  {"lorry","Lorry",{2.4f,3.5f,7.6f},0.4f,0,1.84f,{2.5f,-2.5f},120,6000,14,38,28,0.48f},
  {"motorcycle","Motorcycle",{0.5f,1.1f,2},0.25f,0,0,{0.69f,-0.69f},160,200,4.5f,25,17,0.31f},
  {"tank","Tank",{3.2f,2.2f,6.2f},0.45f,0.8f,2.7f,{2.2f,0.01f,-2.2f},60,6000,12,10,10,0.4f},
};

struct Drive {
    Files files{"data"};
    World world{files};
    Body* body;
    CarVehicleParent* car;
    float limit;
    float throttle = 0, steer = 0; bool brake = false;
    Drive(const Test& t) : limit(t.limit * 0.85f) {
        world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
        world.AddSystem<Physics>();
        Scene& scene = world.GetScenes().Permanent();
        auto& ground = scene.Create("Ground").Add<BoxCollider>();
        ground.SetSize({8000, 2, 8000}); ground.SetCenter({0, -1, 0});
        Object& root = scene.Create("Car");
        body = &root.Add<Body>(); body->SetMass(t.mass);
        const auto surface = world.GetAssets().Get<PhysicsMaterial>("Vehicle");
        auto& low = root.Add<BoxCollider>(); low.SetMaterial(surface);
        const float h = t.size.y - t.clearance - t.top;
        low.SetSize({t.size.x, h, t.size.z}); low.SetCenter({0, t.clearance + h / 2, 0});
        if (t.top > 0) { auto& up = root.Add<BoxCollider>(); up.SetMaterial(surface); up.SetSize({t.size.x * 0.85f, t.top, t.size.z * 0.5f}); up.SetCenter({0, t.size.y - t.top / 2, -0.2f}); }
        Model model; model.joints = {{"Body", -1, {}}};
        for (float z : t.axles) { if (t.track == 0) model.joints.push_back({"Wheel", 0, {0, t.hub, z}}); else for (float s : {-1.0f, 1.0f}) model.joints.push_back({"Wheel", 0, {s * t.track / 2, t.hub, z}}); }
        Object& m = scene.Create("Model", &root);
        car = &m.Add<CarVehicleParent>();
        AssembleWheels(*car, model, *world.GetAssets().Get<CarPreset>(t.preset));
        car->SetupVehicle(body);
        Run(1);
    }
    float Speed() const { return Dot(body->Velocity(), body->Pose().Forward()) * 3.6f; }
    void Step() {
        float t = throttle;
        if (std::abs(Speed()) >= limit && (Speed() < 0) == (t < 0)) t = 0;
        car->SetAccel(brake ? -1 : t, brake && Speed() > 0.1f);
        car->SetSteer(steer); car->SetRoll(steer);
        car->FixedUpdateProcess();
        world.RunFrame(Time::Step);
    }
    void Run(float s) { for (int i = 0; i < std::lround(s / Time::Step); ++i) Step(); }
    void SetSpeed(float kmh) { for (int i = 0; i < 60; ++i) { body->SetVelocity(body->Pose().Forward() * (kmh / 3.6f) + Vec3(0, body->Velocity().y, 0)); Step(); } }
};

int main(int count, char** arguments) {
    for (const Test& t : tests) {
        if (count > 1 && std::strcmp(arguments[1], t.name)) continue;
        { Drive d(t); d.throttle = 0.85f; float to50 = 0, to100 = 0, top = 0;
          for (int i = 0; i < 3000; ++i) { d.Step(); float v = d.Speed(); if (!to50 && v >= 50) to50 = i * Time::Step; if (!to100 && v >= Min(100, d.limit - 0.3f)) to100 = i * Time::Step; top = Max(top, v); }
          std::printf("%-11s 50: %.1f  100: %.1f (%.1f)  top %.0f (%.0f)", t.name, to50, to100, t.toHundred, top, d.limit); }
        { Drive d(t); d.throttle = 0.5f; const float v = t.limit < 80 ? 50 : 80; d.SetSpeed(v); d.brake = true; const Vec3 from = d.body->Pose().Position(); for (int i = 0; i < 800 && d.Speed() > 0.5f; ++i) d.Step(); std::printf("  stop %.1f (%.0f)", Distance(from, d.body->Pose().Position()), t.stop); }
        { Drive d(t); d.throttle = 0.5f; d.SetSpeed(Min(50, d.limit)); d.steer = 1; float way = 0, turn = 0, lean = 0; Vec3 p = d.body->Pose().Position(); Vec3 f = d.body->Pose().Forward();
          for (int i = 0; i < 400; ++i) { d.throttle = d.car->velMag * 3.6f < 50 ? 0.85f : 0; d.Step(); if (i >= 150) { way += Distance(p, d.body->Pose().Position()); turn += SignedAngle(f.Flat(), d.body->Pose().Forward().Flat(), Vec3::Up()); lean = Max(lean, std::abs(std::asin(d.body->Pose().Right().y)) * ToDegrees);} p = d.body->Pose().Position(); f = d.body->Pose().Forward(); }
          std::printf("  radius %.1f (%.0f) lean %.0f v %.0f\n", way / (std::abs(turn) * ToRadians), t.radius, lean, d.car->velMag * 3.6f); }
    }
}
