#include <doctest/doctest.h>

#include <thread>

#include "engine/base/Log.h"
#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "services/mainthread/IMainThreadExecutor.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

namespace {

struct Fixture {
    FakeLoadSceneManager scenes;
    TestContext test{scenes};
    IMainThreadExecutor& mainThread = test.Start<IMainThreadExecutor>();
    std::string done;

    Action<void()> Write(char letter) {
        return [this, letter] { done += letter; };
    }
    std::string DoneInNextFrame() {
        done.clear();
        test.world.RunFrame(0.02f);
        return done;
    }
};

struct ThreadFixture : Fixture {
    IExternalThreadExecuter& thread = test.Start<IExternalThreadExecuter>();
    std::atomic<bool> isRunning = false, mayEnd = false, sawChange = false;
    std::string worked;  // by the other thread

    /// Ends when it may, and remembers whether a scene has changed.
    void RunLongJob(EventContextType context) {
        const auto job = [this](const ExecuteInfo& info) {
            isRunning = true;
            while (!mayEnd) std::this_thread::yield();
            sawChange = info.IsSceneChanged();
            return Write('L');
        };
        thread.Run(job, context);
        while (!isRunning) std::this_thread::yield();
    }
    void Run(char letter, EventContextType context) {
        const auto job = [this, letter](const ExecuteInfo& info) {
            worked += info.IsSceneChanged() ? '!' : letter;
            return Write(letter);
        };
        thread.Run(job, context);
    }
    std::string DoneAtLast() {
        mayEnd = true;
        done.clear();
        test.Run(0.5f);
        return done;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture,
                  "five things are done a frame, those of the scene first, and a failure ends only its frame") {
    mainThread.Run(Write('g'), EventContextType::Global);
    for (const char letter : {'1', '2', '3', '4', '5', '6', '7'})
        mainThread.Run(Write(letter), EventContextType::Scene);
    mainThread.Run({}, EventContextType::Global);
    mainThread.Run([] { throw std::runtime_error("no"); }, EventContextType::Global);
    mainThread.Run(Write('h'), EventContextType::Global);
    LogCapture log;
    CHECK(DoneInNextFrame() == "12345");
    CHECK(DoneInNextFrame() == "67g");
    CHECK(log.Take().size() == 1);
    CHECK(DoneInNextFrame() == "h");
}

TEST_CASE_FIXTURE(Fixture, "only the end of a mission ends what waits for the scene") {
    for (const auto context : {EventContextType::Scene, EventContextType::Global}) {
        mainThread.Run(Write(context == EventContextType::Scene ? 's' : 'g'), context);
    }
    SUBCASE("location") {
        scenes.Announce<UnloadSceneEvent>(SceneType::Location);
        CHECK(DoneInNextFrame() == "sg");
    }
    SUBCASE("mission") {
        scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
        CHECK(DoneInNextFrame() == "g");
    }
}

TEST_CASE_FIXTURE(ThreadFixture, "background work for the game goes before that for the scene") {
    RunLongJob(EventContextType::Global);
    Run('s', EventContextType::Scene);
    Run('g', EventContextType::Global);
    CHECK(DoneAtLast() == "sLg");  // on the main thread the scene goes first
    CHECK(worked == "gs");
    CHECK_FALSE(sawChange);
}

TEST_CASE_FIXTURE(ThreadFixture, "background work for a scene comes to nothing once any scene has gone") {
    RunLongJob(EventContextType::Scene);
    Run('s', EventContextType::Scene);
    Run('g', EventContextType::Global);
    scenes.Announce<UnloadSceneEvent>(SceneType::SubLocation);
    Run('n', EventContextType::Scene);
    CHECK(DoneAtLast() == "ng");
    CHECK(worked == "gn");
    CHECK(sawChange);
}
