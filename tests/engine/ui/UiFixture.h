#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

/// A world with widgets and no window, and templates written within the tests.
struct UiFixture {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("zan-ui-" + std::to_string(getpid()));
    engine::Files files{GAME_DATA};
    engine::World world{Mounted(files)};
    engine::Input& input = world.AddSystem<engine::Input>(world.GetTime());
    engine::Widgets& widgets = world.AddSystem<engine::Widgets>(world.GetTime(), input, files);
    engine::Object& canvas = world.GetScenes().Permanent().Create("Canvas");

    UiFixture() { canvas.Add<engine::Canvas>(); }
    ~UiFixture() { std::filesystem::remove_all(folder); }

    engine::Object& Make(const std::string& json5, engine::Object* parent = nullptr) {
        const std::string name = "Made" + std::to_string(++made);
        std::ofstream(folder / "templates" / (name + ".json5")) << json5;
        engine::Object& copy = world.GetTemplates().Get(name).Copy(parent ? *parent : canvas);
        copy.SetName(name);
        return copy;
    }
    static engine::RectTransform& RectOf(engine::Object& object, const char* path = nullptr) {
        return *engine::FindComponent<engine::RectTransform>(path ? *object.Find(path) : object);
    }
    /// On the screen, in pixels: "x y width height" from the lower left corner.
    static std::string Pixels(engine::RectTransform& rect) {
        const auto corners = rect.WorldCorners();
        const engine::Vec3 size = corners[2] - corners[0];
        const auto text = [](float x) { return std::to_string(engine::RoundToInt(x)); };
        return text(corners[0].x) + " " + text(corners[0].y) + " " + text(size.x) + " " + text(size.y);
    }

private:
    const engine::Files& Mounted(engine::Files& data) const {
        std::filesystem::create_directories(folder / "templates");
        data.Mount(TEST_DATA);
        data.Mount(folder.string());
        return data;
    }

    int made = 0;
};
