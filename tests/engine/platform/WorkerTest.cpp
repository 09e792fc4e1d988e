#include <doctest/doctest.h>

#include <chrono>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/threads/Worker.h"

using namespace engine;

TEST_CASE("a worker runs urgent jobs first, survives failures and forgets what was dropped") {
    LogCapture log;
    Worker worker;
    std::string done;      // by the worker
    std::string answered;  // on this thread
    std::atomic<bool> started = false, open = false;
    const auto first = [&] {
        started = true;
        while (!open) std::this_thread::yield();
    };
    worker.Run(first, [&] { answered += '?'; }, 2);
    while (!started) std::this_thread::yield();

    const auto add = [&](char letter, int queue) {
        worker.Run(
            [&done, letter] {
                done += letter;
                return letter;
            },
            [&](char result) { answered += result; }, queue);
    };
    add('c', 1);
    add('x', 2);
    add('d', 1);
    worker.Run([] { throw std::runtime_error("no disk"); }, [&] { answered += '!'; });
    add('a', 0);
    add('b', 0);
    worker.Drop(2);
    open = true;
    worker.Finish();
    CHECK(done == "abcd");
    CHECK(answered.empty());
    worker.Poll();
    CHECK(answered == "cdab");
    CHECK(log.Take() == std::vector<std::string>{"error: a job failed: no disk"});
}

TEST_CASE("in simulated time answers come in the same frame from slow and fast machines") {
    const auto play = [](int delay) {
        const Files files(TEST_DATA);
        World world(files);
        Worker worker(&world.GetTime());
        std::string story;
        for (int frame = 0; frame < 12; ++frame) {
            world.RunFrame(0.02f);
            worker.Poll();
            story += '.';
            if (frame % 2) continue;
            const auto work = [delay] { std::this_thread::sleep_for(std::chrono::milliseconds(delay)); };
            worker.Run(
                work, [&story] { story += '1'; }, -frame);
        }
        return story;
    };
    CHECK(play(0) == "......1..1..1..");
    CHECK(play(5) == "......1..1..1..");
}
