#include "engine/base/Action.h"

#include <doctest/doctest.h>

TEST_CASE("an empty action does nothing, also after its content was moved on") {
    engine::Action<int(int)> twice = [](int number) { return 2 * number; };
    CHECK(twice(4) == 8);
    const engine::Action<int(int)> other = std::move(twice);
    CHECK(other(4) == 8);
    CHECK(twice(4) == 0);
    engine::Action<void()>()();
}
