#include "engine/app/PictureCommands.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <utility>

#include "engine/app/Onlooker.h"
#include "engine/base/Picture.h"
#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/render/camera/Camera.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/window/Photographer.h"

namespace engine {

namespace {

void Write(const Picture& picture, const std::string& folder, const std::string& name) {
    std::filesystem::create_directories(folder);
    picture.WritePng(folder + "/" + name + ".png");
}

/// Small pictures side by side, the next row below.
class Sheet {
public:
    void Add(const Picture& picture) {
        const Picture small = picture.Smaller(std::max(1, picture.width / 480));
        const int width = small.width + Gap, height = small.height + Gap;
        if (all.IsEmpty()) {
            all.width = std::min(total, Columns) * width;
            all.height = (total + Columns - 1) / Columns * height;
            all.pixels.resize(static_cast<size_t>(all.width) * all.height * 4, 255);
        }
        for (int y = 0; y < small.height; ++y) {
            uint8_t* const row = &all.pixels[(static_cast<size_t>(count / Columns * height + y) * all.width) * 4];
            std::copy_n(small.At(0, y), small.width * 4, row + count % Columns * width * 4);
        }
        ++count;
    }

    static constexpr int Columns = 4, Gap = 4;  // px
    int total = 12, count = 0;
    Picture all;
};

class Film {
public:
    Film(World& world, std::string folder) : world(world), folder(std::move(folder)) {}

    CommandState operator()(ScriptWords words) {
        const std::string name = words.Text();
        const float seconds = words.Number();
        const double now = world.GetTime().UnscaledNow();
        if (begin < 0) {
            begin = now;
            sheet = {};
            if (words.Any()) sheet.total = std::max(1, RoundToInt(words.Number()));
            asked = 0;
        }
        const double due = begin + seconds * asked / std::max(1, sheet.total - 1);
        if (asked < sheet.total && now + 1e-6 >= due) {
            ++asked;
            world.Get<Photographer>().TakePicture([this](const Picture& taken) { sheet.Add(taken); });
        }
        if (sheet.count < sheet.total) return CommandState::Waiting;
        Write(sheet.all, folder, name);
        begin = -1;
        return CommandState::Done;
    }

private:
    World& world;
    const std::string folder;
    Sheet sheet;
    int asked = 0;      // pictures
    double begin = -1;  // s
};

/// Takes pictures while the script goes on.
class Diary final : public System {
public:
    Diary(World& world, std::string folder) : world(world), folder(std::move(folder)) {}

    void Keep(float seconds, const std::string& name) {
        interval = seconds;
        title = name;
        next = world.GetTime().UnscaledNow();
    }
    void Frame() override {
        const double now = world.GetTime().UnscaledNow();
        if (title.empty() || now < next) return;
        next += interval;
        char time[16];
        std::snprintf(time, sizeof time, "-%03d-%02d", static_cast<int>(now) / 60, static_cast<int>(now) % 60);
        world.Get<Photographer>().TakePicture(
            [this, name = title + time](const Picture& taken) { Write(taken, folder, name); });
    }

private:
    World& world;
    const std::string folder;
    std::string title;
    float interval = 0;  // s
    double next = 0;     // s
};

class Watching {
public:
    explicit Watching(World& world) : world(world) {}

    CommandState operator()(ScriptWords words) {
        if (onlooker) onlooker->Owner().Destroy();
        onlooker = {};
        if (!words.Any()) return CommandState::Done;
        const Object* const object = FindShown(world, words.Text());
        Camera* const camera = Camera::Main(world);
        if (!object || !camera) throw ScriptError("it isn't there");
        const Vec3 from = words.Place();
        onlooker = &camera->Owner().GetScene().Create("Onlooker").Add<Onlooker>();
        onlooker->Watch(*object, from, *camera);
        return CommandState::Done;
    }

private:
    World& world;
    Ref<Onlooker> onlooker;
};

}  // namespace

void AddPictureCommands(ScriptPlayer& player, World& world, const std::string& folder) {
    Diary& diary = world.AddSystem<Diary>(world, folder);
    player.Add("picture", [&world, &diary, folder, asked = false, picture = Picture()](ScriptWords words) mutable {
        if (words.TakeIf("every")) {
            const float seconds = words.Number();
            diary.Keep(seconds, words.Text());
            return CommandState::Done;
        }
        const std::string name = words.Text();
        if (!std::exchange(asked, true)) {
            world.Get<Photographer>().TakePicture([&picture](const Picture& taken) { picture = taken; });
            return CommandState::Waiting;
        }
        Write(std::exchange(picture, {}), folder, name);
        asked = false;
        return CommandState::Done;
    });
    player.Add("film", Film(world, folder));
    player.Add("watch", Watching(world));
}

bool TakesPictures(const ScriptPlayer& player) { return player.Uses("picture") || player.Uses("film"); }

}  // namespace engine
