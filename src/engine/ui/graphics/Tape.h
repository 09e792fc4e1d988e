#pragma once

#include "engine/ui/graphics/Graphic.h"

namespace engine {

class Level;

/// Barrier tape: something is urgent, or is being waited for. With a slider in the same rectangle it is a progress bar.
class Tape final : public Graphic {
    COMPONENT()
    bool FIELD(moves, false);  ///< while something is waited for
    float FIELD(stripe, 8, "canvas units");

private:
    void OnEnabled() override;
    bool Advance(float delta) override;
    Color ColorOn(const Ground& ground) const override;
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;

    const Level* level = nullptr;
    float shift = 0;  // canvas units
};

}  // namespace engine
