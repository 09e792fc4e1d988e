/*
 * Packs pictures into one texture on shelves of equal height. Add finds or opens a shelf, takes
 * the next free stretch of it and widens the changed area, which TakeChanges hands over and
 * empties.
 */
#include "engine/paint/Atlas.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr int FirstHeight = 512;  // px

/// Heights are rounded up so that later drawings find shelves that suit them.
int ShelfHeight(int height) { return height < 32 ? (height + 3) & ~3 : (height + 15) & ~15; }

}  // namespace

void Atlas::Clear() {
    pixels.assign(static_cast<size_t>(Width) * FirstHeight, 0);
    shelves.clear();
    changes = {0, 0, Width, FirstHeight};
    // The first picture lands at 0, 0, so the middle of its 2 by 2 pixels is at WhiteX, WhiteY.
    const Spot white = Add(2, 2);
    for (int row = 0; row < 2; ++row) std::fill_n(Row(white, row), 2, 0xFFFFFFFF);
}

Atlas::Shelf& Atlas::FindShelf(int width, int height) {
    for (Shelf& shelf : shelves) {
        if (shelf.height == height && shelf.used + width <= Width) return shelf;
    }
    const int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
    while (y + height > Height()) pixels.resize(pixels.size() * 2);
    return shelves.emplace_back(Shelf{y, height, 0});
}

Atlas::Spot Atlas::Add(int width, int height) {
    // The extra pixel keeps neighbours apart. A height of 20 asks for 21 and gets a shelf of 24.
    Shelf& shelf = FindShelf(width + 1, ShelfHeight(height + 1));
    const Spot spot{shelf.used, shelf.y};
    shelf.used += width + 1;
    const Area added{spot.x, spot.y, spot.x + width, spot.y + height};
    changes = changes.IsEmpty() ? added
                                : Area{std::min(changes.left, added.left), std::min(changes.top, added.top),
                                       std::max(changes.right, added.right), std::max(changes.bottom, added.bottom)};
    return spot;
}

Atlas::Area Atlas::TakeChanges() { return std::exchange(changes, {}); }

}  // namespace engine
