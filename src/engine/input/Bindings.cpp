/*
 * Loads the players' controls and works out from the current input what each one does: whether it
 * is held, where it points, or how far it is stroked. Nothing is kept between frames, so the
 * answers follow the Input that is passed.
 */
#include "engine/input/Bindings.h"

#include <algorithm>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/input/Input.h"

namespace engine {

namespace {

bool IsAnyHeld(const std::vector<Key>& keys, const Input& input) {
    return std::any_of(keys.begin(), keys.end(), [&](Key key) { return input.IsHeld(key); });
}

}  // namespace

Bindings Bindings::Read(const Files& files) {
    Bindings bindings;
    Reader reader("controls.json5");
    TypeIo<Bindings>::Read(files.Read(reader.File()), bindings, reader);
    reader.ThrowMistakes();
    return bindings;
}

Key Binding::KeyFor(bool isPad) const {
    // The order in the file decides which key is shown first.
    for (const Key key : keys) {
        if (IsPadKey(key) == isPad) return key;
    }
    return Key::None;
}

bool Binding::IsHeld(const Input& input) const { return IsAnyHeld(keys, input); }

Vec2 Binding::Direction(const Input& input) const {
    const auto held = [&](const std::vector<Key>& side) { return IsAnyHeld(side, input) ? 1.0f : 0.0f; };
    // Opposite sides cancel out, and several keys for one side count once.
    const Vec2 sum = Vec2(held(right) - held(left), held(up) - held(down)) + input.Stick(stick);
    // Up and right together make (1, 1), which is shortened to about (0.71, 0.71); a stick held
    // halfway keeps its length.
    return sum.SquaredLength() > 1 ? sum.Normalized() : sum;
}

Vec2 Binding::Stroke(const Input& input, float delta) const {
    // The movement is already that of one frame, so `delta` has no part in it.
    const Vec2 byMouse = input.IsMouseCaptured() ? input.MouseMovement() * mouse : Vec2();
    const Vec2 direction = Direction(input);
    // Multiplying by the length squares it: half the way at 400 px/s makes 100 px/s.
    return byMouse + direction * direction.Length() * strokeSpeed * delta;  // gently, for those who aim
}

bool Binding::IsMovedBy(Key key) const {
    const auto has = [&](const std::vector<Key>* side) { return std::ranges::find(*side, key) != side->end(); };
    // Pointers, as a list of the vectors would copy them.
    return std::ranges::any_of(std::initializer_list{&up, &down, &left, &right}, has);
}

const Binding* Bindings::Find(std::string_view name) const {
    for (const Binding& binding : controls) {
        if (binding.name == name) return &binding;
    }
    return nullptr;
}

const Binding& Bindings::Get(std::string_view name) const {
    if (const Binding* const found = Find(name)) return *found;
    throw std::logic_error("no control \"" + std::string(name) + "\" in controls.json5");
}

}  // namespace engine
