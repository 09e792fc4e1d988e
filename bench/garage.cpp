// Photographs vehicles from all sides, with a driver, at last while they brake: bench/run garage OUT.png [MODEL or
// TEMPLATE ...]
#include <optional>

#include "StreetSet.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/window/Window.h"
#include "vehicles/car/CarModelHelper.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

using namespace Vontra;

namespace {

constexpr int Width = 520, Height = 330, Columns = 3;  // px
constexpr float RestingSprings = 0.59f;                // as most vehicles stand
constexpr unsigned Colors[] = {0xd24a3a, 0x2f5f8f, 0xe9e4d6, 0xe0a030, 0x5d8f83, 0x3a3f47};

struct Side {
    Vec3 direction;       ///< from the vehicle to the camera, in its own axes
    float distance;       ///< times its length
    bool isOpen = false;  ///< doors, and the wheels turned
    bool brakes = false;
    const char* sky = "Noon";
};
constexpr Side Views[] = {{{-0.75f, 0.42f, 1}, 1.2f},
                          {{1, 0.12f, 0.05f}, 1.15f},
                          {{0.8f, 0.45f, -1}, 1.2f},
                          {{-0.25f, 1, 0.5f}, 1.2f},
                          {{-1, 0.45f, 0.25f}, 0.95f, true},
                          {{0, 0.15f, 1}, 1.15f, true},
                          {{0, 0.15f, -1}, 0.95f, false, true},
                          {{0.8f, 0.3f, -1}, 0.95f, false, true},
                          {{0.3f, 0.2f, -1}, 0.95f, false, true, "Night"}};

class Garage {
public:
    Garage(const std::string& name, Window& window, unsigned color) : window(window) {
        graphics = &world.AddSystem<Graphics>(files, world.GetTime(), &window);
        world.AddSystem<Physics>();
        set.emplace(world.GetAssets(), graphics->GetModels(), &graphics->GetStage());
        ModelBuilder floor("floor");
        floor.Box(floor.AddPaint('P', Color::Hex(0xb3aeaa)), {200, 1, 200}, {0, -1, 0}, 0);
        set->Add(floor.Finish());

        Object& vehicle = world.GetTemplates().Get(TemplateOf(name)).Copy(world.GetScenes().Permanent(), {});
        helper = FindComponent<VehicleModelHelper>(vehicle);
        if (!helper) return;  // a wreck
        if (color) helper->ApplyColorToModel({Color::Hex(color), Color::Hex(0xf2eee4)});
        for (const VehicleSit& seat : helper->Seats) {
            const char* const who = seat.sitPositionEnum == SitPosition::Driver ? "player" : "woman";
            set->Person(who, seat.sitPosition->Pose().Position(), 0, helper->IsOpen ? "Ride" : "Drive", 0.2f);
        }
        car = FindComponent<CarVehicleParent>(vehicle);
        if (car) car->SetupVehicle(nullptr);
        Steer(0);
    }

    Picture Shoot(const Side& view) {
        if (helper) {
            for (VehicleSit& seat : helper->Seats) {
                if (view.isOpen)
                    seat.Open(false);
                else
                    seat.Close(false);
                seat.AnimationProcess(Time::Step);
            }
            Steer(view.isOpen ? 1 : 0);
        }
        if (auto* const wheeled = dynamic_cast<CarModelHelper*>(helper)) wheeled->BackLights.SetActivePart(view.brakes);
        Bounds box = helper ? helper->Dimensions : Bounds{{0, 0.7f, 0}, {1, 0.7f, 2.4f}};
        if (helper && helper->IsOpen) box = {box.center + Vec3(0, 0.3f, 0), box.half + Vec3(0, 0.3f, 0.1f)};  // riders
        const float size = Max(box.half.z, Max(box.half.x, box.half.y * 1.7f)) * 2;
        set->Light(view.sky, 200);
        set->Look(box.center + view.direction.Normalized() * (size * view.distance + 0.6f), box.center, 40);
        window.SetWatched(true);
        for (int i = 0; i < 2; ++i) world.RunFrame(Time::Step);
        return window.TakePicture();
    }

private:
    std::string TemplateOf(const std::string& name) {
        if (name.starts_with("Vehicle/")) return name;
        const Model& model = graphics->GetModels().Get(name);
        const char* const kind = model.FindJoint("Rotor") >= 0       ? "Helicopter"
                                 : model.FindJoint("Propeller") >= 0 ? "Plane"
                                                                     : "Car";
        return std::string("Vehicle/") + kind + ":" + name;
    }
    void Steer(float steering) {
        for (int i = 0; car && i < 200; ++i) car->UpdateProcessFake(0, steering, RestingSprings, Time::Step);
    }

    Files files{"data"};
    World world{files};
    Window& window;
    Graphics* graphics = nullptr;
    std::optional<StreetSet> set;
    VehicleModelHelper* helper = nullptr;
    CarVehicleParent* car = nullptr;
};

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> names(arguments + std::min(2, count), arguments + count);
    Window window("garage", {.width = Width, .height = Height}, Window::Display::None);
    Picture sheet;
    sheet.width = Width * Columns;
    int row = 0;
    for (const std::string& name : names) {
        Garage garage(name, window, Colors[row % std::size(Colors)]);
        std::vector<Picture> pictures;
        for (const Side& view : Views) pictures.push_back(garage.Shoot(view));
        for (size_t first = 0; first < pictures.size(); first += Columns) {
            for (int y = 0; y < Height; ++y) {
                for (size_t i = first; i < first + Columns; ++i) {
                    const uint8_t* const line = pictures[i].At(0, y);
                    sheet.pixels.insert(sheet.pixels.end(), line, line + Width * 4);
                }
            }
            sheet.height += Height;
        }
        ++row;
    }
    sheet.WritePng(arguments[1]);
}
