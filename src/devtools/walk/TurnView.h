#pragma once

#include <cmath>

#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Duel {

/// Degrees, aside and up.
inline engine::Vec2 AnglesOf(engine::Vec3 direction) {
    return {std::atan2(direction.x, direction.z) / engine::ToRadians,
            std::atan2(direction.y, std::hypot(direction.x, direction.z)) / engine::ToRadians};
}

/// Moves the mouse so that the view turns by so many degrees, aside and up, as fast as a hand can.
inline void TurnView(engine::Input& input, engine::Vec2 degrees) {
    constexpr float Stroke = 8, Fastest = 60;  // px for a degree, px a frame
    const auto stroke = [](float angle) { return engine::Clamp(angle * Stroke, -Fastest, Fastest); };
    input.Push({.kind = engine::InputEvent::Kind::MouseMove,
                .position = input.Mouse().position,
                .amount = {stroke(degrees.x), stroke(degrees.y)}});
}

}  // namespace Vontra::Zan::Mission::Duel
