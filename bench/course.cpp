// Drives vehicles round a course, flies others, and films it: bench/run course OUT.png [KEY ...]
// With "trial" before the keys they drive a slalom, a ramp and two crests by keys, each filmed at the same places.
#include "tests/vehicles/Course.h"

#include <cmath>
#include <cstdio>

#include "StreetSet.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/window/Window.h"
#include "services/vfx/IVFXManager.h"
#include "tests/vehicles/Flights.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/effects/TireEffectsController.h"

using namespace Vontra;

namespace {

// Ten pictures side by side make a sheet 2500 px wide; each key adds 190 px to its height.
constexpr int Width = 250, Height = 190, Pictures = 10;  // px
constexpr Vec3 aslant(-0.8f, 0.55f, -1);

/// Films what a test drives or flies, against a floor with lines every 10 m.
template <class Test>
class Film {
public:
    Film(const std::string& key, Window& window)
        : window(window),
          test(key, &window),
          set(test.drive.test.world.GetAssets(), test.drive.graphics.GetModels(), &test.drive.graphics.GetStage()) {
        ModelBuilder floor("floor");
        const auto grey = floor.AddPaint('P', Color::Hex(0xa8a39f)), dark = floor.AddPaint('K', Color::Hex(0x8d8986));
        floor.Box(grey, {3000, 1, 3000}, {0, -1, 0}, 0);
        // 81 lines each way, from -400 to 400 m. They lie 1 cm above the floor, or the two
        // surfaces would flicker through each other.
        for (int i = -40; i <= 40; ++i) {
            floor.Plate(dark, {0.12f, 800}, {static_cast<float>(i) * 10, 0.01f, 0});
            floor.Plate(dark, {800, 0.12f}, {0, 0.01f, static_cast<float>(i) * 10});
        }
        set.Add(floor.Finish());
        // The test is built before this body runs, so its obstacles are already in the scene. They
        // are only colliders; each gets a model of the same size, lowered by half its height to
        // cover it.
        for (Object* each : test.drive.test.scene.Roots()) {
            const auto* const box = FindComponent<BoxCollider>(*each);
            if (!box || each->Name() != "Box") continue;
            ModelBuilder solid("solid");
            solid.Box(solid.AddPaint('P', Color::Hex(0xe0a030)), box->Size(), {0, -box->Size().y / 2, 0}, 0.03f);
            set.Add(solid.Finish()).SetPlace(each->Pose().ToWorld());
        }
    }

    /// A row of the sheet.
    std::vector<Picture> Shoot() {
        // The number of pictures taken is also the index of the next one. It is compared with
        // Pictures before IsMoment is asked, because a trial uses it as an index into its ten
        // moments. A test that ends early has its last view repeated, since every row must have
        // ten.
        std::vector<Picture> all;
        for (int i = 0; test.Step(); ++i) {
            if (all.size() < Pictures && test.IsMoment(i, all.size())) all.push_back(Take());
        }
        while (all.size() < Pictures) all.push_back(Take());
        test.Report();
        return all;
    }

private:
    Picture Take() {
        const Vec3 at = test.Seen().Pose().Position();
        set.Light("Noon", 200);
        // SeenFrom gives only a direction; the distance grows with the vehicle: 5 m long means 5 *
        // 1.6 + 3 = 11 m away.
        set.Look(at + test.SeenFrom().Normalized() * (test.size * 1.6f + 3), at + Vec3(0, 0.7f, 0), 42);
        window.SetWatched(true);
        // A frame of no length: the picture is made, but the test's time doesn't move on, so
        // filming takes nothing from the drive.
        test.drive.test.world.RunFrame(0);
        const Picture picture = window.TakePicture();
        window.SetWatched(false);
        return picture;
    }

    Window& window;
    Test test;
    StreetSet set;
};

/// By keys, which are down or up: a slalom round eight posts, a ramp, two crests, a full stop in a bend.
class Trial {
    static constexpr int Posts = 8;
    static constexpr float Ramp = 240, Crests = 320;  // m

public:
    // The last post stands at 40 + 7 * 18 = 166 m, or at 222 m for wide vehicles, both before
    // this.
    static constexpr float SlalomEnds = Ramp - 10;
    explicit Trial(TestDrive& drive) : drive(drive) {
        for (int i = 0; i < Posts; ++i)
            drive.AddBox({0, 0.01f, PostAt(i)}, {0.4f, 0.06f, 0.4f});  // whoever misses it isn't stopped
        const Quat rise = Quat::Euler(-11.3f, 0, 0);
        // The middle is moved by a turned half length and half thickness, so that the upper front
        // edge lies on the ground at Ramp and the wheels meet no step.
        drive.AddBox(Vec3(0, 0, Ramp) + rise * Vec3(0, -0.5f, 4), {8, 1, 8}, rise);
        // 32 m of slope at 8.9 degrees rise by 32 * 0.155 = 4.95 m, just the top of the flat piece
        // between them (4.45 + 0.5). The slopes are 33 m long, half a metre more at each end,
        // which closes the joints.
        const Quat up = Quat::Euler(-8.9f, 0, 0), down = Quat::Euler(8.9f, 0, 0);
        drive.AddBox(Vec3(0, 0, Crests) + up * Vec3(0, -0.5f, 16), {12, 1, 33}, up);
        drive.AddBox({0, 4.45f, Crests + 40}, {12, 1, 17});
        drive.AddBox(Vec3(0, 4.95f, Crests + 48) + down * Vec3(0, -0.5f, 16), {12, 1, 33}, down);
    }
    bool Step() {
        const Vec3 at = drive.Position();
        const bool isOver = at.z > Crests + 130;
        const float wanted = at.z < PostAt(Posts) ? 52 : at.z < Ramp + 30 ? 80 : 100;
        const float speed = drive.Speed();
        // Between wanted and 10 above it the car just rolls. With 52 it gets throttle below 52 and
        // brakes above 62, so the two keys don't alternate from step to step.
        drive.brakes = isOver || speed > wanted + 10;
        drive.throttle = !drive.brakes && speed < wanted ? 0.85f : 0;
        // Aims at the side where it should be 9 m further on, so it begins to turn before it
        // reaches the post.
        const Vec3 way(SideAt(at.z + 9) - at.x, 0, 9);
        const float angle = SignedAngle(drive.body->Pose().Forward().Flat(), way, Vec3::Up());
        // Within 3 degrees of its aim the keys are up; beyond that one is fully down. At the end
        // it steers fully while it brakes, which is the stop in a bend.
        drive.steer = isOver ? 1.0f : angle > 3 ? 1.0f : angle < -3 ? -1.0f : 0.0f;
        drive.Step();
        ++steps;
        leastUpright = Min(leastUpright, drive.body->Pose().Up().y);
        // Ends when it stands after the course, or after 60 s for one that got stuck or fell.
        return steps < 60 / Time::Step && !(isOver && speed < 1);
    }
    /// m along the way of each picture.
    static constexpr float Moments[] = {48,        66,          84,          102,          Ramp + 11,
                                        Ramp + 20, Crests + 12, Crests + 56, Crests + 150, Crests + 160};

    float leastUpright = 1;
    int steps = 0;

private:
    float PostAt(int i) const { return 40 + between * static_cast<float>(i); }
    // The nearest post decides: with posts 18 m apart, z = 75 gives floor(35 / 18 + 0.5) = 2, an
    // even one, so a car 2 m wide passes 2 m to the negative side. Odd posts are passed on the
    // other side; before the first and after the last it keeps to the middle.
    float SideAt(float z) const {
        const int next = static_cast<int>(std::floor((z - PostAt(0)) / between + 0.5f));
        if (next < 0 || next >= Posts) return 0;
        const float beside = drive.info->vehicleDimensions.x / 2 + 1;
        return next % 2 ? beside : -beside;
    }

    TestDrive& drive;
    // Wide vehicles get more room between the posts. It reads drive, so it has to be declared
    // after it.
    const float between = drive.info->vehicleDimensions.x > 2.2f ? 26 : 18;  // m
};

struct Drive {
    Drive(const std::string& key, Window* window) : drive(key, {}, 0, window) {
        TestContext& test = drive.test;
        test.Start<IVFXManager>("{effects: ['Effect/TireSmokeEffect']}");
        // The tires' object must exist before the effect manager, whose settings refer to it by
        // name.
        ReadSettings(test.scene.Create("Tires").Add<TireEffectsController>(), "{tireMarkMaterial: 'TireMark'}");
        auto& effects = test.Start<IVehicleEffectManager>("{tireEffectsControllerPlayer: 'Tires'}");
        effects.AddEffectCreator(drive.presenter, EffectPriority::Player);
    }
    bool Step() { return course.Step(); }
    // Steps 85, 255, 425 and so on, the tenth at 1615.
    bool IsMoment(int i, size_t) const { return i % 170 == 85; }
    const Body& Seen() const { return *drive.body; }
    Vec3 SeenFrom() const { return aslant; }
    void Report() const {
        const Vec3 end = drive.Position();
        std::printf("%-32s %s after %.1f s, least upright %.2f, %d crashes, ends at %.9g, %.9g\n",
                    drive.info->GetName().c_str(), course.IsDone() ? "stands" : "LOST",
                    static_cast<float>(course.steps) * Time::Step, course.leastUpright, drive.dialer.crashes, end.x,
                    end.z);
    }

    // The course and the size are both built from it, so it comes first.
    TestDrive drive;
    Course course{drive};
    float size = drive.info->vehicleDimensions.z;
};

// These methods hide those of Drive and aren't virtual. That is enough because Film is a template
// and calls them on Tried itself.
struct Tried : Drive {
    using Drive::Drive;
    bool Step() { return trial.Step(); }
    // Goes by place instead of time, so slow and fast vehicles are seen at the same spots: picture
    // 0 once z has passed 48, then it waits for 66.
    bool IsMoment(int, size_t taken) const { return drive.Position().z > Trial::Moments[taken]; }
    /// How it leans shows from behind, how it nods from the side.
    Vec3 SeenFrom() const {
        return drive.Position().z < Trial::SlalomEnds ? Vec3(0, 0.3f, -1) : Vec3(-1, 0.15f, -0.25f);
    }
    void Report() const {
        std::printf("%-32s %.1f s, least upright %.2f, %d crashes\n", drive.info->GetName().c_str(),
                    static_cast<float>(trial.steps) * Time::Step, trial.leastUpright, drive.dialer.crashes);
    }
    Trial trial{drive};
};

// The step is a template argument, so one wrapper serves flights whose methods have different
// names.
template <class Flight, bool (Flight::*step)()>
struct Flown {
    Flown(const std::string& key, Window* window) : drive(key, window) {
        if (std::is_same_v<Flight, HelicopterFlight>) drive.AddBox({0, 20, 45}, {16, 40, 16});  // the tower
    }
    bool Step() { return (drive.*step)(); }
    bool IsMoment(int i, size_t) const { return i % 110 == 55; }
    const Body& Seen() const { return *drive.craft; }
    Vec3 SeenFrom() const { return aslant; }
    void Report() const {
        const Vec3 end = drive.craft->Pose().Position();
        std::printf("%-32s ends at %.0f, %.0f, %.0f, %d crashes\n", drive.record->GetName().c_str(), end.x, end.y,
                    end.z, drive.dialer.crashes);
    }

    Flight drive;
    // Fixed for all that flies; it puts the camera 12 * 1.6 + 3 = 22.2 m away.
    float size = 12;
};

// The kind of test follows from the key's text, and whatever is neither helicopter nor plane is
// driven. A trial is decided first, without looking at the key.
std::vector<Picture> Shoot(const std::string& key, bool isTrial, Window& window) {
    if (isTrial) return Film<Tried>(key, window).Shoot();
    if (key.find("Helicopter") != std::string::npos) {
        return Film<Flown<HelicopterFlight, &HelicopterFlight::RoundTheTower>>(key, window).Shoot();
    }
    if (key.find("Plane") != std::string::npos) {
        return Film<Flown<PlaneFlight, &PlaneFlight::HopAhead>>(key, window).Shoot();
    }
    return Film<Drive>(key, window).Shoot();
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> keys(arguments + std::min(2, count), arguments + count);
    const bool isTrial = !keys.empty() && keys.front() == "trial";
    if (isTrial) keys.erase(keys.begin());
    Window window("course", {.width = Width, .height = Height}, Window::Display::None);
    Picture sheet;
    sheet.width = Width * Pictures;
    for (const std::string& key : keys) {
        const std::vector<Picture> row = Shoot(key, isTrial, window);
        for (int y = 0; y < Height; ++y) {
            for (const Picture& each : row)
                sheet.pixels.insert(sheet.pixels.end(), each.At(0, y), each.At(0, y) + Width * 4);
        }
        sheet.height += Height;
    }
    sheet.WritePng(arguments[1]);
}
