#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

/// One texture that many small pictures share. It grows downwards, so what stands in it keeps its place.
/// A pixel is 0xAABBGGRR, its colour already multiplied by its opacity.
class Atlas {
public:
    static constexpr int Width = 2048;  ///< px
    /// The middle of a white spot: what shows no picture is drawn from here.
    static constexpr float WhiteX = 1, WhiteY = 1;

    struct Spot {
        int x = 0, y = 0;
    };
    struct Area {
        int left = 0, top = 0, right = 0, bottom = 0;

        bool IsEmpty() const { return left >= right; }
    };

    Atlas() { Clear(); }

    /// Room for a picture that is not wider than the atlas, with an empty pixel around it.
    Spot Add(int width, int height);
    /// `width` pixels that may be written.
    uint32_t* Row(Spot spot, int row) { return &pixels[static_cast<size_t>(spot.y + row) * Width + spot.x]; }
    void Clear();

    int Height() const { return static_cast<int>(pixels.size() / Width); }
    const uint32_t* Pixels() const { return pixels.data(); }
    /// What was added since the last call.
    Area TakeChanges();

private:
    /// Pictures of about the same height, side by side.
    struct Shelf {
        int y, height, used;
    };
    Shelf& FindShelf(int width, int height);

    std::vector<uint32_t> pixels;
    std::vector<Shelf> shelves;
    Area changes;
};

}  // namespace engine
