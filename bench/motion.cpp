// How cars of the road traffic move, step by step: bench/run motion [SECONDS [X Z]]. What would look odd is told:
// who drives into another one, starts or stops with a jerk, slides sideways or spins.
#include <cmath>
#include <cstdio>
#include <map>

#include "bench/CitySession.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/WhyItStands.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/ICarPresenter.h"

using namespace Vontra;

int main(int count, char** arguments) {
    const float seconds = count > 1 ? std::stof(arguments[1]) : 120;
    const Vec3 place = count > 3 ? Vec3(std::stof(arguments[2]), 0, std::stof(arguments[3])) : Vec3(25, 0, -40);
    CitySession city;
    WatchFromAbove(city.world, place);
    city.Run(1);
    struct Known {
        Vec3 at, rear;
        Quat rotation;
        float speed = 0;
        int frame = 0, sampled = 0;
    };
    std::map<int, Known> cars;
    std::map<std::string, int> told;
    std::map<std::string, double> frames;
    auto& traffic = city.Bean<ITrafficManager>();
    const Queries& physics = city.world.Get<Physics>();
    const auto tell = [&](const std::string& what, int id, float value, float speed, Vec3 at) {
        ++frames[what];
        if (++told[what + std::to_string(id)] == 1)
            std::printf("%6.1f s: %d %s %.2f at %.1f m/s (%.0f %.0f)\n", city.world.GetTime().Now(), id, what.c_str(),
                        value, speed, at.x, at.z);
    };
    double way = 0, samples = 0;
    for (int step = 1; static_cast<float>(step) * Time::Step < seconds; ++step) {
        city.Run(Time::Step);
        for (Object* root : AllRoots(city.world)) {
            const auto* const car = root->IsActiveInHierarchy() ? FindComponent<ISimpleCarPresenter>(*root) : nullptr;
            if (!car || !traffic.IsContainsID(car->ID()) || traffic.GetNPCInVehicle(car->ID()).empty()) continue;
            const Transform& pose = root->Pose();
            const Vec3 at = pose.Position();
            if (Distance(at.Flat(), place.Flat()) > 70) continue;
            Known& known = cars[car->ID()];
            const float halfLength = car->GetFullStopForwardSensor().Pose().LocalPosition().z - 1.2f;
            const float halfWidth = std::fabs(car->GetFullStopLeftSensor().Pose().LocalPosition().x) - 0.09f;
            const Vec3 rear = at - pose.Forward() * (halfLength * 0.6f);
            const Vec3 moved = rear - known.rear;
            const float speed = Dot(moved, pose.Forward()) / Time::Step;
            way += known.frame == step - 1 ? speed * Time::Step : 0;
            samples += 1;
            if (known.frame == step - 1 && known.sampled > 1) {
                const float pull = (speed - known.speed) / Time::Step;
                if (pull > 9 || pull < -14) {
                    if (!told["stops with" + std::to_string(car->ID())] && pull < 0)
                        std::printf("%s\n", WhyItStands(*car, traffic).c_str());
                    tell(pull > 0 ? "starts with" : "stops with", car->ID(), pull, speed, at);
                }
                const float slide = std::fabs(Dot(moved, pose.Right())) / Time::Step;
                if (slide > 0.12f * std::fabs(speed) + 0.15f) tell("slides", car->ID(), slide, speed, at);
                const float turn = Angle(pose.Rotation(), known.rotation) / Time::Step;
                if (turn > 70) tell("spins", car->ID(), turn, speed, at);
            }
            known.sampled = known.frame == step - 1 ? known.sampled + 1 : 0;
            known.frame = step;
            known.at = at;
            known.rear = rear;
            known.speed = speed;
            known.rotation = pose.Rotation();
            if (step % 10) continue;
            const Box body{at + Vec3::Up() * 0.8f, {halfWidth - 0.1f, 0.2f, halfLength - 0.15f}, pose.Rotation()};
            for (const Collider* met :
                 physics.Overlap(body, Queries::Filter(LayerMask{8}, Triggers::Ignored).Except(*root))) {
                const auto* const other = FindComponent<IVehiclePresenter>(met->Owner().Root());
                if (!other || other->ID() < car->ID()) continue;
                const float angle = Angle(other->GetRotation(), pose.Rotation());
                tell(std::string("drives through ") +
                         (traffic.GetNPCInVehicle(other->ID()).empty() ? "a parked " : "") +
                         std::to_string(other->ID()) + ", angle",
                     car->ID(), angle, speed, at);
                ++frames["through"];
                break;
            }
        }
    }
    for (const auto& [what, often] : frames)
        if (what.find("drives") == std::string::npos) std::printf("%s: %.0f steps\n", what.c_str(), often);
    std::printf("%zu cars, %.1f at a time, %.2f m/s\n", cars.size(), samples * Time::Step / seconds,
                way / samples / Time::Step);
}
