/*
 * Pins down what the world promises to components: the order of their callbacks, how steps and
 * frames follow time, and that a failure stays with the one who caused it. Most cases put
 * recorders into the permanent scene, run single frames and compare the shared list of calls; some
 * use its hook to destroy or switch off objects in the middle of a callback. Further cases cover
 * waiting in routines and moving objects to another parent.
 */
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "tests/engine/objects/Recorder.h"

using namespace engine;

namespace {

struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Scene& scene = world.GetScenes().Permanent();

    Fixture() {
        Recorder::calls.clear();
        Recorder::onCall = nullptr;
    }
    // The object is inactive while the recorder is added and gets its label, because created and
    // enabled are reported on activation and would otherwise be written down without a label.
    Recorder& Add(const char* label, Object* parent = nullptr) {
        Object& object = scene.Create(label, parent);
        object.SetActive(false);
        Recorder& recorder = object.Add<Recorder>();
        recorder.label = label;
        object.SetActive(true);
        return recorder;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "callbacks come in their order, parents first, a start before the first step, input and frame") {
    // Writes its line into the same list, to show that systems have their frame after the steps
    // and before the components' frames.
    struct Input : System {
        void Frame() override { Recorder::calls.push_back("input"); }
    };
    world.AddSystem<Input>();
    Object& car = Add("car").Owner();
    Add("wheel", &car);
    CHECK(Recorder::TakeCalls() == "car created, car enabled, wheel created, wheel enabled");
    // Exactly as long as one physics step.
    world.RunFrame(0.02f);
    CHECK(Recorder::TakeCalls() == "car started, wheel started, car step, wheel step, input, car frame, wheel frame");
    car.SetActive(false);
    CHECK(Recorder::TakeCalls() == "car disabled, wheel disabled");
    // Destroyed before the next frame, so it is never started.
    Add("bike").Owner().Destroy();
    Add("tram");
    Recorder::calls.clear();
    // Without time there is no step, but what is new starts and the frame takes place. The car and
    // its wheel are inactive and stay silent.
    world.RunFrame(0);
    CHECK(Recorder::TakeCalls() == "tram started, input, tram frame");
    car.SetActive(true);
    CHECK(Recorder::TakeCalls() == "car enabled, wheel enabled");
    car.Destroy();
    CHECK(Recorder::TakeCalls() == "car disabled, car destroyed, wheel disabled, wheel destroyed");
}

TEST_CASE_FIXTURE(Fixture, "physics steps follow scaled time, frames go on without it") {
    Add("clock");
    // Two steps of 0.02 s fit in, and 0.01 s is left over for later.
    world.RunFrame(0.05f);
    CHECK(Recorder::TakeCalls() == "clock created, clock enabled, clock started, clock step, clock step, clock frame");
    world.GetTime().SetScale(0);
    world.RunFrame(1);
    CHECK(Recorder::TakeCalls() == "clock frame");
    CHECK(world.GetTime().Now() == doctest::Approx(0.05));
    CHECK(world.GetTime().UnscaledNow() == doctest::Approx(1.05));
    world.GetTime().SetScale(0.5f);
    // 100 frames of 0.01 s at half speed are 0.5 s, and with the 0.01 s left over 0.51 s: 25
    // steps. The remaining half step keeps rounding from changing the count.
    for (int i = 0; i < 100; ++i) world.RunFrame(0.01f);
    int steps = 0;
    for (const std::string& call : Recorder::calls) steps += call == "clock step";
    CHECK(steps == 25);
}

TEST_CASE_FIXTURE(Fixture, "a failing callback ends alone and is logged with its place") {
    Add("bad");
    Add("good");
    Recorder::onCall = [](Recorder&, const std::string& call) {
        if (call == "bad frame") throw std::runtime_error("no fuel");
    };
    LogCapture log;
    world.RunFrame(0.01f);
    // The good one was added later and so is called after the failing one.
    CHECK(Recorder::calls.back() == "good frame");
    CHECK(log.Take() == std::vector<std::string>{"error: bad: Recorder.OnFrame: no fuel"});
}

TEST_CASE_FIXTURE(Fixture, "whoever uses what is gone, or was never there, fails alone") {
    Add("late");
    Recorder::onCall = [](Recorder& self, const std::string& call) {
        // The partner was never set; using such a reference throws, and that ends this callback
        // only.
        if (call == "late frame") self.partner->label = "partner";
    };
    LogCapture log;
    world.RunFrame(0.01f);
    CHECK(log.Take() == std::vector<std::string>{
        "error: late: Recorder.OnFrame: the Recorder that is needed here was destroyed, or never set"});
    // Outside callbacks nobody catches for the caller: copying an empty template throws right
    // here.
    CHECK_THROWS_AS(Template().Copy(scene), std::logic_error);
}

TEST_CASE_FIXTURE(Fixture, "objects may go while they are called") {
    Recorder& first = Add("first");
    Ref<Recorder> second = &Add("second");
    first.partner = second;
    Recorder::onCall = [](Recorder& self, const std::string& call) {
        if (call != "first frame") return;
        // The second object is destroyed before its turn, so it gets no frame in the list below.
        // Then the first one goes while its own callback is still running.
        self.partner->Owner().Destroy();
        self.Owner().Destroy();
    };
    world.RunFrame(0.01f);
    CHECK_FALSE(second);
    CHECK(Recorder::TakeCalls().ends_with(
        "first frame, second disabled, second destroyed, first disabled, first destroyed"));
    world.RunFrame(0.01f);
    CHECK(Recorder::TakeCalls().empty());
    CHECK(scene.Roots().empty());
}

TEST_CASE_FIXTURE(Fixture, "nothing brings back what is destroyed, and what is put below it goes too") {
    Object& gone = world.GetScenes().LoadNow("Empty", LoadMode::Additive).Create("gone");
    // What follows is tried on an object that is already destroyed: none of these calls may put it
    // back into a list of roots or children.
    gone.Destroy();
    gone.SetSiblingIndex(0);
    gone.SetParent(&scene.Create("parent"));
    world.GetScenes().KeepForever(gone);
    const Ref<Object> child = &scene.Create("child", &gone);
    // Whatever is created below a destroyed parent is gone at once, so the reference is already
    // empty.
    CHECK_FALSE(child);
    CHECK(gone.GetScene().Roots().empty());
    // The one root is "parent". KeepForever, which would move a living object into this scene, has
    // added nothing.
    CHECK(scene.Roots().size() == 1);
    CHECK(scene.Roots()[0]->Children().empty());
}

TEST_CASE_FIXTURE(Fixture, "a failure while things move leaves nothing in the wrong place") {
    struct Fragile final : Component {
        COMPONENT()
        void OnMoved() override { throw std::runtime_error("broken"); }
    };
    Object& tray = scene.Create("tray");
    const Object& glass = scene.Create("glass", &tray);
    tray.Add<Fragile>();
    // Reading the place before the move makes sure that a value kept from then would be noticed
    // below.
    CHECK(glass.Pose().Position() == Vec3());
    LogCapture log;
    tray.Pose().SetPosition({0, 1, 0});
    // The tray's callback throws during the move, yet its child has moved along.
    CHECK(glass.Pose().Position() == Vec3(0, 1, 0));
    CHECK(log.Take().size() == 1);
}

TEST_CASE_FIXTURE(Fixture, "an object that is switched off while its tree is switched on stays off") {
    Object& house = Add("house").Owner();
    Add("door", &house);
    house.SetActive(false);
    Recorder::calls.clear();
    Recorder::onCall = [](Recorder& self, const std::string& call) {
        // The house is told first, and switches the door off before its turn. The door is then
        // neither enabled nor disabled, so it isn't in the list.
        if (call == "house enabled") self.Owner().Find("door")->SetActive(false);
    };
    house.SetActive(true);
    CHECK(Recorder::TakeCalls() == "house enabled");
}

TEST_CASE_FIXTURE(Fixture, "routines wait for time, frames and conditions, and end with their object's activity") {
    Recorder& owner = Add("owner");
    // Static, so that the routine needs no captures: a coroutine keeps no copy of what its lambda
    // has captured.
    static std::string steps;
    static bool open;
    steps.clear();
    open = false;
    const auto work = []() -> Routine {
        steps += "a";
        co_await Seconds(0.1f);
        steps += "b";
        co_await Until([] { return open; });
        steps += "c";
        co_await NextFrame();
        steps += "d";
        throw std::runtime_error("at the end");
    };
    owner.Start(work());
    // A routine runs at once up to its first wait.
    CHECK(steps == "a");
    // Nine frames are 0.09 s; only the tenth reaches 0.1 s.
    for (int i = 0; i < 9; ++i) world.RunFrame(0.01f);
    CHECK(steps == "a");
    world.RunFrame(0.01f);
    CHECK(steps == "ab");
    // A frame with the condition still false, so that "c" can only come from the change after it.
    world.RunFrame(0.01f);
    open = true;
    LogCapture log;
    world.RunFrame(0.01f);
    CHECK(steps == "abc");
    world.RunFrame(0.01f);
    CHECK(steps == "abcd");
    CHECK(log.Take().size() == 1);

    owner.Start(work());
    // This call isn't dropped when the object is switched off and on, and it counts unscaled time:
    // 20 frames bring 0.2 s although scaled time stands still. The routine adds nothing after its
    // "a".
    owner.After(0.1f, [] { steps += "!"; }, Clock::Unscaled);
    owner.Owner().SetActive(false);
    owner.Owner().SetActive(true);
    world.GetTime().SetScale(0);
    for (int i = 0; i < 20; ++i) world.RunFrame(0.01f);
    CHECK(steps == "abcda!");
}

TEST_CASE_FIXTURE(Fixture, "what begins to wait in a frame goes on in the next one at the earliest") {
    static std::string steps;
    // The hook is a plain function pointer and can't capture, so it finds the owner here.
    static Recorder* owner;
    steps.clear();
    owner = &Add("owner");
    Recorder::onCall = [](Recorder&, const std::string& call) {
        if (call != "owner started") return;
        owner->Start([]() -> Routine {
            for (const char step : {'a', 'b', 'c'}) {
                steps += step;
                co_await NextFrame();
            }
        }());
        // Calls itself again with no delay, which would never end within a frame if it were served
        // at once. It is static so that the lambdas can reach it without capturing.
        static void (*const again)() = [] {
            steps += "!";
            owner->After(0, [] { again(); });
        };
        owner->After(0, [] { again(); });
    };
    // The first "!" comes in the frame that asked for it, as the owner starts before the waiting
    // calls are served. Each later "!" and each letter after "a" takes another frame.
    for (const char* const expected : {"a!", "a!b!", "a!b!c!"}) {
        world.RunFrame(0.01f);
        CHECK(steps == expected);
    }
}

TEST_CASE_FIXTURE(Fixture, "a routine ends when what it waits for fails, and doesn't begin on inactive objects") {
    Recorder& owner = Add("owner");
    const auto wait = []() -> Routine { co_await Until([]() -> bool { throw std::runtime_error("no door"); }); };
    owner.Start(wait());
    LogCapture log;
    for (int i = 0; i < 3; ++i) world.RunFrame(0.01f);
    // Three frames but one message: the condition isn't asked again after it has thrown.
    CHECK(log.Take() == std::vector<std::string>{"error: owner: Recorder.wait: no door"});
    owner.Owner().SetActive(false);
    owner.Start(wait());
    CHECK(log.Take() == std::vector<std::string>{"error: owner: a routine can't start while its object is inactive"});
    owner.Owner().SetActive(true);
    // The refused routine isn't kept for later, or its condition would now throw and be logged.
    world.RunFrame(0.01f);
    CHECK(log.Take().empty());
}

TEST_CASE_FIXTURE(Fixture, "re-parenting keeps the place in the world, or the place at the parent") {
    Object& car = scene.Create("car");
    car.Pose().SetLocal({10, 0, 0}, Quat::Euler(0, 90, 0), {2, 2, 2});
    Object& player = scene.Create("player");
    player.Pose().SetPose({10, 0, -4}, Quat::Euler(0, 180, 0));
    player.SetParent(&car);
    CHECK(player.Pose().Position() == Vec3(10, 0, -4));
    // The player is at (0, 0, -4) from the car. Turned by 90 degrees, the car has -z to its right,
    // and its scale of 2 halves the distance: 2 to the right.
    CHECK(player.Pose().LocalPosition() == Vec3(2, 0, 0));
    CHECK(player.Pose().LocalScale() == Vec3(0.5f, 0.5f, 0.5f));
    CHECK(player.Pose().Forward() == Vec3(0, 0, -1));
    car.Pose().SetPosition({0, 0, 0});
    CHECK(player.Pose().Position() == Vec3(0, 0, -4));
    player.SetParent(nullptr, Keep::LocalPose);
    // With Keep::LocalPose the numbers stay instead of the place: (2, 0, 0) at the car becomes (2,
    // 0, 0) in the world.
    CHECK(player.Pose().Position() == Vec3(2, 0, 0));
    car.SetParent(&player);
    player.SetParent(&car);  // would be a circle
    CHECK(player.Parent() == nullptr);
}
