#pragma once

#include <cstdint>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {

/// What a shape is filled with: a colour, a change from one to another, or a texture.
struct Fill {
    enum class Change { Down, Across };

    Color color, endColor;
    Change change = Change::Down;
    uint32_t texture = 0;          ///< the renderer's name for it; 0: none
    Rect texturePart{0, 0, 1, 1};  ///< that covers the shape

    Fill(const Color& color) : color(color), endColor(color) {}
    static Fill Down(const Color& top, const Color& bottom) { return {top, bottom, Change::Down}; }
    static Fill Across(const Color& left, const Color& right) { return {left, right, Change::Across}; }
    static Fill Texture(uint32_t texture, const Rect& part = {0, 0, 1, 1}, const Color& tint = Color()) {
        Fill fill(tint);
        fill.texture = texture;
        fill.texturePart = part;
        return fill;
    }

private:
    Fill(const Color& from, const Color& to, Change change) : color(from), endColor(to), change(change) {}
};

}  // namespace engine
