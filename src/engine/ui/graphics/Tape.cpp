#include "engine/ui/graphics/Tape.h"

#include <cmath>

#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Level.h"

namespace engine {

namespace {

constexpr float Speed = 32;  // canvas units/s

}  // namespace

void Tape::OnEnabled() {
    Graphic::OnEnabled();
    level = FindComponent<Level>(Owner());
    if (moves) Animate();
}

bool Tape::Advance(float delta) {
    shift = std::fmod(shift + Speed * delta, 2 * stripe);
    LookChanged();
    return true;
}

Color Tape::ColorOn(const Ground&) const { return GetWidgets().GetStyles().Accent(); }

void Tape::Paint(Painter& painter, Vec2 size, const Ground& ground) {
    const Rect area{0, 0, size.x * (level ? level->Share() : 1), size.y};
    painter.Rectangle(area, GetWidgets().GetStyles().Ink());
    painter.Stripes(area, stripe, ColorNow(ground), shift);
}

}  // namespace engine
