// Photographs what one holds in his hand: bench/run armory OUT.png COLUMNS CELL_CM MODEL ...
// "pistol1:Skin/Tiger" wears that texture.
#include <cmath>
#include <cstdlib>
#include <span>
#include <string>

#include "StreetSet.h"
#include "engine/math/Scalar.h"
#include "engine/render/Renderer.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/render/textures/TextureFile.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr float FieldOfView = 12;  // degrees: little perspective
constexpr float Above = 5;         // m, the ground

/// They hang on a wall, the muzzle to the right, and the camera stands a little higher.
void Hang(StreetSet& set, const Files& files, std::span<char*> names, int columns, float cell) {
    // Rounded up: 7 names in 3 columns make (7 + 2) / 3 = 3 rows. There must be at least one
    // column.
    const int rows = (static_cast<int>(names.size()) + columns - 1) / columns;
    // A cell is 0.55 times as high as it is wide.
    const float width = cell * static_cast<float>(columns), height = cell * 0.55f * static_cast<float>(rows);
    ModelBuilder wall("wall");
    wall.Box(wall.AddPaint('P', Color::Hex(0xcfc9bf)), {200, 200, 1}, {0, -100, 1}, 0);
    set.Add(wall.Finish());
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
        // Each is placed at 0.28 of its cell and not in the middle, and the whole sheet is
        // centered on x = 0. With 3 columns of 0.4 m the first is at 0.112 - 0.6 = -0.488.
        const float x = (static_cast<float>(i % columns) + 0.28f) * cell - width / 2;
        const float y = height / 2 - (static_cast<float>(i / columns) + 0.5f) * cell * 0.55f;
        const std::string name = names[i];
        const size_t colon = name.find(':');
        // Without a colon, substr takes the whole name.
        ModelInstance& weapon = set.Add(name.substr(0, colon), {x, y + Above, 0}, 75);
        if (colon == std::string::npos) continue;
        weapon.SetPaint('P', Color(1, 1, 1));
        weapon.SetPattern(ReadTexture(files, name.substr(colon + 1)));
    }
    set.Light("Noon", 200);
    // Far enough for both width and height: 1.78 is the picture's 16:9, 0.0174533 turns degrees
    // into radians. 1.2 m by 0.66 m gives 0.674 / 2 / tan(6°), about 3.2 m.
    const float distance = Max(width / 1.78f, height) / 2 / std::tan(FieldOfView / 2 * 0.0174533f);
    set.Look({0, Above + distance * 0.3f, -distance}, {0, Above, 0}, FieldOfView);
}

}  // namespace

int main(int count, char** arguments) {
    // The picture, the columns, the cell and at least one model.
    if (count < 5) return 1;
    const Files files("data");
    Assets assets(files);
    Models models(files);
    Window window("armory", {.width = 1920, .height = 1080}, Window::Display::None);
    Renderer renderer;
    StreetSet set(assets, models);
    // The names start at the fourth argument, and the cell comes in cm but is used in m.
    Hang(set, files, std::span(arguments + 4, arguments + count), std::atoi(arguments[2]),
         static_cast<float>(std::atof(arguments[3])) / 100);
    renderer.Draw(set.stage, window);
    window.TakePicture().WritePng(arguments[1]);
}
