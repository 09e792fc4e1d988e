// Watches the traffic of the city: bench/run traffic FOLDER [SECONDS [PLACE]]. The player is carried from crossing to
// crossing, or stays at that one. Each is filmed from above; every car that stands for long, leaves the ground or
// sticks in a wall is told; at a place of one's own ("FOLDER SECONDS X Z"), how fast they drive where. With 0 seconds
// it counts how many cars he sees along wide streets.
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <map>
#include <tuple>

#include "combat/camera/IGameCamera.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/StageCamera.h"
#include "engine/window/Photographer.h"
#include "player/manager/IPlayerManager.h"
#include "tests/NewcomerFolder.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/WhyItStands.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "world/city/CityRoads.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

using namespace Vontra;

namespace {

struct Watched {
    Vec3 place;
    float speed = 0, stands = 0, way = 0;
    bool isKnown = false;
    int seen = 0;  // frame
};

class Watch {
public:
    Watch(const std::string& folder, const std::string& script)
        : folder(folder),
          app({.headless = true, .seed = 1, .script = script, .saves = saves.path, .pictures = folder}) {
        world.GetScenes().Load("Mission0", LoadMode::Single);
        Run(3);
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        for (const double end = world.GetTime().Now() + seconds; world.GetTime().Now() < end;) world.RunFrame(0.02f);
    }
    /// What a frame takes, with and without the traffic.
    void Measure() {
        auto& traffic = dynamic_cast<Component&>(Bean<ITrafficManager>());
        double best[2] = {1e9, 1e9};
        for (int i = 0; i < 40; ++i) {
            const auto start = std::clock();
            Run(2);
            best[i % 2] = std::min(best[i % 2], (std::clock() - start) * 1e6 / CLOCKS_PER_SEC / 100);
            traffic.SetEnabled(i % 2);
        }
        traffic.SetEnabled(true);
        std::printf("a frame with one step: %.0f us with traffic, %.0f us while it stands still\n", best[0], best[1]);
    }

    void Stay(const Zan::Mission::City::Crossing& crossing, float seconds, const std::string& name) {
        WatchFromAbove(world, crossing.center);
        StageCamera camera(world.Get<Graphics>().GetStage());
        camera.order = 100;
        camera.view.farPlane = 600;
        camera.view.fieldOfView = 60;
        camera.view.position = crossing.center + Vec3(-18, 34, -18);
        camera.view.rotation = Quat::Look(crossing.center - camera.view.position);
        constexpr int Wanted = 20;
        int pictures = 0;
        const double start = world.GetTime().Now();
        while (world.GetTime().Now() < start + seconds) {
            Run(0.5f);
            LookAtCars(0.5f);
            if (world.GetTime().Now() < start + seconds * static_cast<float>(pictures) / Wanted) continue;
            const std::string file = folder + "/" + name + "-" + std::to_string(++pictures) + ".png";
            world.Get<Photographer>().TakePicture(
                [file](const Picture& picture) { picture.Smaller(2).WritePng(file); });
            Run(0.04f);
        }
    }

    /// How many moving cars he sees from the pavements of wide streets, looking along them.
    void CountSeen() {
        const auto& roads = Bean<IRoadManager>();
        double sum = 0, parked = 0;
        int places = 0, empty = 0;
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::CAR); i += 41) {
            const RoadPoint& point = roads.GetRoadPoint(i, RoadMapType::CAR);
            if (point.Parking || !point.Spawner || point.SpeedLimit < 12) continue;
            const Vec3 aside = point.Point + point.Rotation * Vec3(5, 0.3f, 0);
            Bean<IPlayerManager>().TeleportPlayer(aside, point.Rotation, true);
            Run(12);
            double here = 0, still = 0;
            int all = 0, idle = 0;
            for (int second = 0; second < 8; ++second) {
                Run(1);
                for (Object* root : AllRoots(world)) {
                    const auto* const car =
                        root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
                    if (!car || !Bean<ITrafficManager>().IsContainsID(car->ID())) continue;
                    ++all;
                    idle += Bean<ITrafficManager>().GetNPCInVehicle(car->ID()).empty();
                    if (!Bean<IGameCamera>().IsInSight(car->GetPosition(), 200)) continue;
                    (Bean<ITrafficManager>().GetNPCInVehicle(car->ID()).empty() ? still : here) += 1.0 / 8;
                }
            }
            std::printf("%4.0f %4.0f: %.1f drive, %.1f park; of %d, %d\n", aside.x, aside.z, here, still,
                        (all - idle) / 8, idle / 8);
            sum += here;
            parked += still;
            empty += here < 2;
            ++places;
        }
        std::printf("in sight on average: %.1f cars that drive, %.1f that park; fewer than two at %d of %d places\n",
                    sum / places, parked / places, empty, places);
    }

    void LookAtCars(float passed) {
        auto& traffic = Bean<ITrafficManager>();
        const Queries& physics = world.Get<Physics>();
        int count = 0, moving = 0, standing = 0;
        for (Object* root : AllRoots(world)) {
            const auto* const car = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (!car || !traffic.IsContainsID(car->ID())) continue;
            ++count;
            Watched& known = cars[car->ID()];
            const Vec3 place = car->GetPosition();
            known.speed = known.isKnown ? Distance(place, known.place) / passed : 0;
            if (known.isKnown && !traffic.GetNPCInVehicle(car->ID()).empty()) NoteSpeed(*root, known.speed);
            known.way += known.isKnown ? Distance(place, known.place) : 0;
            known.stands = known.speed < 0.2f ? known.stands + passed : 0;
            known.place = place;
            known.seen = world.GetTime().Frame();
            known.isKnown = true;
            const bool drives = !traffic.GetNPCInVehicle(car->ID()).empty();
            near += Distance(place, Bean<IPlayerManager>().GetPlayerPosition()) < 70;
            moving += drives && known.speed >= 0.2f;
            standing += drives && known.speed < 0.2f;
            if (!Bean<ISectorManager>().IsInActiveSector(place)) continue;
            if (drives && known.stands > 60 && std::fmod(known.stands, 40) < passed) {
                Tell("stands", car->ID(), known.stands, place);
                std::printf("     %s\n", WhyItStands(*car, traffic).c_str());
            }
            if (root->Pose().Up().y < 0.8f) Tell("tilts", car->ID(), root->Pose().Up().y, place);
            const auto ground = physics.Raycast({place + Vec3(0, 1, 0), -Vec3::Up()}, 20, LayerMask{0, 1});
            const float height = ground ? 1 - ground->distance : 99;
            worstHeight = std::max(worstHeight, std::fabs(height));
            if (std::fabs(height) > 0.12f) Tell(ground ? "off the ground" : "no ground", car->ID(), height, place);
            if (physics.TouchesAny(Box{place + Vec3(0, 1.1f, 0), {0.6f, 0.3f, 1.5f}, root->Pose().Rotation()},
                                   Queries::Filter(LayerMask{0, 3}, Triggers::Ignored))) {
                Tell("in a wall", car->ID(), 0, place);
                for (const Collider* each :
                     physics.Overlap(Box{place + Vec3(0, 1.1f, 0), {0.6f, 0.3f, 1.5f}, root->Pose().Rotation()},
                                     Queries::Filter(LayerMask{0, 3}, Triggers::Ignored))) {
                    if (told["in a wall"] <= 25) std::printf("      %s\n", each->Owner().Path().c_str());
                }
            }
        }
        const auto isIn = [&](const Watched& car) { return car.seen == world.GetTime().Frame(); };
        for (auto one = cars.begin(); one != cars.end(); ++one) {
            for (auto other = std::next(one); isIn(one->second) && other != cars.end(); ++other) {
                if (isIn(other->second) && Distance(one->second.place, other->second.place) < 1.7f)
                    Tell("stands in another one", one->first, other->first, one->second.place);
            }
        }
        ++samples;
        all += count;
        drive += moving;
        stand += standing;
    }
    void NoteSpeed(const Object& car, float speed) {
        constexpr float Cell = 15;  // m
        const Vec3 at = car.Pose().Position(), ahead = car.Pose().Forward();
        const bool isAlongX = std::fabs(ahead.x) > std::fabs(ahead.z);
        const char* const heading = isAlongX ? (ahead.x > 0 ? "to +x" : "to -x") : (ahead.z > 0 ? "to +z" : "to -z");
        auto& [count, sum] = speeds[{heading, RoundToInt(at.x / Cell), RoundToInt(at.z / Cell)}];
        ++count;
        sum += speed;
    }
    void TellSpeeds() const {
        for (const auto& [where, speed] : speeds) {
            const auto& [heading, x, z] = where;
            std::printf("%s at %4d %4d: %3.0f km/h, %d times\n", heading.c_str(), x * 15, z * 15,
                        speed.second / static_cast<float>(speed.first) * 3.6f, speed.first);
        }
    }
    void Tell(const char* what, int id, float value, Vec3 place) {
        const std::string spot = what + std::to_string(static_cast<int>(place.x / 15)) + " " +
                                 std::to_string(static_cast<int>(place.z / 15));
        if (++told[what] <= 2500 && ++told[spot] == 1)
            std::printf("%7.1f s: %d %s %.2f at %.0f %.1f %.0f\n", world.GetTime().Now(), id, what, value, place.x,
                        place.y, place.z);
    }
    void Sum() {
        std::printf("on average %.1f cars, %.1f drive, %.1f stand, %.1f within 70 m; worst height %.2f\n",
                    all / samples, drive / samples, stand / samples, near / samples, worstHeight);
        for (const auto& [what, count] : told)
            if (!std::isdigit(what.back())) std::printf("%s: %d\n", what.c_str(), count);
        float way = 0;
        for (const auto& [id, car] : cars) way += car.way;
        std::printf("%zu cars, %.0f m each\n", cars.size(), way / cars.size());
    }

    std::string folder;
    NewcomerFolder saves;  // or the first quest would begin, and stop the game
    App app;
    World& world = app.GetWorld();
    std::map<int, Watched> cars;
    std::map<std::string, int> told;
    std::map<std::tuple<std::string, int, int>, std::pair<int, float>> speeds;  // m/s: how often, and their sum
    double near = 0, all = 0, drive = 0, stand = 0, samples = 0;
    float worstHeight = 0;
};

}  // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "/tmp/traffic-film";
    const float seconds = count > 2 ? std::stof(arguments[2]) : 60;
    std::filesystem::create_directories(folder);
    const std::string script = folder + "/wait.play";
    {
        std::ofstream file(script);
        for (int i = 0; i < 2000; ++i) file << "wait 50\n";
        file << "picture end\n";
    }
    Watch watch(folder, script);
    const auto plan = watch.world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan");
    std::vector<Zan::Mission::City::Crossing> crossings;
    for (const auto& each : Zan::Mission::City::CrossingsOf(*plan)) {
        if (each.hasLights) crossings.push_back(each);
    }
    std::printf("%zu crossings with lights\n", crossings.size());
    const auto began = std::chrono::steady_clock::now();
    if (seconds == 0) return watch.CountSeen(), 0;
    if (count > 4) {
        Zan::Mission::City::Crossing place;
        place.center = {std::stof(arguments[3]), 0, std::stof(arguments[4])};
        watch.Stay(place, seconds, "place");
        watch.TellSpeeds();
    } else if (count > 3) {
        watch.Stay(crossings.at(std::stoul(arguments[3])), seconds, "crossing" + std::string(arguments[3]));
    } else {
        for (size_t i = 0; i < crossings.size(); ++i)
            watch.Stay(crossings[i], seconds / crossings.size(), "crossing" + std::to_string(i));
    }
    std::printf("%.0f s took %.1f s\n", seconds,
                std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count());
    watch.Sum();
    watch.Measure();
}
