// Adverts, questions and parcels in the real game, and each time something comes between: the mission ends, a new day
// begins, he turns to another program. It fails if afterwards screens, light or sounds aren't as before, or if
// something was paid without a reward, or rewarded twice:
// bench/run interruptions [SEED [HOW MANY]]
#include <cmath>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "bench/Books.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/platform/device/Device.h"
#include "engine/script/ScriptPlayer.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/light/ILightManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "tests/NewcomerFolder.h"

using namespace Vontra;

namespace {

const char* const situations[] = {
    "advert|open IAPView|wait 1.2|click AdsViewItem",
    "advert|open DailyTasksView|wait 1.2|click ContentPlace/4/ChangeTaskButton",
    "open DailyTasksView|wait 1|click ContentPlace/4/ChangeTaskButton|wait 0.5|key Enter|key Enter",
    "open DailyTasksView|wait 1|click ContentPlace/4/ChangeTaskButton",
    "open IAPView|wait 1|click Tabs/Gems|wait 0.5|click CurrencyPlace/0|wait 0.6|key Enter|key Enter",
    "open IAPView|wait 1|click Tabs/Gems|wait 0.5|click CurrencyPlace/0",
    "open DailyTasksView|wait 1|open LootboxOpenView|wait 1|click OpenButton",
    "open DailyTasksView|wait 1|open LootboxOpenView",
};
const char* const interruptions[] = {"mode None", "sleep 1.00:00:00", "leave", "mode None|leave",
                                     "sleep 1.00:00:00|leave"};

template <size_t count>
std::string PickLines(const char* const (&from)[count], engine::Random& random) {
    std::string lines = from[random.Range(0, static_cast<int>(count))];
    std::ranges::replace(lines, '|', '\n');
    return lines + "\n";
}

std::string ScriptOf(uint64_t seed, int count) {
    engine::Random random(seed);
    std::ostringstream script;
    script << "wait for GlobalContext\nmode Playground\nwait for StreetControls\nwait 40\nbegin\n";
    for (int i = 1; i <= count; ++i) {
        const std::string situation = PickLines(situations, random), interruption = PickLines(interruptions, random);
        const float before = random.Range(0.0f, 7.0f);  // s
        float after = random.Range(0.0f, 3.0f);
        if (std::abs(before + after - 5) < 0.2f) after += 0.4f;  // else nobody can say whether he saw the advert's end
        script << situation << "wait " << before << "\n" << interruption << "wait " << after << "\n";
        if (interruption.starts_with("mode")) script << "answer\nmode Playground\n";
        script << "insist Escape StreetControls 1\nwait 4\ncheck " << i;
        // The task that he wanted to change has gone then, and he can change one of the new ones.
        const bool isTaskGone = situation.starts_with("advert\nopen DailyTasks") && interruption.starts_with("sleep");
        script << (isTaskGone ? " forgive" : "") << "\n";
    }
    return script.str();
}

std::string StateOf(engine::World& world) {
    auto& game = GlobalContext::Instance(world);
    return OpenScreens(world) + ToText(game.GetBean<ILightManager>().GetCurrentLightType()) +
           (game.GetBean<ITimeScaleManager>().IsPause() ? ", paused" : "");
}

}  // namespace

int main(int count, char** arguments) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const uint64_t seed = count > 1 ? std::strtoull(arguments[1], nullptr, 10) : 1;
    const NewcomerFolder saves;
    std::ofstream(saves / "interruptions.play") << ScriptOf(seed, count > 2 ? std::atoi(arguments[2]) : 300);
    engine::App app({.headless = true,
                     .seed = seed,
                     .script = saves / "interruptions.play",
                     .saves = saves.path,
                     .cache = GAME_DATA "/../build/cache",
                     .data = GAME_DATA,
                     .cheats = true});  // the store sells gems to nobody else
    engine::World& world = app.GetWorld();
    world.GetScenes().Load("Menu", engine::LoadMode::Single);

    std::unique_ptr<Books> books;
    std::string usual;
    auto& script = world.Get<engine::ScriptPlayer>();
    script.Add("leave", [&](engine::ScriptWords) {
        auto& device = world.Get<engine::Device>();
        const auto call = [](auto listener) { listener(); };
        device.leftSignal.Raise(call);
        device.returnedSignal.Raise(call);
        return engine::CommandState::Done;
    });
    script.Add("answer", [&, next = 0.0, end = 0.0](engine::ScriptWords) mutable {
        const double now = world.GetTime().UnscaledNow();
        if (end == 0) end = now + 60;
        auto& game = GlobalContext::Instance(world);
        const bool isAsked =
            game.GetBean<IPanelManager>().IsHaveOpenedPopup() || game.GetBean<ILootboxOpenView>().IsActive();
        if (now > end) books->Fail("there is no way out of " + OpenScreens(world));
        if (!isAsked || now > end) {
            end = 0;
            return engine::CommandState::Done;
        }
        if (now < next) return engine::CommandState::Waiting;
        next = now + 1;
        for (const auto kind : {engine::InputEvent::Kind::KeyDown, engine::InputEvent::Kind::KeyUp}) {
            world.Get<engine::Input>().Push({.kind = kind, .key = engine::Key::Escape});
        }
        return engine::CommandState::Waiting;
    });
    script.Add("begin", [&](engine::ScriptWords) {
        auto& storage = GlobalContext::Instance(world).GetBean<Zan::Global::Storage::IStorageManager>();
        storage.ChangeItemCount(Currencies::Gems, 5000);
        storage.ChangeItemCount(Books::Parcel, 1000);
        books = std::make_unique<Books>(world);
        usual = StateOf(world);
        std::printf("usually: %s\n", usual.c_str());
        return engine::CommandState::Done;
    });
    script.Add("check", [&, sound = std::optional<int>(), since = 0.0](engine::ScriptWords words) mutable {
        auto& sounds = GlobalContext::Instance(world).GetBean<ISoundManager>();
        const double now = world.GetTime().UnscaledNow();
        if (!sound) {
            sound = sounds.Play("Weapon/Reload", Vec3());
            since = now;
        }
        const bool isSilent = now - since > 5;
        if (sounds.IsPlaying(*sound) && !isSilent) return engine::CommandState::Waiting;
        sound.reset();
        const std::string number = words.Text();
        const bool isOwed = std::exchange(books->owedForAdverts, 0) > 0;
        if (isOwed && !words.TakeIf("forgive"))
            books->Fail("before number " + number + " an advert was watched for nothing");
        if (isSilent) books->Fail("after number " + number + " sounds stand still");
        if (StateOf(world) != usual) books->Fail("after number " + number + ": " + StateOf(world));
        return engine::CommandState::Done;
    });
    while (!script.IsOver()) {
        world.RunFrame(engine::Time::Step);
        if (books) books->Frame();
    }
    return books->Close() > 0;
}
