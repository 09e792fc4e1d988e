#include <doctest/doctest.h>

#include <functional>
#include <utility>

#include "player/input/IInputManager.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

/// Writes down what it hears, and may do something then.
struct Hand : Tracked {
    Hand(std::string& news, char name) : news(news), name(name) {}
    void On1(float value) {
        news += name;
        news += value == 0 ? '0' : '+';
        if (deed) std::exchange(deed, nullptr)();
    }

    std::string& news;
    char name;
    std::function<void()> deed;
};

}  // namespace

TEST_CASE("an input tells changes, in the order in which its listeners came") {
    TestContext test;
    auto& input = test.Start<IInputManager>();
    std::string news;
    Hand a(news, 'a'), b(news, 'b'), c(news, 'c');
    const auto subscribe = [&](Hand& hand, LastInput last = LastInput::Skipped) {
        input.SubscribeToInputEvent(InputType::Jump, On<&Hand::On1>(&hand), last);
    };
    const auto unsubscribe = [&](Hand& hand) {
        input.UnsubscribeFromInputEvent(InputType::Jump, On<&Hand::On1>(&hand));
    };
    const auto raise = [&](float value) {
        news.clear();
        input.RaiseInputEvent(InputType::Jump, value);
        return news;
    };
    subscribe(a);
    subscribe(b);
    subscribe(a);
    CHECK(raise(1) == "a+b+a+");
    CHECK(raise(1).empty());
    CHECK(raise(7).empty());  // no more than all the way
    input.RaiseLogicalInputEvent(InputType::Jump, true);
    CHECK(news.empty());
    unsubscribe(a);  // the newest
    unsubscribe(c);
    CHECK(raise(0) == "a0b0");

    SUBCASE("who comes while it is told hears of the next change, and who goes hears no more") {
        a.deed = [&] {
            unsubscribe(b);
            subscribe(c);
        };
        CHECK(raise(1) == "a+");
        CHECK(raise(0) == "a0c0");
    }
    SUBCASE("a mode that begins with the stick held moves at once") {
        raise(1);
        news.clear();
        subscribe(c, LastInput::Told);
        CHECK(news == "c+");
    }
    SUBCASE("a listener that raises again is heard in full") {
        a.deed = [&] {
            input.RaiseInputEvent(InputType::Jump, 0);
        };
        CHECK(raise(1) == "a+a0b0b+");
    }
    SUBCASE("who is gone is left out") {
        {
            Hand passing(news, 'p');
            subscribe(passing);
        }
        CHECK(raise(1) == "a+b+");
    }
}

TEST_CASE("the map's inputs are metres") {
    TestContext test;
    auto& input = test.Start<IInputManager>();
    struct : Tracked {
        void Keep(float value) { last = value; }
        float last = 0;
    } map;
    for (const auto& [type, told] : {std::pair{InputType::MapZoom, 25.0f},
                                     {InputType::HorizontalScrollMap, 25.0f},
                                     {InputType::HorizontalMove, 1.0f}}) {
        input.SubscribeToInputEvent(type, On<&std::remove_reference_t<decltype(map)>::Keep>(&map));
        input.RaiseInputEvent(type, 25);
        CHECK(map.last == told);
    }
}
