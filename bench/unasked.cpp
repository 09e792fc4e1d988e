// What comes up by itself while somebody plays freely in the city, and when: he drives about, does jobs, dies now and
// then, and looks into the menu. It fails if anything disturbs a quest, a fight, a talk or the tutorial:
// bench/run unasked [SECONDS [SEED [Playground]]]
// On the playground there are no jobs, but two hours take a minute.
#include <cstdlib>
#include <fstream>
#include <set>
#include <sstream>

#include "bench/Books.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/script/ScriptPlayer.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "tests/NewcomerFolder.h"

using namespace Vontra;

namespace {

const char* const roundOfNineMinutes = R"(
stand 15.1 0.3 -91 90
wait 2
park Vehicle/CarMedium/1 17.2 0.05 -90 180
wait 1
insist E CarControls
follow 25 -300 60
follow 150 -130 60
follow 25 135 60
hold S
wait 2
let go S
insist E StreetControls
looks
wait 30
stand -100 0.2 -171 180
wait 2
quest HomeLine/Begin2
play anyway 120
wait 20
looks
stand 36.5 0.3 -120 0
wait 5
hurt 500
wait 0.5
hurt 500
wait 0.5
hurt 500
wait 20
looks
quest TryWeapon/Rifle2
quest at KillQuestNPCTask 60
quest lost
wait 20
looks
wait 60
)";

const char* const roundOnThePlayground = R"(
stand 17.9 0.3 -291 90
wait 1.5
park Vehicle/CarMedium/1 20 0.1 -290 0
wait 1
insist E CarControls
hold W
wait 8
let go W
hold S
wait 3
let go S
insist E StreetControls
looks
wait 120
stand 0 0.1 20 0
person NPC/Police/Normal_1 0 0 26
hold MouseLeft
wait 10
let go MouseLeft
wait 60
looks
hurt 500
wait 0.5
hurt 500
wait 0.5
hurt 500
wait 60
looks
wait 240
)";

class Observer {
public:
    explicit Observer(engine::World& world) : world(world) {}

    /// After each frame.
    void Frame() {
        const std::string busy = WhatHeDoes();  // of the frame before, since a screen may have ended it
        std::set<std::string> now;
        std::istringstream names(OpenScreens(world));
        for (std::string name; names >> name;) now.insert(name);
        for (const std::string& each : now) {
            if (!open.contains(each) && watched.contains(each)) Tell(each, IsInMenu() ? "in the menu" : before);
        }
        open = std::move(now);
        before = busy;
    }
    int mistakes = 0;

private:
    const std::set<std::string> watched{"LimitedOffer", "SpecialOffer", "WeaponOffer", "Vip",
                                        "Shop",         "DailyReward",  "RateUs",      "Discount",
                                        "YesNo",        "LootboxOpen",  "Disconnected"};

    template <class T>
    T* Mission() {
        auto& game = GlobalContext::Instance(world);
        if (!game.GetBean<ILoadSceneManager>().IsAnyMissionSceneLoaded()) return nullptr;
        return &SceneContext::Instance(world).GetBean<T>();
    }
    bool IsInMenu() { return GlobalContext::Instance(world).GetBean<ICanvasManager>().IsInGlobalView(); }
    std::string WhatHeDoes() {
        auto& game = GlobalContext::Instance(world);
        std::string what;
        if (auto* quests = Mission<IQuestManager>(); quests && quests->IsQuestActive()) what += " in a quest";
        if (auto* police = Mission<IPoliceManager>(); police && police->CurrentCriminalStars() > 0) what += " wanted";
        if (auto* player = Mission<IPlayerManager>()) {
            const float health = player->GetPlayerHP();
            if (health < lastHealth) lastHurt = world.GetTime().Now();
            lastHealth = health;
            if (!player->IsAlive()) {
                what += " dead";
                lastHurt = -10;
            } else if (world.GetTime().Now() - lastHurt < 5) {
                what += " in a fight";
            }
        }
        if (auto* talk = Mission<IDialogView>(); talk && talk->IsActive()) what += " in a talk";
        if (game.GetBean<ITutorialManager>().IsTutorialActive()) what += " in the tutorial";
        return what.empty() ? "in the street" : what.substr(1);
    }
    void Tell(const std::string& screen, const std::string& during) {
        const int seconds = static_cast<int>(world.GetTime().UnscaledNow());
        std::printf("%d:%02d:%02d %s, %s\n", seconds / 3600, seconds / 60 % 60, seconds % 60, screen.c_str(),
                    during.c_str());
        mistakes += during != "in the menu" && during != "in the street" && screen != "YesNo";
    }

    engine::World& world;
    std::set<std::string> open;
    std::string before;
    float lastHealth = 0;
    double lastHurt = -10;  // s
};

}  // namespace

int main(int count, char** arguments) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const double seconds = count > 1 ? std::atof(arguments[1]) : 7200;
    const uint64_t seed = count > 2 ? std::strtoull(arguments[2], nullptr, 10) : 1;
    const NewcomerFolder saves;
    const bool isOnPlayground = count > 3 && std::string(arguments[3]) == "Playground";
    std::ofstream script(saves / "unasked.play");
    script << "wait for GlobalContext\nanswered\nmode " << (isOnPlayground ? "Playground" : "GlobalGame")
           << "\nwait for StreetControls\nwait gone Loading\nbegin\nget Item/SmallMedkit 3\n";
    if (!isOnPlayground) script << "quest HomeLine/Begin4\nwait 1\nquest won\nwait 2\ninsist Enter GameBar\n";
    for (int i = 0; i < 60; ++i) script << (isOnPlayground ? roundOnThePlayground : roundOfNineMinutes);
    script.close();
    engine::App app({.headless = true,
                     .seed = seed,
                     .script = saves / "unasked.play",
                     .saves = saves.path,
                     .cache = GAME_DATA "/../build/cache",
                     .data = GAME_DATA});
    engine::World& world = app.GetWorld();
    world.GetScenes().Load("Menu", engine::LoadMode::Single);
    auto& player = world.Get<engine::ScriptPlayer>();
    // Else the question whether he likes the game comes every seven minutes.
    bool hasBegun = false;
    player.Add("answered", [&](engine::ScriptWords) {
        GlobalContext::Instance(world).GetBean<IPreferenceManager>().SaveValue("NeedShowRateUs", false);
        return engine::CommandState::Done;
    });
    player.Add("begin", [&](engine::ScriptWords) {
        hasBegun = true;
        return engine::CommandState::Done;
    });
    const auto press = [&](engine::Key key) {
        for (const auto kind : {engine::InputEvent::Kind::KeyDown, engine::InputEvent::Kind::KeyUp}) {
            world.Get<engine::Input>().Push({.kind = kind, .key = key});
        }
    };
    // He looks into the menu, reads what comes up there, and goes back.
    player.Add("looks", [&, since = -1.0, next = 0.0](engine::ScriptWords) mutable {
        const double now = world.GetTime().UnscaledNow();
        const bool isInMenu = GlobalContext::Instance(world).GetBean<ICanvasManager>().IsInGlobalView();
        if (since < 0) since = now;
        if (now - since > 6 && !isInMenu) {
            since = -1;
            return engine::CommandState::Done;
        }
        if (now < next) return engine::CommandState::Waiting;
        next = now + 3;
        const bool isAsked = GlobalContext::Instance(world).GetBean<IPanelManager>().IsHaveOpenedPopup();
        press(isAsked ? engine::Key::Enter : engine::Key::Escape);
        return engine::CommandState::Waiting;
    });

    Observer observer(world);
    double openSince = 0;
    while (!player.IsOver() && world.GetTime().UnscaledNow() < seconds) {
        world.RunFrame(engine::Time::Step);
        if (!hasBegun) continue;
        observer.Frame();
        // What comes up in the street he reads for four seconds, and refuses.
        const bool isAsked =
            world.GetTime().Scale() == 0 && !GlobalContext::Instance(world).GetBean<ICanvasManager>().IsInGlobalView();
        const double now = world.GetTime().UnscaledNow();
        if (!isAsked) openSince = now;
        if (now - openSince > 4) {
            openSince = now;
            press(engine::Key::Escape);
        }
    }
    std::printf("%.0f s, %d at a bad moment\n", world.GetTime().UnscaledNow(), observer.mistakes);
    return observer.mistakes > 0;
}
