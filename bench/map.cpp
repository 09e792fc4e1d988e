// What 300 marks on the map cost, and how soon it opens: bench/run map
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "ProcessorTime.h"
#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "engine/objects/FindShown.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/engine/platform/TestFolder.h"
#include "world/map/IMapManager.h"

using namespace Vontra;

namespace {

using Clock = std::chrono::steady_clock;

// Puts only the middle value in its place, which is cheaper than sorting, and leaves the rest in
// another order. Of an even count it takes the upper one: 3 out of 1, 2, 3, 4. There must be at
// least one value.
double Middle(std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2));
    return times[times.size() / 2];
}

class City {
public:
    City() {
        Menu<IGameModeManager>().RunGameMode("GlobalGame");
        canvases.OpenSceneView();
        Run(3);
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) world.RunFrame(0.02f);
    }

    /// Frames with them and frames without them take turns. The city stands still meanwhile: what happens there costs
    /// more, and never the same.
    double CostOfMarks(int count, bool areMoving) {
        // With 6000 frames in turns of 100, each side has 30 turns.
        world.GetTime().SetScale(0);
        std::vector<double> with, without;
        for (int i = 0; i < 6000; ++i) {
            const bool isThere = i / 100 % 2 == 0;
            // The first 10 frames of a turn aren't counted, as they bear the cost of marks that
            // have just come or gone. That leaves 2700 times for each side.
            const bool hasChanged = i % 100 < 10;
            const double start = ProcessorTime();
            for (int mark = 0; mark < count && isThere; ++mark) Report(mark, areMoving ? i : 0);
            world.RunFrame(1 / 60.0f);
            if (!hasChanged) (isThere ? with : without).push_back(ProcessorTime() - start);
            // Done after the time is taken, in the last frame of a turn with marks. The last turn
            // of all has none, so nothing is left behind for the next measurement.
            for (int mark = 0; mark < count && isThere && i % 100 == 99; ++mark) map.RemoveMapMark(FirstId + mark);
        }
        world.GetTime().SetScale(1);
        return Middle(with) - Middle(without);
    }
    void Open() {
        // Real time here, not processor time, as this is how long a player would wait.
        const auto start = Clock::now();
        canvases.OpenGlobalView(GlobalView::Menu);
        world.RunFrame(1 / 60.0f);
        std::printf("the map opens in %.2f ms and %s\n",
                    std::chrono::duration<double, std::milli>(Clock::now() - start).count(),
                    FindShown(world, "Map/Picture") ? "shows in the next frame" : "DOESN'T SHOW");
        Run(1);
    }

private:
    static constexpr int FirstId = 1'000'000;

    template <class T>
    T& Menu() {
        return GlobalContext::Instance(world).GetBean<T>();
    }
    void Report(int mark, int step) {
        // Rows of 20, 40 m apart: mark 45 stands at x -200, z -300. The step shifts it by up to
        // 9.9 m before it jumps back.
        const Vec3 place(static_cast<float>(mark % 20) * 40 - 400 + static_cast<float>(step % 100) * 0.1f, 0,
                         static_cast<float>(mark / 20) * 50 - 400);
        map.SetMapIcon(FirstId + mark, MapIconType::QuestSpawnedEnemyNPC, place, {}, MapIconTemplateType::Common);
    }

    // Stands before app, which gets its path, and so outlives it.
    TestFolder saves;
    App app{{.headless = true, .seed = 1, .saves = saves.path}};
    World& world = app.GetWorld();
    ICanvasManager& canvases = Start<ICanvasManager>();
    IMapManager& map = Start<IMapManager>();

    template <class T>
    T& Start() {
        // Only the first call loads the scene. The second finds it there.
        if (world.GetScenes().All().empty()) {  // members come before the constructor's body
            world.GetScenes().Load("Menu", LoadMode::Single);
            Run(1);
        }
        return Menu<T>();
    }
};

}  // namespace

int main() {
    City city;
    // Has to come before Open, which puts the large map on the screen.
    std::printf("300 marks take %.0f us a frame on the small map\n", city.CostOfMarks(300, true));
    city.Open();
    std::printf("300 marks take %.0f us a frame on the large map, %.0f us while none of them moves\n",
                city.CostOfMarks(300, true), city.CostOfMarks(300, false));
}
