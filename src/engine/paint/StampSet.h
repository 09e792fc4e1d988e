#pragma once

#include <cstdint>
#include <vector>

#include "engine/paint/Atlas.h"
#include "engine/paint/FreeType.h"

namespace engine {

class FontFace;
struct Drawing;

/// A part of the atlas that is put on the screen pixel by pixel.
struct Stamp {
    int16_t left = 0, top = 0;      ///< px from the place it is put at to its upper left corner
    int16_t width = 0, height = 0;  ///< px; 0 when there is nothing to see
    uint16_t x = 0, y = 0;          ///< px in the atlas
};

/// Letters and drawings at the very size in which they are shown, made when they are first needed.
class StampSet {
public:
    static constexpr int Shifts = 4;  ///< letters stand at quarters of a pixel

    StampSet();

    /// `size` in 1/64 px, `shift` in quarters of a pixel to the right.
    Stamp Letter(const FontFace& face, unsigned glyph, int size, int shift);
    /// Stretched to that many pixels. What has a border keeps it as wide as `scale`, in px a unit of the drawing, says.
    /// A stamp is made smaller where it would be wider or higher than the atlas is wide.
    Stamp Of(const Drawing& drawing, int width, int height, float scale);

    /// To be called between two frames: starts afresh once stamps of former screens and sizes fill the atlas.
    void StartFrame();
    /// Rises when stamps were thrown away: what was painted with them must be painted again.
    unsigned Edition() const { return edition; }

    Atlas& Pixels() { return atlas; }

private:
    struct Entry {
        uint64_t key = 0;
        Stamp stamp;
    };

    /// The entry of the key, or the empty one where it belongs.
    Entry& Find(uint64_t key);
    Stamp Keep(uint64_t key, const Stamp& stamp);

    Atlas atlas;
    std::vector<Entry> entries;  // a table that is at most half full: thousands of letters are looked up in a frame
    size_t used = 0;
    unsigned edition = 0;
    int fullHeight;  // px
    bool isFresh = true;
    const FreeType drawer;
};

}  // namespace engine
