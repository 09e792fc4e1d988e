#include "core/runtimeid/RuntimeID.h"
#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "tests/Game.h"
#include "tests/ManagerTest.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

namespace {

struct FakeIds : Tracked, IRuntimeGeneratorID {
    int last = 0;
    int GetUniqueID() override { return ++last; }
};

struct Notices {
    FakeLoadSceneManager scenes;
    FakeIds ids;
    TestContext test{scenes, ids};
    IGameNotificationsManager& manager = test.Start<IGameNotificationsManager>();
    std::string log;

    GameNotificationParametrs Removable(const std::string& text) {
        GameNotificationParametrs notice("", text, EventContextType::Global, 0);
        notice.RemoveCallback = [this, text] { log += "removed " + text + ". "; };
        return notice;
    }
    GameNotificationParametrs Fixed(const std::string& text, EventContextType context = EventContextType::Global) {
        return {"",
                text,
                [this, text] { log += "accepted " + text + ". "; },
                context,
                [this, text] { log += "removed " + text + ". "; },
                0};
    }
    std::vector<std::string> Texts() {
        std::vector<std::string> texts;
        for (const auto& each : manager.GetActualNotifications()) texts.push_back(each.ViewParams.Text);
        return texts;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Notices, "a notice with an id that is known takes the place of that one") {
    const int first = manager.RegisterGameNotification(Removable("one"));
    manager.RegisterGameNotification(Removable("two"));
    auto changed = Removable("three");
    changed.ID = first;
    CHECK(manager.RegisterGameNotification(changed) == first);
    CHECK(Texts() == std::vector<std::string>{"three", "two"});
    CHECK(log.empty());
}

TEST_CASE_FIXTURE(Notices, "who accepts a notice is done with it, whatever its callbacks do to the list") {
    auto notice = Fixed("sale");
    int id = 0;
    notice.RemoveCallback = [&] {
        log += "removed sale. ";
        manager.RemoveGameNotification(id);
        manager.RegisterGameNotification(Removable("thanks"));
    };
    id = manager.RegisterGameNotification(notice);
    manager.AcceptGameNotification(id);
    manager.AcceptGameNotification(id);
    CHECK(log == "accepted sale. removed sale. ");
    CHECK(Texts() == std::vector<std::string>{"thanks"});
}

TEST_CASE_FIXTURE(Notices, "of more than a hundred the oldest goes that the player could remove himself") {
    manager.RegisterGameNotification(Fixed("fixed"));
    for (int i = 1; i <= 99; ++i) manager.RegisterGameNotification(Removable(std::to_string(i)));
    manager.RegisterGameNotification(Fixed("new"));
    CHECK(log == "removed 1. ");
    CHECK(Texts().size() == 100);
    CHECK(Texts().front() == "fixed");

    SUBCASE("the new one isn't announced if it is that one") {
        for (int i = 0; i < 98; ++i) manager.RegisterGameNotification(Fixed("fixed"));
        CHECK(Texts().size() == 100);
        auto changes = Hear<GameNotificationsChangedEvent>(manager);
        manager.RegisterGameNotification(Removable("late"));
        CHECK(Texts().size() == 100);
        for (const auto& each : changes.all) CHECK(each.Status == GameNotificationEventStatus::Removed);
    }
}

TEST_CASE_FIXTURE(Notices, "each mission takes its notices with it") {
    for (int mission = 0; mission < 2; ++mission) {
        manager.RegisterGameNotification(Fixed("wounded", EventContextType::Scene));
        scenes.Announce<UnloadSceneEvent>(SceneType::Location);
        CHECK(Texts().size() == 1 + static_cast<size_t>(mission));
        scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
        manager.RegisterGameNotification(Fixed("sale"));
    }
    CHECK(Texts() == std::vector<std::string>{"sale", "sale"});
    CHECK(log.empty());
}

namespace {

/// The feed as the player sees and uses it during a mission.
struct Feed : Game {
    Feed() {
        Get<IGameModeManager>().RunGameMode("Playground");
        Get<ICanvasManager>().OpenSceneView();
        Run(1.5f);
        for (const auto& each : manager.GetActualNotifications()) manager.RemoveGameNotification(each.ID);
    }
    GameNotificationParametrs Notice(const std::string& text, int priority = 0) {
        GameNotificationParametrs notice("icons/cash", text, EventContextType::Global, priority);
        notice.NeedTranslateText = false;
        return notice;
    }
    std::string Strip() { return FindShown(world, "SmallPanel/Strip") ? screen.Text("Strip/Description") : "nothing"; }
    void Press(Key key) {
        Input& input = world.Get<Input>();
        input.Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        input.Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        Run(0.1f);
    }

    IGameNotificationsManager& manager = Get<IGameNotificationsManager>();
    ScreenProbe screen{world};
};

}  // namespace

TEST_CASE_FIXTURE(Feed, "each that comes shows for three seconds, then the most important notice again") {
    CHECK(Strip() == "nothing");
    manager.RegisterGameNotification(Notice("important", 5));
    Run(3.2f);
    CHECK(Strip() == "important");
    CHECK(!FindShown(world, "FocusFill"));
    auto passing = Notice("passing");
    passing.RemoveAfterLostFocus = true;
    manager.RegisterGameNotification(passing);
    passing.ViewParams.Text = "too";
    manager.RegisterGameNotification(passing);
    manager.RegisterGameNotification(Notice("another", 1));
    for (const char* text : {"passing", "too", "another"}) {
        CHECK(Strip() == text);
        Run(1);
        CHECK(FindShown(world, "FocusFill"));
        Run(2.1f);
    }
    CHECK(Strip() == "important");
    CHECK(manager.GetActualNotifications().size() == 2);
}

TEST_CASE_FIXTURE(Feed, "a hundred notices can be gone through, used and removed by the keyboard alone") {
    int taken = 0;
    for (int i = 0; i < 100; ++i) manager.RegisterGameNotification(Notice(std::to_string(i), -i));
    GameNotificationParametrs offer(
        "", "offer", [&] { ++taken; }, EventContextType::Global, {}, 1);
    manager.RegisterGameNotification(offer);
    Run(3.2f);
    CHECK(screen.Text("Strip/Button") == "GET");
    Press(Key::V);
    CHECK(taken == 1);
    CHECK(Strip() == "1");  // the oldest had to go
    Press(Key::X);
    CHECK(Strip() == "2");
    Press(Key::V);
    CHECK(Strip() == "3");
    Press(Key::Z);
    CHECK(Strip() == "1");
    CHECK(manager.GetActualNotifications().size() == 98);
}

TEST_CASE_FIXTURE(Feed, "the strip opens into a list, from which notices are swiped away") {
    for (const char* text : {"one", "two", "three"}) manager.RegisterGameNotification(Notice(text));
    Run(3.2f);
    Input& input = world.Get<Input>();
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::LeftControl});  // the mouse is free
    Run(0.1f);
    const auto swipe = [&](const char* from, float way) {
        const Rect place = screen.Pixels(from);
        screen.Press(0, place.Center());
        Run(0.1f);
        screen.Move(0, place.Center() + Vec2(way, 0));
        Run(0.1f);
        screen.Release(0, place.Center() + Vec2(way, 0));
        Run(0.1f);
    };
    swipe("Strip/Description", -250);
    CHECK(Strip() == "two");
    swipe("Strip/Description", 0);
    CHECK(Strip() == "nothing");
    CHECK(screen.Children("BigPanel/Rows").size() == 3);
    swipe("BigPanel/Rows/Notice(Clone)/Description", 150);
    CHECK(screen.Children("BigPanel/Rows").size() == 3);
    swipe("BigPanel/Rows/Notice(Clone)/Description", 250);
    CHECK(screen.Children("BigPanel/Rows").size() == 2);
    screen.Press(0, {300, 300});
    Run(0.1f);
    screen.Release(0, {300, 300});
    CHECK(Strip() != "nothing");
}
