/*
 * Checks the order and the lifetime of event listeners with a Bell that raises events and Ears
 * that write their letter when called. Ring() raises one event and returns the letters, so a text
 * such as "cba" is the order of the calls. An ear's reaction can change the listeners, raise
 * another event or throw in the middle of a call.
 */
#include <doctest/doctest.h>

#include <functional>
#include <optional>
#include <stdexcept>

#include "core/events/IEventController.h"
#include "engine/base/Log.h"

using namespace Vontra;

namespace {

struct BellEvent : BaseEvent {};
struct BellRingEvent : BellEvent {};

struct BellEventParametrs {
    int strokes = 0;
};

// Opens RaiseEvent to the tests.
struct Bell : IEventController<BellEvent, BellEventParametrs> {
    using IEventController::RaiseEvent;
};

std::string heard;

struct Ear : Tracked {
    explicit Ear(char name) : name(name) {}

    char name;
    std::function<void()> reaction;

    // Writes its letter before it reacts, so an ear that throws is still seen in the text.
    void Hear() {
        heard += name;
        if (reaction) reaction();
    }
    void End() { MarkDestroyed(); }
    // Changes its parameters on purpose: if listeners shared them, the second would write 2
    // instead of 3.
    void Count(BellEventParametrs parameters) { heard += std::to_string(parameters.strokes--); }
};

struct Fixture {
    Bell bell;
    Ear a{'a'}, b{'b'}, c{'c'}, d{'d'};

    Fixture() { heard.clear(); }

    void Add(Ear& ear) {
        bell.AddListener<BellRingEvent>(On<&Ear::Hear>(&ear));
    }
    void Remove(Ear& ear) {
        bell.RemoveListener<BellRingEvent>(On<&Ear::Hear>(&ear));
    }
    std::string Ring() {
        heard.clear();
        bell.RaiseEvent<BellRingEvent>({3});
        return heard;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "the newest listener is called first, and each once") {
    for (Ear* ear : {&d, &a, &b, &c, &a}) Add(*ear);
    bell.AddListener<BellEvent>(On<&Ear::Hear>(&a));  // that is another event
    // The second Add of a changes nothing: it neither calls a twice nor moves it to the front.
    CHECK(Ring() == "cbad");
    Remove(a);
    Remove(c);
    CHECK(Ring() == "bd");
    Add(a);
    // Removed and added again, a counts as the newest.
    CHECK(Ring() == "abd");
}

TEST_CASE_FIXTURE(Fixture, "other operations of one object are other listeners, and each gets its own parameters") {
    Add(a);
    bell.AddListener<BellRingEvent>(On<&Ear::Count>(&a));
    bell.AddListener<BellRingEvent>(On<&Ear::Count>(&b));
    CHECK(Ring() == "33a");
    Remove(a);
    CHECK(Ring() == "33");
}

TEST_CASE_FIXTURE(Fixture, "listeners come and go while they are called, and nobody is called twice") {
    for (Ear* ear : {&a, &b, &c}) Add(*ear);
    SUBCASE("one below goes") {
        // The ear c is called first and removes a before its turn.
        c.reaction = [&] { Remove(a); };
        CHECK(Ring() == "cb");
        CHECK(Ring() == "cb");
    }
    SUBCASE("one goes itself") {
        b.reaction = [&] { Remove(b); };
        CHECK(Ring() == "cba");
        CHECK(Ring() == "ca");
    }
    SUBCASE("one that was called goes and comes back") {
        b.reaction = [&] {
            Remove(c);
            Add(c);
        };
        // The ear c is new again, but it had its call in this event.
        CHECK(Ring() == "cba");
        CHECK(Ring() == "cba");
    }
    SUBCASE("new ones wait") {
        b.reaction = [&] { Add(d); };
        CHECK(Ring() == "cba");
        // In the second ring b adds d once more, which has no effect as d is there already.
        CHECK(Ring() == "dcba");
    }
    SUBCASE("an event within the event") {
        c.reaction = [&] {
            // Without this the inner event would start another one, and so on.
            c.reaction = nullptr;
            Remove(b);
            bell.RaiseEvent<BellRingEvent>({});
        };
        // The outer event writes c, the inner one c and a, and then the outer one goes on to a.
        // The removed b is skipped by both.
        CHECK(Ring() == "ccaa");
    }
    SUBCASE("a failure ends the event and reaches the one who raised it") {
        b.reaction = [] { throw std::runtime_error("deaf"); };
        CHECK_THROWS_WITH(Ring(), "deaf");
        CHECK(heard == "cb");
        b.reaction = nullptr;
        // The failed ring has left the listeners as they were.
        CHECK(Ring() == "cba");
    }
}

TEST_CASE_FIXTURE(Fixture, "who was destroyed in this frame still takes leave, and his failure is nobody else's") {
    LogCapture log;
    for (Ear* ear : {&a, &b}) Add(*ear);
    b.reaction = [] { throw std::runtime_error("deaf"); };
    // Marks b as destroyed while its memory still lives: b is called, but its exception goes to
    // the log and a gets its turn.
    b.End();
    CHECK(Ring() == "ba");
    CHECK(log.Take() == std::vector<std::string>{"error: a destroyed listener: deaf"});
}

TEST_CASE_FIXTURE(Fixture, "a listener is gone once its owner is freed, and its memory may be another's then") {
    std::optional<Ear> guest('x');
    Add(*guest);
    Add(a);
    guest.reset();
    CHECK(Ring() == "a");
    // Builds the new ear in the storage of the old one. The same address must not bring the old
    // listener back.
    guest.emplace('y');
    Add(*guest);
    CHECK(Ring() == "ya");
    guest.emplace('z');
    Add(*guest);
    Remove(*guest);
    CHECK(Ring() == "a");
}
