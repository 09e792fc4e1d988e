// Paints a screen, to be looked at, after a click on each of the widgets that are named:
// bench_ScreenPicture TEMPLATE WIDTH HEIGHT PICTURE.png [BACKDROP.png [WIDGET ...]]

#include <epoxy/gl.h>
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <cstdio>
#include <cstdlib>
#include <vector>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/paint/PaintDevice.h"
#include "engine/paint/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScreenProbe.h"
#include "engine/ui/WidgetPainter.h"
#include "engine/ui/Widgets.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

void DrawBackdrop(PaintDevice& device, const char* file, int width, int height) {
    int fileWidth = 0, fileHeight = 0, channels = 0;
    unsigned char* const pixels = stbi_load(file, &fileWidth, &fileHeight, &channels, 4);
    if (!pixels) return;
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, fileWidth, fileHeight, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    stbi_image_free(pixels);
    DrawList list;
    StampSet stamps;
    Painter(list, stamps, 1).Rectangle({0, 0, width * 1.0f, height * 1.0f}, Fill::Texture(texture));
    device.Draw(list, width, height);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 5)
        return std::fprintf(stderr,
                            "bench_ScreenPicture TEMPLATE WIDTH HEIGHT PICTURE.png [BACKDROP.png [WIDGET ...]]\n"),
               2;
    WindowSettings settings;
    settings.width = std::atoi(arguments[2]);
    settings.height = std::atoi(arguments[3]);
    Window window("screen", settings, Window::Display::None);

    Files files("data");
    files.Mount("bench/data");
    World world(files);
    Input& input = world.AddSystem<Input>(world.GetTime());
    Widgets& widgets = world.AddSystem<Widgets>(world.GetTime(), input, files);
    widgets.SetScreenSize({settings.width * 1.0f, settings.height * 1.0f});
    Object& canvas = world.GetScenes().Permanent().Create("Canvas");
    canvas.Add<Canvas>();
    world.GetTemplates().Get(arguments[1]).Copy(canvas);
    const auto run = [&] {
        for (int i = 0; i < 60; ++i) world.RunFrame(1 / 60.0f);
    };
    run();
    for (int i = 6; i < count; ++i) {
        ScreenProbe(world).Click(arguments[i]);
        run();
    }

    WidgetPainter painter(widgets);
    PaintDevice device(painter.Stamps().Pixels());
    if (count > 5) DrawBackdrop(device, arguments[5], settings.width, settings.height);
    device.Draw(painter.Paint(), settings.width, settings.height);
    std::vector<unsigned char> pixels(static_cast<size_t>(settings.width) * settings.height * 4);
    glReadPixels(0, 0, settings.width, settings.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    stbi_flip_vertically_on_write(1);
    stbi_write_png(arguments[4], settings.width, settings.height, 4, pixels.data(), settings.width * 4);
    return 0;
}
