#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "tests/engine/objects/Recorder.h"

using namespace engine;

namespace {

class Paradox final : public Component {
    COMPONENT()
public:
    Paradox() {
        if (fails) throw std::runtime_error("it was never built");
    }
    inline static bool fails = false;
};

struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Scenes& scenes = world.GetScenes();

    Fixture() {
        Recorder::calls.clear();
        Recorder::onCall = nullptr;
    }
    void Run(int frames) {
        while (frames-- > 0) world.RunFrame(0.001f);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a template's copy has references into itself, and may change what it copies") {
    const Template crossing = world.GetTemplates().Get("Crossing");
    Object& copy = crossing.Copy(scenes.Permanent(), {100, 0, 0});
    CHECK(copy.Name() == "Crossing(Clone)");
    CHECK(Recorder::TakeCalls() == "lamp created, lamp enabled, bulb created, bulb enabled");
    const auto recorders = ComponentsBelow<Recorder>(copy, Inactive::Included);
    REQUIRE(recorders.size() == 4);
    CHECK(recorders[0]->partner.Get() == recorders[1]);
    CHECK(recorders[1]->partner.Get() == recorders[0]);
    CHECK(recorders[2]->label == "right lamp");
    CHECK(recorders[2]->partner.Get() == recorders[3]);
    CHECK(recorders[1]->Pose().Position() == Vec3(96, 4, 0));
    CHECK(copy.Find("Left")->Tag() == "Street");
    CHECK(world.GetTemplates().Get("Lamp").Find<Recorder>()->label == "lamp");
}

TEST_CASE_FIXTURE(Fixture, "a single load replaces the old scenes before its own objects are made") {
    scenes.LoadNow("City", LoadMode::Single);
    scenes.LoadNow("Harbour", LoadMode::Additive);
    Recorder& station = *FindComponent<Recorder>(*scenes.Find("City")->Find("Station"));
    CHECK(station.partner->label == "bulb");
    scenes.KeepForever(*scenes.Find("Harbour")->Find("Pier"));
    Recorder::calls.clear();

    static std::vector<std::string> news;
    news.clear();
    scenes.loadedSignal.Listen(station.Owner(), [](Scene& scene, LoadMode) { news.push_back("+" + scene.Name()); });
    scenes.unloadedSignal.Listen(station.Owner(), [](Scene& scene) { news.push_back("-" + scene.Name()); });
    const auto load = scenes.Load("City", LoadMode::Single);
    Run(2);
    CHECK(load->IsDone());
    CHECK(news == std::vector<std::string>{"-Harbour", "-City", "+City"});  // a destroyed listener hears the end
    const std::string calls = Recorder::TakeCalls();
    CHECK(calls.find("station destroyed") < calls.find("station created"));
    CHECK(calls.find("pier destroyed") == std::string::npos);
    CHECK(scenes.All().size() == 1);
    CHECK(scenes.Active().Name() == "City");
}

TEST_CASE_FIXTURE(Fixture, "a held load waits for its release and holds up nothing else") {
    const auto held = scenes.Load("City", LoadMode::Single);
    held->Hold();
    CHECK(scenes.Find("City"));
    const auto other = scenes.Load("Harbour", LoadMode::Additive);
    Run(5);
    CHECK(held->Progress() == 0.9f);
    CHECK_FALSE(held->IsDone());
    CHECK(other->IsDone());
    const auto unload = scenes.Unload(*scenes.Find("Harbour"));
    Run(1);
    CHECK(unload->IsDone());
    held->Release();
    Run(1);
    CHECK(held->IsDone());
    CHECK(scenes.Find("City")->Find("Street/Crossing/Left"));
}

TEST_CASE_FIXTURE(Fixture, "a scene ends once, whoever asks for it, and takes along what is made in it later") {
    static std::vector<std::string> ended;
    ended.clear();
    scenes.unloadedSignal.Listen(scenes.Permanent().Create("listener"), [](Scene& scene) {
        ended.push_back(scene.Name());
        scene.Create("late").Add<Recorder>().label = "late";
    });
    Scene& city = scenes.LoadNow("City", LoadMode::Additive);
    scenes.Unload(city);
    scenes.Unload(city);
    const auto harbour = scenes.Load("Harbour", LoadMode::Single);
    harbour->Hold();
    Run(1);
    CHECK(ended == std::vector<std::string>{"City"});
    CHECK(Recorder::TakeCalls().ends_with("late disabled, late destroyed"));

    scenes.Unload(*scenes.Find("Harbour"));
    Run(2);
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
    CHECK(log.Take() == std::vector<std::string>{
        "error: " + file + ":2: Bank.colour: objects have no such field, or one of another kind",
        "error: " + file + ":2: Bank.layer: must lie between 0 and 31",
        "error: " + file + ":2: Bank.active: expected true or false, found a text",
        "error: " + file + ":3: Bank.components: no component \"Recorde\", did you mean \"Recorder\"?",
        "error: " + file + ":4: Bank.components.Recorder: no field \"lable\", did you mean \"label\"?",
        "error: " + file + ":5: Bank.components.Paradox: it can't be made: it was never built",
        "error: " + file + ":4: Bank.Recorder.partner: no object \"Nowhere\""});
    CHECK(scene.Find("Bank")->IsActiveInHierarchy());
    const std::vector<Component*>& components = scene.Find("Bank")->Components();
    CHECK(components == std::vector<Component*>{nullptr, FindComponent<Recorder>(*scene.Find("Bank")), nullptr});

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

TEST_CASE_FIXTURE(Fixture, "a thousand loads and unloads leave nothing behind") {
    for (int i = 0; i < 1000; ++i) {
        scenes.LoadNow("City", i % 2 ? LoadMode::Single : LoadMode::Additive);
        Run(1);
        Recorder::calls.clear();
    }
    CHECK(scenes.All().size() == 1);
    CHECK(scenes.Permanent().Roots().empty());
}
