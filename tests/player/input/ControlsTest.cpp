#include <doctest/doctest.h>

#include "core/container/GlobalContext.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "player/input/IInputManager.h"
#include "tests/engine/ui/UiFixture.h"

using namespace Vontra;

namespace {

/// Keeps what each input has told last.
struct Ears : Tracked {
    explicit Ears(IInputManager& input) {
        input.SubscribeToInputEvent(InputType::HorizontalMove, On<&Ears::X>(this));
        input.SubscribeToInputEvent(InputType::VerticalMove, On<&Ears::Y>(this));
        input.SubscribeToInputEvent(InputType::Horizontal, On<&Ears::Look>(this));
        input.SubscribeToInputEvent(InputType::Jump, On<&Ears::Jump>(this));
        input.SubscribeToInputEvent(InputType::Shoot, On<&Ears::Shoot>(this));
    }
    void X(float value) { x = value; }
    void Y(float value) { y = value; }
    void Look(float value) { look = value; }
    void Jump(float value) { jumps += value == 1; }
    void Shoot(float value) { shoots = value == 1; }

    float x = 0, y = 0, look = 0;
    int jumps = 0;
    bool shoots = false;
};

/// A pad, a stick and two buttons.
struct Controls : UiFixture {
    Controls() { Run(0.1f); }
    void Run(float seconds) {
        for (; seconds > 0; seconds -= Time::Step) world.RunFrame(Time::Step);
    }
    void Hold(Key key) {
        input.Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        Run(0.1f);
    }
    void LetGo(Key key) {
        input.Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        Run(0.1f);
    }

    Object& container = Make(R"({GlobalContext: {SingletonBeanPrefabs: ["Controls"]}})");
    Ears ears{GlobalContext::Instance(world).GetBean<IInputManager>()};
    ScreenProbe screen{world};
};

}  // namespace

TEST_CASE_FIXTURE(Controls, "keys, mouse, fingers and gamepads move the same stick and press the same buttons") {
    const Vec2 stick = screen.Pixels("Stick").Center(), jump = screen.Pixels("Jump").Center();
    SUBCASE("keys") {
        Hold(Key::D);
        CHECK(ears.x == 1);
        Hold(Key::W);
        CHECK(ears.x == doctest::Approx(0.707f).epsilon(0.01));
        CHECK(ears.y == doctest::Approx(0.707f).epsilon(0.01));
        LetGo(Key::D), LetGo(Key::W);
        Hold(Key::Space), LetGo(Key::Space);
        Hold(Key::Space), LetGo(Key::Space);
        CHECK(ears.jumps == 2);
    }
    SUBCASE("two fingers") {
        screen.Press(0, stick), Run(0.1f);
        screen.Move(0, stick + Vec2(300, 4)), Run(0.1f);
        CHECK(ears.x == doctest::Approx(1).epsilon(0.01));
        CHECK(ears.y == 0);  // too little to mean something
        screen.Press(1, jump), Run(0.1f);
        CHECK(ears.jumps == 1);
        screen.Press(2, stick), Run(0.1f);
        screen.Release(2, stick), Run(0.1f);
        CHECK(ears.x > 0.9f);  // a second finger on it doesn't matter
        screen.Release(1, jump), screen.Release(0, stick), Run(0.1f);
    }
    SUBCASE("gamepad") {
        Hold(Key::PadA), LetGo(Key::PadA);
        CHECK(ears.jumps == 1);
    }
    CHECK(ears.x == 0);
    CHECK(ears.y == 0);
}

TEST_CASE_FIXTURE(Controls, "a press within one frame lasts until a physics step has seen it") {
    const auto tap = [&](Key key) {
        input.Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        input.Push({.kind = InputEvent::Kind::KeyUp, .key = key});
    };
    const Key fire = Key::MouseLeft;
    tap(fire);
    world.RunFrame(0.001f);
    world.RunFrame(0.001f);
    CHECK(ears.shoots);
    world.RunFrame(Time::Step);
    CHECK_FALSE(ears.shoots);
    for (int i = 0; i < 10; ++i) {
        tap(Key::Space);
        world.RunFrame(0.1f);
    }
    CHECK(ears.jumps == 10);
}

TEST_CASE_FIXTURE(Controls, "the finger that fires also aims, and what is hidden lets go") {
    const Vec2 fire = screen.Pixels("Fire").Center();
    screen.Press(0, fire), Run(0.1f);
    CHECK(ears.shoots);
    screen.Move(0, fire + Vec2(-40, 0));
    world.RunFrame(Time::Step);
    CHECK(ears.look > 0);
    SUBCASE("let go") { screen.Release(0, fire); }
    SUBCASE("hidden") { container.SetActive(false); }
    Run(0.1f);
    CHECK_FALSE(ears.shoots);
    CHECK(ears.look == 0);
}
