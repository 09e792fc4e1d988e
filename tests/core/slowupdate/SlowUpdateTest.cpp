#include <doctest/doctest.h>

#include "core/slowupdate/SlowUpdateProc.h"

using namespace Vontra;

namespace {

struct Fixture {
    int calls = 0;
    SlowUpdateProc timer{[this] { ++calls; }, 1};

    int CallsAfter(int steps, float delta) {
        calls = 0;
        while (steps-- > 0) timer.ProceedOnFixedUpdate(delta);
        return calls;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a second has fifty steps, for hours") {
    int right = 0;
    for (int second = 0; second < 4 * 3600; ++second) right += CallsAfter(1, 0.02f) == 1 && CallsAfter(49, 0.02f) == 0;
    CHECK(right == 4 * 3600);
}

TEST_CASE_FIXTURE(Fixture, "calls that come too late are made up for, one at a time") {
    CHECK(CallsAfter(4, 2.5f) == 4);
    CHECK(CallsAfter(20, 0) == 7);  // ten seconds have eleven calls, with the first
}

TEST_CASE_FIXTURE(Fixture, "an extra call may put off the next one") {
    CHECK(CallsAfter(1, 0.5f) == 1);
    timer.CallTick();
    CHECK(CallsAfter(2, 0.5f) == 1);
    timer.CallTickAndReset();
    CHECK(CallsAfter(2, 0.5f) == 0);
    CHECK(CallsAfter(1, 0.5f) == 1);
}
