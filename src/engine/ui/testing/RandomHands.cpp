/*
 * Produces random input and pushes it into Input as if it came from devices. Frame is to be called
 * each frame: it first releases the keys whose time is up, then, if the pause since the last deed
 * is over, chooses a new one. Keys are held for longer than most pauses last, so several can be
 * down at once. LetGo has to follow the last Frame, or the keys in held stay down. All times are
 * unscaled, so a slowed or stopped game clock doesn't hold him up.
 */
#include "engine/ui/testing/RandomHands.h"

#include <algorithm>

#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

namespace {

/// Where a click reaches the widget; false when something lies over it.
bool FindMiddle(const Selectable& widget, Widgets& widgets, Vec2& middle) {
    const auto* const rect = FindComponent<RectTransform>(widget.Owner());
    const Canvas* const canvas = rect ? rect->GetCanvas() : nullptr;
    if (!canvas || !widget.TakesInput()) return false;
    const auto corners = rect->WorldCorners();
    // Opposite corners, so their mean is the middle. It's written even if the hit test below
    // fails; callers use it only on true.
    middle = (canvas->WorldToScreen(corners[0]) + canvas->WorldToScreen(corners[2])) * 0.5f;
    const Object* const hit = widgets.Hit(middle);
    return hit && hit->IsUnder(widget.Owner());
}

}  // namespace

RandomHands::RandomHands(World& world, uint64_t seed, std::vector<std::string> leftAlone)
    : world(world), random(seed), leftAlone(std::move(leftAlone)) {
    for (const Binding& each : Bindings::Read(world.GetFiles()).controls) {
        for (const auto* some : {&each.keys, &each.up, &each.down, &each.left, &each.right}) {
            // Escape is left out because Frame presses it by itself, far less often. A key that
            // serves several controls is listed several times and is chosen more often.
            const auto isUsual = [](Key key) { return !IsPadKey(key) && key != Key::Escape; };
            std::copy_if(some->begin(), some->end(), std::back_inserter(keys), isUsual);
        }
    }
}

void RandomHands::Frame() {
    const double now = world.GetTime().UnscaledNow();
    // Comes before the pause is checked, so that keys are released on time even when nothing new
    // is due.
    std::erase_if(held, [&](const Held& each) {
        if (each.until > now) return false;
        world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = each.key});
        return true;
    });
    if (now < next) return;
    next = now + random.Range(0.05f, 0.4f);
    // Shares of the deeds: 1% Escape, 59% a key, 25% the mouse, 15% a click.
    const float choice = random.Share();
    if (choice < 0.01f) {
        Hold(Key::Escape, 0.1f);  // rarely: he would hardly ever leave the menus
    } else if (choice < 0.6f) {
        Hold(keys[random.Range(0, static_cast<int>(keys.size()))], random.Range(0.05f, 2.5f));
    } else if (choice < 0.85f) {
        MoveMouse();
    } else {
        ClickSomething();
    }
}

void RandomHands::LetGo() {
    for (const Held& each : held) world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = each.key});
    held.clear();
}

void RandomHands::Hold(Key key, float seconds) {
    // A second press would add a second entry for the key, and the earlier one would release it
    // too soon. The first press keeps its time.
    if (std::any_of(held.begin(), held.end(), [&](const Held& each) { return each.key == key; })) return;
    world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = key});
    held.push_back({key, world.GetTime().UnscaledNow() + seconds});
}

void RandomHands::MoveMouse() {
    const Vec2 size = world.Get<Graphics>().ScreenSize();
    const Vec2 place(random.Range(0.0f, size.x), random.Range(0.0f, size.y));
    const Vec2 amount(random.Range(-300.0f, 300.0f), random.Range(-80.0f, 80.0f));
    world.Get<Input>().Push({.kind = InputEvent::Kind::MouseMove, .position = place, .amount = amount});
}

void RandomHands::ClickSomething() {
    auto& widgets = world.Get<Widgets>();
    // Gathered anew for each click, since what is shown and what covers it may have changed.
    std::vector<Vec2> places;
    for (const Object* root : AllRoots(world)) {
        ForEachComponent<Selectable>(*root, Inactive::Skipped, [&](const Selectable& widget) {
            // Compares the object's own name, not its path, so each widget of that name is left
            // alone.
            if (std::ranges::count(leftAlone, widget.Owner().Name()) > 0) return;
            if (Vec2 middle; FindMiddle(widget, widgets, middle)) places.push_back(middle);
        });
    }
    if (places.empty()) return;
    const Vec2 place = places[random.Range(0, static_cast<int>(places.size()))];
    world.Get<Input>().Push({.kind = InputEvent::Kind::FingerDown, .position = place});
    world.Get<Input>().Push({.kind = InputEvent::Kind::FingerUp, .position = place});
}

}  // namespace engine
