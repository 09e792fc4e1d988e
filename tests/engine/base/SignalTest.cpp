#include "engine/base/Signal.h"

#include <doctest/doctest.h>

#include <memory>

TEST_CASE("nothing stays of a listener who takes leave, though nobody calls the signal") {
    struct Owner : engine::Tracked {} owner;
    engine::Signal<> signal;
    const auto held = std::make_shared<int>(0);
    const auto listen = [&] { signal.Listen(owner, [&, held] { signal.Forget(owner), ++*held; }); };
    listen();
    signal.Forget(owner);
    CHECK(held.use_count() == 1);
    listen();
    signal.Raise([](auto call) { call(); });  // who leaves while he is called keeps what he holds until he returns
    CHECK(*held == 1);
    CHECK(held.use_count() == 1);
}
