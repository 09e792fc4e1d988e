#include "engine/app/WorldCommands.h"

#include <cstdio>
#include <map>

#include "engine/data/Value.h"
#include "engine/objects/Component.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/ui/testing/ScreenProbe.h"

namespace engine {

namespace {

/// Waits of one line: a script has one line at work, so one start is enough.
class Waiting {
public:
    explicit Waiting(World& world) : world(world) {}

    CommandState operator()(ScriptWords words) {
        if (words.TakeIf("for")) {
            const std::string path = words.Text();
            if (!words.Any()) return Once(FindShown(world, path));
            const ScreenProbe screen(world);
            return Once(screen.IsShown(path) && screen.Text(path) == words.Text());
        }
        if (words.TakeIf("gone")) return Once(!FindShown(world, words.Text()));
        const float length = words.Number();
        if (end < 0) {
            inFrames = words.TakeIf("frames");
            end = Now() + length;
        }
        return Once(Now() + 1e-6 >= end);
    }

private:
    double Now() const { return inFrames ? world.GetTime().Frame() : world.GetTime().UnscaledNow(); }
    CommandState Once(bool done) {
        if (!done) return CommandState::Waiting;
        end = -1;
        return CommandState::Done;
    }

    World& world;
    bool inFrames = false;
    double end = -1;
};

std::string Describe(const Object& object) {
    std::string text = object.Path() + (object.IsActiveInHierarchy() ? "" : " (inactive)");
    const auto add = [&](const char* name, Vec3 vector) {
        Value value;
        TypeIo<Vec3>::Write(vector, value);
        text += std::string(" ") + name + " " + value.Write();
    };
    add("position", object.Pose().Position());
    add("rotation", object.Pose().Rotation().EulerAngles());
    for (const Component* component : object.Components()) {
        if (!component) continue;
        Value value;
        WriteRecord(dynamic_cast<const void*>(component), component->GetClass().GetDescription(), value);
        text += "\n  " + std::string(component->GetClass().Name()) + " " + value.Write();
    }
    return text;
}

void CountByName(const Object& object, std::map<std::string, int>& counts) {
    ++counts[object.Name()];
    for (const Object* child : object.Children()) CountByName(*child, counts);
}

void PrintObjects(const World& world) {
    constexpr int Many = 20;
    std::map<std::string, int> counts;
    for (const Object* root : AllRoots(world)) CountByName(*root, counts);
    int all = 0;
    for (const auto& [name, count] : counts) all += count;
    std::printf("%d objects\n", all);
    for (const auto& [name, count] : counts) {
        if (count >= Many) std::printf("  %d %s\n", count, name.c_str());
    }
}

}  // namespace

void AddWorldCommands(ScriptPlayer& player, World& world, float& frameLength) {
    player.Add("frames", [&frameLength](ScriptWords words) {
        const float rate = words.Number();
        if (rate < 1 || rate > 1000) throw ScriptError("expected 1 to 1000 frames a second");
        frameLength = 1 / rate;
        return CommandState::Done;
    });
    player.Add("wait", Waiting(world));
    player.Add("expect", [&world](ScriptWords words) {
        const bool gone = words.TakeIf("gone");
        const std::string path = words.Text();
        if (!FindShown(world, path) != gone) throw ScriptError(gone ? "it is still there" : "it isn't there");
        return CommandState::Done;
    });
    player.Add("print", [&world](ScriptWords words) {
        if (words.TakeIf("hash")) {
            std::printf("%.2f s: %016lx\n", world.GetTime().UnscaledNow(), static_cast<unsigned long>(world.Hash()));
            return CommandState::Done;
        }
        if (words.TakeIf("objects")) {
            PrintObjects(world);
            return CommandState::Done;
        }
        const Object* object = FindShown(world, words.Text());
        if (!object) throw ScriptError("it isn't there");
        std::printf("%s\n", Describe(*object).c_str());
        return CommandState::Done;
    });
}

}  // namespace engine
