#include "engine/platform/PlatformCommands.h"

#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "engine/platform/consent/LocalConsentForm.h"
#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/http/CurlHttp.h"

namespace engine {

namespace {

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

}  // namespace

void AddPlatformCommands(ScriptPlayer& player, World& world) {
    player.Add("clock", [&world](ScriptWords words) {
        const bool back = words.TakeIf("back");
        if (!back && !words.TakeIf("forward")) throw ScriptError("clocks go forward or back");
        const TimeSpan length = ReadLength(words);
        world.Get<SimulatedClock>().Shift(back ? -length : length);
        return CommandState::Done;
    });
    player.Add("sleep", [&world](ScriptWords words) {
        world.Get<SimulatedClock>().Sleep(ReadLength(words).TotalSeconds());
        return CommandState::Done;
    });
    player.Add("network", [&world](ScriptWords words) {
        const bool isConnected = ReadSwitch(words);
        world.Get<SimulatedDevice>().networkReachable = isConnected;
        world.Get<CurlHttp>().isConnected = isConnected;
        return CommandState::Done;
    });
    player.Add("consent", [&world](ScriptWords words) {
        world.Get<LocalConsentForm>().SetApplies(ReadSwitch(words));
        return CommandState::Done;
    });
}

}  // namespace engine
