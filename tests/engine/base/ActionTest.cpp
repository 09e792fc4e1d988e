/*
 * Checks an engine::Action at its edges: moved from, never filled, and replaced from within its
 * own call.
 */
#include "engine/base/Action.h"

#include <doctest/doctest.h>

#include <memory>

TEST_CASE("an empty action does nothing, also after its content was moved on") {
    engine::Action<int(int)> twice = [](int number) { return 2 * number; };
    CHECK(twice(4) == 8);
    const engine::Action<int(int)> other = std::move(twice);
    CHECK(other(4) == 8);
    CHECK(twice(4) == 0);
    engine::Action<void()>()();
}

TEST_CASE("an action that replaces itself keeps what it holds until it returns") {
    engine::Action<void()> action;
    const auto held = std::make_shared<int>(1);
    long holders = 0;
    action = [&action, &holders, held] {
        // held and the copy inside the running lambda make 2; the copy goes when the call returns.
        action = {};
        holders = held.use_count();
    };
    action();
    CHECK(holders == 2);
    CHECK(held.use_count() == 1);
}
