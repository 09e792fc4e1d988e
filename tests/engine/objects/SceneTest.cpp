/*
 * Loads scenes and templates from test data and follows them through their lives: copying, loading
 * at once or in pieces, holding, replacing, unloading and failing. Requests such as Load and
 * Unload return an operation that the frames carry on, so the tests run frames one by one and look
 * at the state in between. The order of events is read from the recorders' shared list, to which
 * signal listeners add their own lines. The last case repeats loads and unloads and compares the
 * memory in use.
 */
#include <doctest/doctest.h>
#include <malloc.h>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "tests/engine/objects/Recorder.h"

using namespace engine;

namespace {

// A component whose constructor throws while fails is set, to see what a scene does with a part
// that can't be made.
class Paradox final : public Component {
    COMPONENT()
public:
    Paradox() {
        if (fails) throw std::runtime_error("it was never built");
    }
    inline static bool fails = false;
};

// The files come before the world, which is built from them. The recorders' static list and hook
// are reset, as an earlier test may have left something there.
struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Scenes& scenes = world.GetScenes();

    Fixture() {
        Recorder::calls.clear();
        Recorder::onCall = nullptr;
    }
    // Frames of 1 ms are much shorter than a physics step, so the calls expected below hold frames
    // but no steps.
    void Run(int frames) {
        while (frames-- > 0) world.RunFrame(0.001f);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a template's copy has references into itself, and may change what it copies and what lies in it") {
    const Template crossing = world.GetTemplates().Get("Crossing");
    Object& copy = crossing.Copy(scenes.Permanent(), {100, 0, 0});
    CHECK(copy.Name() == "Crossing(Clone)");
    CHECK(Recorder::TakeCalls() == "lamp created, lamp enabled, bulb created, bulb enabled");
    // Four recorders exist although only two were heard above: the others are inactive, so they
    // have to be asked for.
    const auto recorders = ComponentsBelow<Recorder>(copy, Inactive::Included);
    REQUIRE(recorders.size() == 4);
    CHECK(recorders[0]->partner.Get() == recorders[1]);
    CHECK(recorders[1]->partner.Get() == recorders[0]);
    CHECK(recorders[2]->label == "right lamp");
    CHECK(recorders[2]->partner.Get() == recorders[3]);
    // The copy was placed at x = 100, and this lamp's bulb stands 4 m to the left of that.
    CHECK(recorders[1]->Pose().Position() == Vec3(96, 4, 0));
    CHECK(copy.Find("Left")->Tag() == "Street");
    CHECK(recorders[3]->label == "red bulb");
    CHECK(recorders[3]->Owner().Tag() == "Red");
    CHECK(recorders[3]->partner.Get() == recorders[0]);
    // The changed labels belong to the copy's parts; the template they come from still has its
    // own.
    CHECK(world.GetTemplates().Get("Lamp").Find<Recorder>()->label == "lamp");
}

TEST_CASE_FIXTURE(Fixture, "what is written down once for several places stands at each of them") {
    const Object& row = world.GetTemplates().Get("Row").Copy(scenes.Permanent());
    REQUIRE(row.Children().size() == 3);
    CHECK(row.Children()[0]->Pose().LocalPosition() == Vec3(1, 0, 0));
    CHECK(row.Children()[1]->Pose().LocalPosition() == Vec3(2, 0, 0));
    CHECK(row.Children()[1]->Pose().Forward().x == doctest::Approx(1));
    CHECK(row.Children()[1]->Tag() == "Street");
    CHECK(row.Children()[2]->Name() == "End");
}

TEST_CASE_FIXTURE(Fixture, "a single load replaces the old scenes before its own objects are made") {
    scenes.LoadNow("City", LoadMode::Single);
    scenes.LoadNow("Harbour", LoadMode::Additive);
    Recorder& station = *FindComponent<Recorder>(*scenes.Find("City")->Find("Station"));
    CHECK(station.partner->label == "bulb");
    // This takes the pier out of its scene, which is why it isn't destroyed with the harbour below
    // and still gets its frame.
    scenes.KeepForever(*scenes.Find("Harbour")->Find("Pier"));

    // Destroyed listeners hear the end of their scene.
    scenes.loadedSignal.Listen(station,
                               [](Scene& scene, LoadMode) { Recorder::calls.push_back(scene.Name() + " loaded"); });
    scenes.unloadedSignal.Listen(station, [](Scene& scene) { Recorder::calls.push_back(scene.Name() + " unloaded"); });
    const auto load = scenes.Load("City", LoadMode::Single);
    // The first frame only brings the load forward; its calls are dropped, so the list below is
    // exactly the frame in which the scenes change places.
    Run(1);
    Recorder::calls.clear();
    Run(1);
    CHECK(load->IsDone());
    CHECK(Recorder::TakeCalls() ==
          "Harbour unloaded, station disabled, station destroyed, lamp disabled, lamp destroyed, bulb disabled, "
          "bulb destroyed, City unloaded, station created, station enabled, lamp created, lamp enabled, bulb created, "
          "bulb enabled, City loaded, station started, lamp started, bulb started, pier frame, station frame, "
          "lamp frame, bulb frame");
    CHECK(scenes.All().size() == 1);
    CHECK(scenes.Active().Name() == "City");
    // The change took place in this very frame, so no time has passed since then.
    CHECK(world.GetTime().SinceSceneLoad() == 0);
    CHECK(FindComponentAnywhere<Recorder>(world)->label == "station");
}

TEST_CASE_FIXTURE(Fixture, "a held load waits for its release and holds up nothing else") {
    const auto held = scenes.Load("City", LoadMode::Single);
    held->Hold();
    CHECK(scenes.Find("City"));
    const auto other = scenes.Load("Harbour", LoadMode::Additive);
    Run(5);
    // A held load stops here, however many frames go by.
    CHECK(held->Progress() == 0.9f);
    CHECK_FALSE(held->IsDone());
    CHECK(other->IsDone());
    const auto unload = scenes.Unload(*scenes.Find("Harbour"));
    Run(1);
    CHECK(unload->IsDone());
    held->Release();
    Run(1);
    CHECK(held->IsDone());
    // The parts between the slashes are children of one another, beginning at a root of the scene.
    CHECK(scenes.Find("City")->Find("Street/Crossing/Left"));
}

TEST_CASE_FIXTURE(Fixture,
                  "a scene in pieces comes to life over several frames, and is announced when it is all there") {
    int announced = 0;
    scenes.loadedSignal.Listen(scenes.Permanent().Create("listener"), [&](Scene&, LoadMode) { ++announced; });
    const auto load = scenes.Load("Crowd", LoadMode::Additive, Pace::InPieces);
    Run(2);
    // The scene can be found while it is still coming to life; only IsDone and the signal tell
    // that it is complete.
    const Scene& crowd = *scenes.Find("Crowd");
    CHECK(crowd.Find("First")->IsActiveInHierarchy());
    CHECK_FALSE(crowd.Find("Last")->IsActiveInHierarchy());
    CHECK_FALSE(load->IsDone());
    CHECK(announced == 0);
    Run(1);
    CHECK(crowd.Find("Last")->IsActiveInHierarchy());
    CHECK(load->IsDone());
    CHECK(announced == 1);
}

TEST_CASE_FIXTURE(Fixture, "a scene in pieces goes over several frames, and comes back only after that") {
    Scene& crowd = scenes.LoadNow("Crowd", LoadMode::Additive);
    // Enough objects that destroying them takes more than one frame.
    for (int i = 0; i < 100; ++i) crowd.Create("guest", crowd.Roots().front());
    const int all = crowd.Roots().front()->CountTree();
    const auto unload = scenes.Unload(crowd, Pace::InPieces);
    // The name is free at once, though the objects are still there: crowd is used below while the
    // unloading goes on.
    CHECK_FALSE(scenes.Find("Crowd"));
    const auto load = scenes.Load("Crowd", LoadMode::Additive, Pace::InPieces);
    Run(1);
    CHECK(crowd.Roots().front()->CountTree() < all);
    CHECK_FALSE(unload->IsDone());
    Run(1);
    // The new scene of that name is already listed, but waits until the old one is gone.
    CHECK_FALSE(scenes.Find("Crowd")->IsLoaded());
    Run(5);
    CHECK(unload->IsDone());
    CHECK(load->IsDone());
    // The new scene comes from its file, without the 100 guests that were added to the old one.
    CHECK(scenes.Find("Crowd")->Roots().front()->CountTree() == all - 100);
}

TEST_CASE_FIXTURE(Fixture, "a scene ends once, whoever asks for it, and takes along what is made in it later") {
    static std::vector<std::string> ended;
    ended.clear();
    scenes.unloadedSignal.Listen(scenes.Permanent().Create("listener"), [](Scene& scene) {
        ended.push_back(scene.Name());
        // Made while its scene is already ending, so it has to be destroyed along with the rest.
        scene.Create("late").Add<Recorder>().label = "late";
    });
    Scene& city = scenes.LoadNow("City", LoadMode::Additive);
    scenes.Unload(city);
    scenes.Unload(city);
    // The third request to end the city, after two unloads. The hold keeps the harbour itself from
    // arriving.
    const auto harbour = scenes.Load("Harbour", LoadMode::Single);
    harbour->Hold();
    Run(1);
    CHECK(ended == std::vector<std::string>{"City"});
    CHECK(Recorder::TakeCalls().ends_with("late disabled, late destroyed"));

    scenes.Unload(*scenes.Find("Harbour"));
    Run(2);
    // Unloading a scene that hasn't arrived makes its load fail, and no unloaded signal is sent
    // for it.
    CHECK(harbour->HasFailed());
    CHECK(ended.size() == 1);  // it has never been there
    CHECK(&scenes.Active() == &scenes.Permanent());
}

TEST_CASE_FIXTURE(Fixture, "mistakes in a scene are reported with their place, and the rest is there") {
    LogCapture log;
    Paradox::fails = true;
    Scene& scene = scenes.LoadNow("Faulty", LoadMode::Single);
    Paradox::fails = false;
    const std::string file = "scenes/Faulty.json5";
    // The partner comes last although its line is before Paradox's: references are looked up once
    // the components have been made, as they may point to something further down.
    CHECK(log.Take() ==
          std::vector<std::string>{
              "error: " + file + ":2: Bank.colour: objects have no such field, or one of another kind",
              "error: " + file + ":2: Bank.layer: expected a layer from 0 to 31 or its name, found a whole number",
              "error: " + file + ":2: Bank.active: expected true or false, found a text",
              "error: " + file + ":3: Bank.components: no component \"Recorde\", did you mean \"Recorder\"?",
              "error: " + file + ":4: Bank.components.Recorder: no field \"lable\", did you mean \"label\"?",
              "error: " + file + ":5: Bank.components.Paradox: it can't be made: it was never built",
              "error: " + file + ":4: Bank.Recorder.partner: no object \"Nowhere\""});
    // The faulty value for active was skipped, so the object stays active.
    CHECK(scene.Find("Bank")->IsActiveInHierarchy());
    const std::vector<Component*>& components = scene.Find("Bank")->Components();
    // What couldn't be made leaves a null in its place, so the others keep their positions in the
    // list. Whoever walks through the components has to expect that.
    CHECK(components == std::vector<Component*>{nullptr, FindComponent<Recorder>(*scene.Find("Bank")), nullptr});

    // A missing scene fails within the call. A broken file fails in a later frame, and then the
    // single load leaves the old scene standing.
    CHECK(scenes.Load("Atlantis", LoadMode::Single)->HasFailed());
    CHECK_FALSE(scenes.Find("Atlantis"));
    const auto truncated = scenes.Load("Truncated", LoadMode::Single);
    Run(2);
    CHECK(truncated->HasFailed());
    CHECK(scenes.Find("Faulty"));
    CHECK(log.Take() == std::vector<std::string>{
                            "error: there is no scene \"Atlantis\"",
                            "error: " + std::string(TEST_DATA) + "/scenes/Truncated.json5:2: the file ends too early"});
}

#ifdef __SANITIZE_ADDRESS__
// With the address sanitizer the memory comes from its own allocator, which the C library's
// statistics don't cover.
extern "C" size_t __sanitizer_get_current_allocated_bytes();
static size_t AllocatedBytes() { return __sanitizer_get_current_allocated_bytes(); }
#else
static size_t AllocatedBytes() { return mallinfo2().uordblks; }
#endif

TEST_CASE_FIXTURE(Fixture, "a thousand loads and unloads leave nothing behind") {
    size_t bytes = 0;
    for (int i = 0; i < 1000; ++i) {
        // Even rounds leave the town standing, and the single load of the next odd round replaces
        // it before it is unloaded too. So nothing is loaded after an odd round, and both
        // measurements, at 99 and after 999, are taken in that state.
        Scene& town = scenes.LoadNow("Town", i % 2 ? LoadMode::Single : LoadMode::Additive);
        Run(1);
        if (i % 2) {
            scenes.Unload(town);
            Run(1);
        }
        // The shared list would otherwise grow with each round and count as memory in use.
        Recorder::TakeCalls();
        // The first hundred rounds let buffers and caches reach their size before the measurement.
        if (i == 99) bytes = AllocatedBytes();
    }
    CHECK(AllocatedBytes() < bytes + 900 * sizeof(void*));  // less than the smallest object in each of the 900
    CHECK(scenes.All().empty());
}
