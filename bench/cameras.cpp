// How steady the cameras are, how far their way at 30 frames a second is from that at 60, and whether something hides
// the player from them: bench/run cameras [FILM.png] [CASE ...] With a file it films them too, a row for each case.
// "places" and "step" are cases, too.
#include <cstdio>
#include <fstream>

#include "ProcessorTime.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "engine/window/Photographer.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/combat/CameraCases.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

// Pictures is how many a case gets in its row of the film; the sizes are of one picture.
constexpr int Pictures = 8, Width = 320, Height = 180;  // px

class Studio {
public:
    // Opens the menu, starts the game and shows the scene before the camera run is made, which is
    // why that is optional: it needs a world that is already going.
    Studio() : app(OptionsFor(folder.path)) {
        app.GetWorld().GetScenes().Load("Menu", LoadMode::Single);
        Run(1);
        GlobalContext::Instance(app.GetWorld()).GetBean<IGameModeManager>().RunGameMode("GlobalGame");
        GlobalContext::Instance(app.GetWorld()).GetBean<ICanvasManager>().OpenSceneView();
        Run(2);
        run.emplace(app.GetWorld());
    }

    // Plays the case at three rates and prints each. Only the paths at 30 and 60 are compared; 144
    // is there for its own numbers.
    void Measure(const CameraCase& each) {
        std::vector<Vec3> slow, fast;
        for (const float rate : {30.0f, 60.0f, 144.0f}) {
            run->Play(each, rate);
            std::printf("%-36s %3.0f fps  jolt %5.1f cm (frame %3d) %5.2f degrees  hidden %.2f s\n", each.name, rate,
                        run->largestJolt * 100, run->joltFrame, run->largestTurnJolt, run->longestHidden);
            if (rate == 30) slow = run->path;
            if (rate == 60) fast = run->path;
        }
        float apart = 0;
        // Compares the same moments: frame i at 30 ends at (i + 1) / 30 s, which is frame 2i + 1
        // at 60. So 4 goes with 9, both at 1/6 s. The first four are left out.
        for (size_t i = 4; i < slow.size() && 2 * i + 1 < fast.size(); ++i)
            apart = std::max(apart, Distance(slow[i], fast[2 * i + 1]));
        std::printf("%-36s at 30 and 60 fps %.1f cm apart\n", each.name, apart * 100);
    }

    std::vector<Picture> Shoot(const CameraCase& each) {
        std::vector<Picture> all;
        int asked = 0;
        run->Play(each, 60, [&](float time) {
            // Takes each picture in the middle of its eighth: a case of 8 s gives 0.5, 1.5 and so
            // on to 7.5. The ninth would be due at 8.5, after the end.
            if (time < each.seconds * (static_cast<float>(asked) + 0.5f) / Pictures) return;
            ++asked;
            // The picture comes through a callback that writes into the local list, so it has to
            // arrive before this method returns.
            app.GetWorld().Get<Photographer>().TakePicture([&](const Picture& taken) { all.push_back(taken); });
        });
        return all;
    }

    /// Around ten places all over the city; the player goes there first, so that it is there.
    void MeasureRandomPlaces() {
        constexpr int Places = 1000;
        constexpr float Around = 110, Above = 40;  // m
        auto& player = SceneContext::Instance(app.GetWorld()).GetBean<IPlayerManager>();
        int hidden = 0;
        for (const Vec2 middle : {Vec2(-18, 0), Vec2(115, 80), Vec2(115, -130), Vec2(-140, -130), Vec2(-330, 280),
                                  Vec2(60, 330), Vec2(330, 250), Vec2(330, -60), Vec2(0, -340), Vec2(-330, -60)}) {
            const Vec3 place(middle.x, 0, middle.y);
            player.TeleportPlayer(place + Vec3(0, Above, 0), {}, true);
            Run(8);
            run->Start(CameraCases::All()[0]);
            // The box reaches 110 m to each side of the middle, and from 2 m below the ground to
            // 40 m above it.
            const int there =
                run->HiddenAtRandomPlaces(Places, place - Vec3(Around, 2, Around), place + Vec3(Around, Above, Around));
            std::printf("%d random places around %4.0f %4.0f: %d frames hidden\n", Places, middle.x, middle.y, there);
            hidden += there;
        }
        std::printf("in the whole city: %d frames hidden\n", hidden);
    }

    /// On the pavement beside a wall, where all tests are made.
    void MeasureStep() {
        // Chosen by its position, so a change in the order of the cases changes what is measured
        // here.
        run->Start(CameraCases::All()[5]);
        ICameraBehaviour& mode = *run->camera.GetCurrentMode();
        const double start = ProcessorTime();
        constexpr int Steps = 20000;
        // Target, turn and time are the same in each step, and the world stands still, so only the
        // camera's own work is timed.
        for (int i = 0; i < Steps; ++i) mode.ProceedCameraPosture(run->target, {}, {{0.01f, 0}, {}}, 1 / 60.0f);
        std::printf("a step with its tests: %.1f us\n", (ProcessorTime() - start) / Steps);
    }

private:
    static Options OptionsFor(const std::string& folder) {
        // The temporary stream closes at the end of this line, so the script is complete before
        // the app gets its path.
        std::ofstream(folder + "/film.play") << "picture start\n";  // without it nothing is drawn
        return {.headless = true,
                .seed = 1,
                .script = folder + "/film.play",
                .saves = folder,
                .pictures = folder,
                .width = Width,
                .height = Height};
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) app.GetWorld().RunFrame(0.02f);
    }
    // Declared before the app, whose options need its path and the script written there.
    TestFolder folder;
    App app;
    std::optional<CameraRun> run;
};

}  // namespace

int main(int count, char** arguments) {
    // Buffers by line, so results show up one by one even when the output goes to a pipe or a
    // file.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    std::vector<std::string> wanted(arguments + 1, arguments + count);
    std::string film;
    // Taken out of the list, or it would count as the name of a case and nothing else would run.
    if (!wanted.empty() && wanted[0].ends_with(".png")) {
        film = wanted[0];
        wanted.erase(wanted.begin());
    }
    const auto isWanted = [&](const char* name) {
        // Without names everything is wanted, the places and the step, too.
        return wanted.empty() || std::find(wanted.begin(), wanted.end(), name) != wanted.end();
    };
    Studio studio;
    Picture sheet;
    sheet.width = Width * Pictures;
    for (const CameraCase& each : CameraCases::All()) {
        if (!isWanted(each.name)) continue;
        studio.Measure(each);
        if (film.empty()) continue;
        // Plays the case once more, so that taking pictures doesn't disturb the measuring.
        const std::vector<Picture> row = studio.Shoot(each);
        // A sheet is stored line by line, so line y of all the pictures comes before line y + 1 of
        // the first. A pixel has 4 bytes, and each row needs all eight pictures to fill the
        // sheet's 2560 px.
        for (int y = 0; y < Height; ++y) {
            for (const Picture& picture : row)
                sheet.pixels.insert(sheet.pixels.end(), picture.At(0, y), picture.At(0, y) + Width * 4);
        }
        sheet.height += Height;
    }
    if (!film.empty()) sheet.WritePng(film);
    if (isWanted("places")) studio.MeasureRandomPlaces();
    if (isWanted("step")) studio.MeasureStep();
}
