// Photographs what the driver of each car looks at in road traffic, from above and from the side, and names those whose
// boxes begin inside the car or reach into the road: bench/run sensors OUT.png [PART OF A KEY]
#include <cstdio>
#include <optional>
#include <set>

#include "StreetSet.h"
#include "devtools/sensors/CarInfoViewers.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/window/Window.h"
#include "services/content/ContentLists.h"
#include "traffic/cars/CarFeelers.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

using namespace Vontra;

namespace {

constexpr int Width = 440, Height = 150, Columns = 4;  // px, pictures in a row

class Stand {
public:
    explicit Stand(Window& window) : window(window) {
        auto& graphics = world.AddSystem<Graphics>(files, world.GetTime(), &window);
        world.AddSystem<Physics>();
        graphics.GetOutlines().Show(true);
        set.emplace(world.GetAssets(), graphics.GetModels(), &graphics.GetStage());
        ModelBuilder floor("floor");
        floor.Box(floor.AddPaint('P', Color::Hex(0xb3aeaa)), {200, 1, 200}, {0, -1, 0}, 0);
        set->Add(floor.Finish());
        set->Light("Noon", 200);
        window.SetWatched(true);
    }
    Records ReadCatalogue() { return ReadContent(files, world.GetTemplates()); }

    /// Its model, or null.
    const VehicleModelHelper* Show(const CarInfo& info) {
        if (car) car->Destroy();
        if (viewer) viewer->Destroy();
        Scene& scene = world.GetScenes().Permanent();
        car = &info.model.Copy(scene, {});
        viewer = &scene.Create("Viewer");
        viewer->Add<Zan::Common::GameUtils::CarUtils::TrafficCarInfoViewer>().SetCar(info, *car);
        return FindComponent<VehicleModelHelper>(*car);
    }
    Picture Shoot(Vec3 from) {
        constexpr Vec3 middle(0, 0.8f, 2.5f);
        set->Look(middle + from, middle, 20);
        for (int i = 0; i < 2; ++i) world.RunFrame(Time::Step);
        return window.TakePicture();
    }

private:
    const Files files{"data"};
    World world{files};
    Window& window;
    std::optional<StreetSet> set;
    Ref<Object> car, viewer;
};

/// What is wrong with its boxes, seen from the car as it is built.
void Judge(const CarInfo& info, const VehicleModelHelper* model) {
    const Vec3 size = info.vehicleDimensions;
    if (size.x <= 0 || size.z <= 0) std::printf("%-36s has no dimensions\n", info.GetName().c_str());
    if (!model) return;
    constexpr float Tolerance = 0.15f;  // m
    const auto feelers = Zan::Mission::TrafficManager::FeelersOf(info);
    const float bumper = model->Dimensions.center.z + model->Dimensions.half.z;
    const float inside = bumper - (feelers[0].offset.z - feelers[0].half.z);
    const float below = feelers[0].half.y - feelers[0].offset.y;
    if (inside > Tolerance)
        std::printf("%-36s looks ahead from %.2f m inside the car\n", info.GetName().c_str(), inside);
    if (below > 0) std::printf("%-36s looks into the road, %.2f m deep\n", info.GetName().c_str(), below);
}

void AddRow(Picture& sheet, const std::vector<Picture>& row) {
    const std::vector<uint8_t> none(Width * 4, 255);
    for (int y = 0; y < Height; ++y) {
        for (size_t i = 0; i < Columns; ++i) {
            const uint8_t* const line = i < row.size() ? row[i].At(0, y) : none.data();
            sheet.pixels.insert(sheet.pixels.end(), line, line + Width * 4);
        }
    }
    sheet.height += Height;
}

}  // namespace

int main(int count, char** arguments) {
    Window window("sensors", {.width = Width, .height = Height}, Window::Display::None);
    Stand stand(window);
    const Records records = stand.ReadCatalogue();
    Picture sheet;
    sheet.width = Width * Columns;
    std::vector<Picture> row;
    std::set<const TemplateData*> seen;  // some are the same car in other hands
    for (const auto& record : records) {
        const auto* const info = dynamic_cast<const CarInfo*>(record.get());
        if (!info || !info->model || (count > 2 && info->GetName().find(arguments[2]) == std::string::npos)) continue;
        if (!seen.insert(info->model.Data()).second) continue;
        Judge(*info, stand.Show(*info));
        row.push_back(stand.Shoot({0.01f, 22, 0}));
        row.push_back(stand.Shoot({22, 1, 0}));
        std::printf("%zu: %s\n", seen.size(), info->GetName().c_str());
        if (row.size() < Columns) continue;
        AddRow(sheet, row);
        row.clear();
    }
    if (!row.empty()) AddRow(sheet, row);
    if (count > 1) sheet.WritePng(arguments[1]);
}
