/*
 * Runs the game without a window and follows the vehicle whose ID is `car`, looking for jumps when
 * another object takes its place. Film and FilmChange call Next for each frame; it aims the
 * camera, runs the frame, notes where parts are seen and keeps the last six moments in `recent`.
 * When the object differs between the third and the fourth of these, Tell acts: without `frames`
 * it prints how far parts strayed and gathers frame numbers in `changed`, with them it saves the
 * pictures as one sheet.
 */
#pragma once

#include <cstdio>
#include <deque>
#include <fstream>
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/StageCamera.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/surfaces/LineView.h"
#include "engine/window/Photographer.h"
#include "player/manager/IPlayerManager.h"
#include "tests/NewcomerFolder.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/Wheel.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/Ballon.h"
#include "world/balloons/IAerostatMover.h"

namespace Vontra {

/// Does something once, where the game does it: in a frame or in a physics step.
class Hands final : public Component {
    COMPONENT()
public:
    std::function<void()> inFrame, inStep;

private:
    void OnFrame() override { Do(inFrame); }
    void OnStep() override { Do(inStep); }
    static void Do(std::function<void()>& action) {
        // Emptied before it is called, so that it runs once and may itself leave a new action for
        // the next time.
        if (action) std::exchange(action, {})();
    }
};

/// A moment as it is drawn: places of parts by their names.
struct Moment {
    // Null if the vehicle wasn't found; compared by address to notice a change.
    const Object* shown = nullptr;
    std::string how;
    std::map<std::string, Vec3> places;
    Picture picture;
};

/// Films a car while it changes hands, and tells how far what is seen has strayed from its way.
class CarWatch {
public:
    /// `frames`: those that are worth a picture. None yet: it only tells and notes them.
    CarWatch(const std::string& folder, const std::string& only, const std::set<int>& frames)
        : folder(folder),
          only(only),
          frames(frames),
          app({.headless = true,
               .seed = 1,
               .script = ScriptWithPicture(folder),
               .saves = saves.path,
               .data = "data",
               .pictures = folder,
               .width = Width,
               .height = Height}) {
        world.GetScenes().Load("Mission0", LoadMode::Single);
        Run(1);
        hands = &world.GetScenes().Permanent().Create("Hands").Add<Hands>();
        camera.emplace(world.Get<Graphics>().GetStage());
        camera->order = 100;
        camera->view.farPlane = 600;
        camera->view.fieldOfView = 45;
        Stand({15, 0.3f, -52}, 0);
        Run(12);
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        // These frames aren't noted in `recent`, so a Run between two Films of a scene leaves a
        // gap that can look like a jump.
        for (const double end = world.GetTime().Now() + seconds; world.GetTime().Now() < end;) world.RunFrame(Frame);
    }
    void Stand(Vec3 place, float heading) {
        Bean<IPlayerManager>().TeleportPlayer(place, Quat::Euler(0, heading, 0), true);
    }
    void Press(Key key) {
        for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
            world.Get<Input>().Push({.kind = kind, .key = key});
            if (kind == InputEvent::Kind::KeyDown) Film(0.1f);
        }
    }

    void Play(const std::string& name, const std::function<void()>& scene) {
        if (!only.empty() && name.find(only) == std::string::npos) return;
        scenario = name;
        changes = 0;
        // Otherwise the last scene's moments would be compared with this one's, and Aim, which
        // takes an empty `recent` for a new start, would glide over from the old place.
        recent.clear();
        scene();
    }

    IVehiclePresenter* Shown() const {
        // Searched anew at every call, because the object behind an ID may be another one by now.
        // Null if no active root has it.
        for (Object* const root : AllRoots(world)) {
            auto* const each = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (each && each->ID() == car) return each;
        }
        return nullptr;
    }
    Vec3 Place() const { return Shown()->GetPosition(); }

    /// The nearest that drives, or that nobody sits in.
    int Find(bool drives) {
        auto& traffic = Bean<ITrafficManager>();
        const Vec3 here = Bean<IPlayerManager>().GetPlayerPosition();
        int nearest = -1;
        float least = 1e9f;
        for (Object* const root : AllRoots(world)) {
            auto* const each = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (!each || !traffic.IsContainsID(each->ID()) || each->GetSeats().size() < 2) continue;
            const bool isDriven = !traffic.GetNPCInVehicle(each->ID()).empty();
            const float distance = Distance(each->GetPosition(), here);
            if (isDriven != drives || distance >= least) continue;
            const Vec3 before = each->GetPosition();
            // Only NotePlaces fills the places that IsFast compares with, so without it beforehand
            // no driving car is found and the result is -1.
            if (drives && !IsFast(*each, before)) continue;
            nearest = each->ID();
            least = distance;
        }
        return nearest;
    }
    bool IsFast(IVehiclePresenter& each, Vec3 before) {
        const auto known = lastPlaces.find(each.ID());
        // NotePlaces lets 0.1 s pass, so right after it 0.5 m means 5 m/s.
        return known != lastPlaces.end() && Distance(known->second, before) > 0.5f;
    }
    /// So that Find can tell who is on his way.
    void NotePlaces() {
        lastPlaces.clear();
        for (Object* const root : AllRoots(world)) {
            auto* const each = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (each) lastPlaces[each->ID()] = each->GetPosition();
        }
        Run(0.1f);
    }

    void InFrame(const std::function<void()>& action) { hands->inFrame = action; }
    void InStep(const std::function<void()>& action) { hands->inStep = action; }

    /// Tells every change that happens meanwhile.
    void Film(float seconds) {
        for (const double end = world.GetTime().Now() + seconds; world.GetTime().Now() < end;) Next();
    }
    /// Until it has changed hands and a little longer.
    void FilmChange(float longest) {
        const int before = changes;
        // Next reports a change two frames after the first one with the new object, so three
        // moments from either side are there when this ends.
        for (const double end = world.GetTime().Now() + longest; world.GetTime().Now() < end && changes == before;) {
            Next();
        }
        if (changes == before) std::printf("%s: it doesn't change hands\n", scenario.c_str());
    }

    std::set<int> changed;  ///< frames round each change
    int car = -1;
    Vec3 from{-4.5f, 1.8f, 4};  ///< where the camera stands, seen from the car

private:
    static constexpr int Width = 640, Height = 400;  // px
    static constexpr float Frame = 1 / 60.0f;        // s
    // Save lays out two rows of `After` pictures, so both numbers have to stay equal.
    static constexpr size_t Before = 3, After = 3;   // pictures round a change

    /// Without one nothing is drawn.
    static std::string ScriptWithPicture(const std::string& folder) {
        const std::string path = folder + "/start.play";
        // The stream is a temporary, closed at the end of this line, so the script is complete
        // before App gets its path.
        std::ofstream(path) << "picture start\n";
        return path;
    }

    void Next() {
        const IVehiclePresenter* const shown = Shown();
        if (shown) Aim(*shown);
        Moment moment;
        if (frames.contains(world.GetTime().Frame())) {
            // The picture is written into the local moment by reference, so it has to arrive
            // during RunFrame, before the moment is moved into `recent`.
            world.Get<Photographer>().TakePicture([&](const Picture& picture) { moment.picture = picture; });
        }
        world.RunFrame(Frame);
        See(moment);
        recent.push_back(std::move(moment));
        if (recent.size() > Before + After) recent.pop_front();
        if (recent.size() < Before + After) return;
        const Moment &last = recent[Before - 1], &first = recent[Before];
        // Each pair of neighbours passes these two places once, so a change is told once. A
        // vehicle that vanishes or appears counts as well, its object being null on one side.
        if (last.shown != first.shown) Tell();
    }
    /// It follows on a way without corners.
    void Aim(const IVehiclePresenter& shown) {
        const Matrix place = shown.GetRootGameObject().Pose().Seen();
        const bool isNew = recent.empty();
        // At first the camera jumps to the car, later it covers 15% of the gap in each frame: 1 m
        // becomes 0.85 m, then about 0.72 m.
        eye = isNew ? place.origin : Lerp(eye, place.origin, 0.15f);
        // Kept for the whole scene, so that a turn of the car shows in the picture.
        if (isNew) heading = Quat::Look(place.forward.Flat());
        camera->view.position = eye + heading * from;
        camera->view.rotation = Quat::Look(eye + Vec3::Up() * lookUp - camera->view.position);
    }

    void See(Moment& moment) {
        const IVehiclePresenter* const shown = Shown();
        if (!shown) return;
        Object& root = shown->GetRootGameObject();
        moment.shown = &root;
        moment.how = root.Name();
        const Matrix place = root.Pose().Seen();
        moment.places["car"] = place.origin;
        // 2 m ahead of the origin, so that a turn shows even where the car's place stays the same.
        moment.places["nose"] = place.Point({0, 0, 2});
        // Wheels, doors and heads are noted in the car's own coordinates, so its driving doesn't
        // hide how they move on it.
        const Matrix toCar = place.Inverse();
        if (const auto* const wheeled = dynamic_cast<const ICarPresenter*>(shown)) {
            int number = 0;
            for (const Ref<Wheel>& wheel : wheeled->GetCarVehicle().WheelsForUpdate) {
                const Matrix hub = wheel->visual->Pose().Seen();
                moment.places["wheel " + std::to_string(++number)] = toCar.Point(hub.origin);
                // Turning round the hub's own x axis leaves this point where it is, while another
                // turn moves it.
                moment.places["tyre " + std::to_string(number)] = toCar.Point(hub.Point({0.3f, 0, 0}));
            }
            // As a length of 1 or 0 m it goes through the same sum as the places: switching on or
            // off prints 100 cm.
            moment.places["brake light"] = {wheeled->GetBackLights().Root->IsActive() ? 1.0f : 0.0f, 0, 0};
        }
        int number = 0;
        for (const VehicleSit& seat : shown->GetSeats()) {
            if (!seat.doorJoint) continue;
            // A point 1 m off the joint moves when the door swings, which the joint itself may
            // not.
            moment.places["door " + std::to_string(++number)] =
                toCar.Point(seat.doorJoint->Pose().Seen().Point({0, 0, -1}));
        }
        number = 0;
        ForEachComponent<ModelView>(root, Inactive::Skipped, [&](ModelView& view) {
            Object* const head = FindHead(view.Owner());
            // Numbered in the order found; Tell pairs parts by these names, so both objects have
            // to yield their heads in the same order.
            if (head) moment.places["head " + std::to_string(++number)] = toCar.Point(head->Pose().Seen().origin);
        });
        SeeBalloon(moment, place);
    }
    static Object* FindHead(Object& above) {
        if (above.Name() == "Head") return &above;
        for (Object* const child : above.Children()) {
            if (Object* const found = FindHead(*child)) return found;
        }
        return nullptr;
    }
    void SeeBalloon(Moment& moment, const Matrix& place) {
        const Ballon* nearest = nullptr;
        for (Object* const root : AllRoots(world)) {
            const auto* const each = root->IsActiveInHierarchy() ? FindComponent<Ballon>(*root) : nullptr;
            if (each && Distance(each->Pose().Position(), place.origin) < 8) nearest = each;
        }
        if (!nearest) return;
        moment.places["balloon"] = nearest->Pose().Seen().origin;
        const auto* const rope = FindComponentBelow<LineView>(nearest->Owner());
        if (!rope || rope->Points().empty()) return;
        moment.places["rope's lower end"] = rope->Points().front();
        moment.places["rope's upper end"] = rope->Points().back();
        moment.places["hook on the car"] = place.Inverse().Point(rope->Points().front());
        for (Object* const each : AllRoots(world)) {
            ForEachComponent<LineView>(*each, Inactive::Skipped, [&](LineView& line) {
                if (line.Owner().Name() == "PlayerRope" && !line.Points().empty()) {
                    moment.places["his rope on the car"] = place.Inverse().Point(line.Points().front());
                }
            });
        }
    }

    /// How far it has come off the way that it was on, in the second of these three frames or later.
    void Tell() {
        ++changes;
        if (!frames.empty()) return Save();
        // The numbers that Next compared with `frames` before RunFrame: if the count is now 100,
        // these are 99 to 94.
        for (int i = 1; i <= static_cast<int>(Before + After); ++i) changed.insert(world.GetTime().Frame() - i);
        const Moment &last = recent[Before - 1], &first = recent[Before];
        std::printf("%s %d: %s -> %s\n", scenario.c_str(), changes, last.how.c_str(), first.how.c_str());
        for (const auto& [part, place] : last.places) {
            std::printf("  %-20s", part.c_str());
            float most = 0;
            // The first column lies wholly before the change, the middle two span it and the last
            // lies wholly after, so the outer ones show the usual unrest.
            for (size_t i = 2; i < recent.size(); ++i) {
                const auto a = recent[i - 2].places.find(part), b = recent[i - 1].places.find(part),
                           c = recent[i].places.find(part);
                if (a == recent[i - 2].places.end() || b == recent[i - 1].places.end() || c == recent[i].places.end()) {
                    std::printf("      -");
                    continue;
                }
                // At an even pace the third place is 2b - a: after 0 and 0.10 m it should be 0.20
                // m, so 0.25 m strays by 5 cm.
                const float strays = Distance(c->second, b->second * 2 - a->second) * 100;
                most = Max(most, strays);
                std::printf(" %6.1f", strays);
            }
            std::printf(" cm%s\n", most > 2 ? "  <--" : "");
        }
    }
    void Save() const {
        Picture sheet;
        sheet.width = Width * static_cast<int>(After);
        for (size_t row = 0; row < 2; ++row) {
            for (int y = 0; y < Height; ++y) {
                // Row 0 takes moments 0 to 2, row 1 moments 3 to 5. Each needs a picture of 640 x
                // 400 with 4 bytes a pixel, so `frames` has to hold the six numbers of each change
                // that is filmed.
                for (size_t i = row * After; i < (row + 1) * After; ++i) {
                    const uint8_t* const line = recent[i].picture.At(0, y);
                    sheet.pixels.insert(sheet.pixels.end(), line, line + static_cast<size_t>(Width) * 4);
                }
            }
            sheet.height += Height;
        }
        sheet.WritePng(folder + "/" + scenario + "-" + std::to_string(changes) + ".png");
    }

    const std::string folder, only;
    const std::set<int> frames;
    const NewcomerFolder saves;
    // Declared after `saves` and before `world`: members are built in this order, and each of
    // these needs the one before.
    App app;
    Hands* hands = nullptr;
    std::optional<StageCamera> camera;
    std::map<int, Vec3> lastPlaces;
    std::deque<Moment> recent;
    std::string scenario;
    int changes = 0;
    Vec3 eye;
    Quat heading;

public:
    float lookUp = 0.8f;  ///< m above the car's foot
    World& world = app.GetWorld();
};

}  // namespace Vontra
