/*
 * Registers script commands that act through ScreenProbe, Input or RandomHands. The player calls a
 * command again while it returns Waiting, and each call gets the words from the start, so whatever
 * must last between calls lives in the mutable captures of the lambda. AddDeed wraps commands that
 * act once and then let a frame pass; "insist", "random" and "read" decide for themselves when
 * they are done. Failures reach the script as ScriptError. The commands hold the world by
 * reference, so it has to outlive them.
 */
#include "engine/ui/testing/WidgetCommands.h"

#include <cstdlib>
#include <optional>
#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/ui/testing/PadForKeys.h"
#include "engine/ui/testing/RandomHands.h"
#include "engine/ui/testing/ScreenProbe.h"

namespace engine {

namespace {

template <class Enum>
Enum ReadName(ScriptWords& words) {
    const std::string name = words.Text();
    // The names come from the enum itself, so a new key or stick can be used in scripts without a
    // change here.
    const EnumNames::Member* const found = NamesOf(Enum()).Find(name);
    if (!found) throw ScriptError("there is no \"" + name + "\" on keyboard, mouse or gamepad");
    return static_cast<Enum>(found->value);
}

Key ReadKey(ScriptWords& words) { return ReadName<Key>(words); }

Vec2 ReadPlace(ScriptWords& words) {
    // Read in a statement of its own, so that the first number is plainly x and the next one y.
    const float x = words.Number();
    return {x, words.Number()};
}

/// Adds a command after which the script goes on in the next frame: only then has the game seen what was done.
template <class Action>
void AddDeed(ScriptPlayer& player, const std::string& name, Action action) {
    player.Add(name, [action, isDone = false](ScriptWords words) mutable {
        // The first call finds false, sets true and acts; the second finds true, sets false and is
        // done. The flag is thus ready for the next use of the same command, which shares this
        // lambda.
        if (std::exchange(isDone, !isDone)) return CommandState::Done;
        try {
            // Runs in the first call only, so the words are read and the events pushed just once.
            action(words);
        } catch (const ScriptError&) {
            // Passed on as it is; the other runtime errors, such as those of ScreenProbe, are
            // turned into script errors below.
            throw;
        } catch (const std::runtime_error& failure) {
            throw ScriptError(failure.what());
        }
        return CommandState::Waiting;
    });
}

void AddPointerCommands(ScriptPlayer& player, World& world) {
    AddDeed(player, "click", [&world](ScriptWords& words) { ScreenProbe(world).Click(words.Text()); });
    AddDeed(player, "press", [&world](ScriptWords& words) { ScreenProbe(world).Press(0, ReadPlace(words)); });
    AddDeed(player, "move", [&world](ScriptWords& words) { ScreenProbe(world).Move(0, ReadPlace(words)); });
    AddDeed(player, "release", [&world](ScriptWords& words) { ScreenProbe(world).Release(0, ReadPlace(words)); });
    AddDeed(player, "wheel", [&world](ScriptWords& words) {
        const float notches = words.Number();
        // The wheel's event carries no place, so the mouse is moved there first. The notches were
        // read before, as they come first in the script.
        world.Get<Input>().Push({.kind = InputEvent::Kind::MouseMove, .position = ReadPlace(words)});
        world.Get<Input>().Push({.kind = InputEvent::Kind::Wheel, .amount = {0, notches}});
    });
    AddDeed(player, "turn", [&world](ScriptWords& words) {
        // Only the amount is set, since a captured mouse turns the view by how far it moves and
        // not by where it is.
        world.Get<Input>().Push({.kind = InputEvent::Kind::MouseMove, .amount = ReadPlace(words)});
    });
}

void AddKeyCommands(ScriptPlayer& player, World& world) {
    // Copied into each command below, because this local is gone by the time they run.
    const auto push = [&world](InputEvent::Kind kind, Key key) { world.Get<Input>().Push({.kind = kind, .key = key}); };
    AddDeed(player, "type", [&world](ScriptWords& words) { ScreenProbe(world).Type(words.Text()); });
    AddDeed(player, "key", [push](ScriptWords& words) {
        const Key key = ReadKey(words);
        push(InputEvent::Kind::KeyDown, key);
        push(InputEvent::Kind::KeyUp, key);
    });
    AddDeed(player, "hold", [push](ScriptWords& words) { push(InputEvent::Kind::KeyDown, ReadKey(words)); });
    AddDeed(player, "let", [push](ScriptWords& words) {
        if (!words.TakeIf("go")) throw ScriptError("keys are let go");
        push(InputEvent::Kind::KeyUp, ReadKey(words));
    });
    player.Add("insist", [&world, push, next = 0.0](ScriptWords words) mutable {
        const Key key = ReadKey(words);
        // Looked up before each press, so nothing is pressed if it's already shown, and the
        // command ends in the first call that finds it.
        if (FindShown(world, words.Text())) return CommandState::Done;
        const double patience = words.Any() ? words.Number() : 3;  // s
        const double now = world.GetTime().UnscaledNow();
        // Calls come more often than presses. With 0.5 and a first press at 10 s, the next one
        // comes in the first call from 10.5 s on.
        if (now < next) return CommandState::Waiting;
        next = now + patience;
        push(InputEvent::Kind::KeyDown, key);
        push(InputEvent::Kind::KeyUp, key);
        return CommandState::Waiting;
    });
}

void AddGamepadCommands(ScriptPlayer& player, World& world) {
    AddDeed(player, "stick", [&world](ScriptWords& words) {
        const auto stick = ReadName<PadStick>(words);
        // Pushed once; there is no event that lets go, so the script has to send 0 0 for that.
        world.Get<Input>().Push({.kind = InputEvent::Kind::Stick, .stick = stick, .amount = ReadPlace(words)});
    });
    AddDeed(player, "gamepad", [&world](ScriptWords&) {
        world.Get<Input>().SetTranslator(
            [&world, pad = PadForKeys(Bindings::Read(world.GetFiles()))](std::vector<InputEvent> events) mutable {
                return pad.Translate(events, world.Get<Input>().IsMouseCaptured(), world.GetTime().UnscaledDelta());
            });
    });
}

void AddRandomHands(ScriptPlayer& player, World& world) {
    player.Add("random", [&world, hands = std::optional<RandomHands>(), end = 0.0](ScriptWords words) mutable {
        // Unscaled, like the times in RandomHands, so the command also ends while the game is
        // paused.
        const double now = world.GetTime().UnscaledNow();
        const float seconds = words.Number();
        // Only the first call makes the hands and reads the seed and the names. Later ones go on
        // with the same random sequence; a new one each time would repeat its start.
        if (!hands) {
            const auto seed = static_cast<uint64_t>(words.Number());
            std::vector<std::string> leftAlone;
            while (words.Any()) leftAlone.push_back(words.Text());
            hands.emplace(world, seed, std::move(leftAlone));
            // Fixed once: begun at 12 s, "random 60 7" ends at 72 s.
            end = now + seconds;
        }
        // Ends early when the device is quitting, so that the script doesn't wait for the rest of
        // the time.
        if (now < end && !world.Get<Device>().IsQuitting()) {
            hands->Frame();
            return CommandState::Waiting;
        }
        // Releases the keys before the hands are dropped, since only they know which are down. The
        // reset lets the next "random" start with its own seed and time.
        hands->LetGo();
        hands.reset();
        return CommandState::Done;
    });
}

void AddReading(ScriptPlayer& player, World& world) {
    player.Add("read", [&world](ScriptWords words) {
        const std::string path = words.Text();
        // The two words are optional and stand before the wanted value, so they have to be taken
        // first.
        const bool isLeast = words.TakeIf("at") && words.TakeIf("least");
        const std::string wanted = words.Text();
        std::string text;
        try {
            text = ScreenProbe(world).Text(path);
        } catch (const std::runtime_error& failure) {
            throw ScriptError(failure.what());
        }
        // With "at least" the numbers at the start of both texts are compared: "650" passes for
        // 500, "80" doesn't, though it would come later as text. atof gives 0 for a text that
        // doesn't start with a number. Otherwise the texts have to be equal to the letter.
        const bool isRight = isLeast ? std::atof(text.c_str()) >= std::atof(wanted.c_str()) : text == wanted;
        if (!isRight) throw ScriptError("it says \"" + text + "\"");
        // Done in the same call, as reading pushes nothing that a frame would have to take in.
        return CommandState::Done;
    });
}

}  // namespace

void AddWidgetCommands(ScriptPlayer& player, World& world) {
    AddPointerCommands(player, world);
    AddKeyCommands(player, world);
    AddGamepadCommands(player, world);
    AddRandomHands(player, world);
    AddReading(player, world);
}

}  // namespace engine
