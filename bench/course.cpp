// Drives vehicles round a course and films it: bench/run course OUT.png [KEY ...]
#include "tests/vehicles/Course.h"

#include <cstdio>

#include "StreetSet.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/window/Window.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/effects/TireEffectsController.h"

using namespace Vontra;

namespace {

constexpr int width = 250, height = 190, pictures = 10;  // px

class Film {
public:
    Film(const std::string& key, Window& window)
        : window(window),
          drive(key, {}, 0, &window),
          set(drive.test.world.GetAssets(), drive.graphics.GetModels(), &drive.graphics.GetStage()) {
        ModelBuilder floor("floor");
        const auto grey = floor.AddPaint('P', Color::Hex(0xa8a39f)), dark = floor.AddPaint('K', Color::Hex(0x8d8986));
        floor.Box(grey, {900, 1, 900}, {0, -1, 0}, 0);
        for (int i = -40; i <= 40; ++i) {
            floor.Plate(dark, {0.12f, 800}, {static_cast<float>(i) * 10, 0.01f, 0});
            floor.Plate(dark, {800, 0.12f}, {0, 0.01f, static_cast<float>(i) * 10});
        }
        set.Add(floor.Finish());
        AddSkidMarks();
        for (Object* each : drive.test.scene.Roots()) {
            const auto* const box = FindComponent<BoxCollider>(*each);
            if (!box || each->Name() != "Box") continue;
            ModelBuilder solid("solid");
            solid.Box(solid.AddPaint('P', Color::Hex(0xe0a030)), box->Size(), {0, -box->Size().y / 2, 0}, 0.03f);
            set.Add(solid.Finish()).SetPlace(each->Pose().ToWorld());
        }
    }

    std::vector<Picture> Shoot() {
        std::vector<Picture> all;
        const int every = 170;
        while (course.Step()) {
            if (course.steps % every == every / 2 && all.size() < pictures) all.push_back(Take());
        }
        while (all.size() < pictures) all.push_back(Take());
        return all;
    }

    Window& window;
    TestDrive drive;
    Course course{drive};
    StreetSet set;

private:
    void AddSkidMarks() {
        TestContext& test = drive.test;
        test.Start<IVFXManager>("{effects: ['Effect/TireSmokeEffect']}");
        ReadSettings(test.scene.Create("Tires").Add<TireEffectsController>(), "{tireMarkMaterial: 'TireMark'}");
        auto& effects = test.Start<IVehicleEffectManager>("{tireEffectsControllerPlayer: 'Tires'}");
        effects.AddEffectCreator(drive.presenter, EffectPriority::Player);
    }
    Picture Take() {
        const Vec3 at = drive.Position();
        const float size = drive.info->vehicleDimensions.z;
        set.Light("Noon", 200);
        set.Look(at + Vec3(-0.8f, 0.55f, -1).Normalized() * (size * 1.6f + 3), at + Vec3(0, 0.7f, 0), 42);
        window.SetWatched(true);
        drive.test.world.RunFrame(0);
        const Picture picture = window.TakePicture();
        window.SetWatched(false);
        return picture;
    }
};

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> keys(arguments + std::min(2, count), arguments + count);
    Window window("course", {.width = width, .height = height}, Window::Display::None);
    Picture sheet;
    sheet.width = width * pictures;
    for (const std::string& key : keys) {
        Film film(key, window);
        const std::vector<Picture> row = film.Shoot();
        std::printf("%-32s %s after %.1f s, least upright %.2f, %d crashes\n", key.c_str(),
                    film.course.IsDone() ? "stands at the end" : "LOST",
                    static_cast<float>(film.course.steps) * Time::Step, film.course.leastUpright,
                    film.drive.dialer.crashes);
        for (int y = 0; y < height; ++y) {
            for (const Picture& each : row)
                sheet.pixels.insert(sheet.pixels.end(), each.At(0, y), each.At(0, y) + width * 4);
        }
        sheet.height += height;
    }
    sheet.WritePng(arguments[1]);
}
