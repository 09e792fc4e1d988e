/*
 * Lets scripts play the part of the machine and its outside services. Each command reads its
 * words, looks up the system concerned in the world and changes its state at once; words that
 * don't fit end in a ScriptError. The systems are looked up when a command runs, not when it is
 * added, so commands may be added before the services. The clock, network and language commands
 * work on the simulated clock and device, which AddPlatform adds only in simulated time or without
 * a window.
 */
#include "engine/platform/PlatformCommands.h"

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/platform/adverts/PlaceholderAdverts.h"
#include "engine/platform/consent/LocalConsentForm.h"
#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/http/CurlHttp.h"
#include "engine/script/ScriptPlayer.h"

namespace engine {

namespace {

// Gives true for "on" and false for "off"; anything else is an error, so a forgotten word can't
// pass for either.
bool ReadSwitch(ScriptWords& words) {
    const bool off = words.TakeIf("off");
    if (!off && !words.TakeIf("on")) throw ScriptError("it can be on or off");
    return !off;
}

TimeSpan ReadLength(ScriptWords& words) {
    const std::optional<TimeSpan> length = TimeSpan::Parse(words.Text());
    if (!length) throw ScriptError("a length of time looks like 1.00:00:00 or 01:00:00");
    return *length;
}

// Names are those of the enum's members, so a new format can be used in scripts without a change
// here.
AdvertFormat ReadFormat(ScriptWords& words) {
    const std::string name = words.Text();
    const EnumNames::Member* const format = NamesOf(AdvertFormat()).Find(name);
    if (!format) throw ScriptError("no adverts are called " + name);
    return static_cast<AdvertFormat>(format->value);
}

void ChangeAdverts(AdvertSettings& settings, ScriptWords& words) {
    if (words.TakeIf("gone")) {
        // Saying "gone" twice enters the format twice. That does no harm, as "back" erases every
        // entry that equals it.
        settings.noFill.push_back(ReadFormat(words));
    } else if (words.TakeIf("back")) {
        std::erase(settings.noFill, ReadFormat(words));
    } else if (words.TakeIf("late")) {
        settings.lateReward = words.Number();
    } else {
        settings.failsToShow = words.TakeIf("fail");
        if (!settings.failsToShow && !words.TakeIf("show"))
            throw ScriptError("they can be gone, back, late, fail or show");
    }
}

}  // namespace

// The commands keep a reference to the world, which therefore has to live for as long as they can
// be run.
void AddPlatformCommands(ScriptPlayer& player, World& world) {
    player.Add("clock", [&world](ScriptWords words) {
        const bool back = words.TakeIf("back");
        if (!back && !words.TakeIf("forward")) throw ScriptError("clocks go forward or back");
        const TimeSpan length = ReadLength(words);
        // "clock back 01:00:00" shifts by minus one hour, "clock forward 01:00:00" by plus one.
        world.Get<SimulatedClock>().Shift(back ? -length : length);
        return CommandState::Done;
    });
    player.Add("sleep", [&world](ScriptWords words) {
        world.Get<SimulatedClock>().Sleep(ReadLength(words).TotalSeconds());
        return CommandState::Done;
    });
    player.Add("network", [&world](ScriptWords words) {
        // Read before anything is changed, so that a wrong word leaves device and Http in
        // agreement. Each has a flag of its own, and both have to be set.
        const bool isConnected = ReadSwitch(words);
        world.Get<SimulatedDevice>().networkReachable = isConnected;
        world.Get<CurlHttp>().isConnected = isConnected;
        return CommandState::Done;
    });
    player.Add("language", [&world](ScriptWords words) {
        world.Get<SimulatedDevice>().language = words.Text();
        return CommandState::Done;
    });
    player.Add("away", [&world](ScriptWords) {
        const auto each = [](const auto& tell) { tell(); };
        // Input hears of the lost focus before the game is told that the player has left. Both
        // signals are then raised within this one command.
        world.Get<Input>().Push({.kind = InputEvent::Kind::FocusLost});
        world.Get<Device>().leftSignal.Raise(each);
        world.Get<Device>().returnedSignal.Raise(each);
        return CommandState::Done;
    });
    player.Add("rated", [&world](ScriptWords words) {
        if (!words.TakeIf("at")) throw ScriptError("it is rated at an address");
        world.Get<SimulatedDevice>().application.storePage = words.Text();
        return CommandState::Done;
    });
    player.Add("consent", [&world](ScriptWords words) {
        world.Get<LocalConsentForm>().SetApplies(ReadSwitch(words));
        return CommandState::Done;
    });
    player.Add("adverts", [&world](ScriptWords words) {
        // Changes the settings that the running service holds. They are read when an advert is
        // due, so "gone" also hits one that was requested earlier and is still loading.
        ChangeAdverts(world.Get<PlaceholderAdverts>().settings, words);
        return CommandState::Done;
    });
}

}  // namespace engine
