#pragma once

#include "engine/data/Describe.h"
#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

namespace engine {

class Random;
struct Model;

/// How the upper floors of a house look.
struct HouseStyle {
    std::string FIELD(name);
    float FIELD(bay, 2.6f, "m");           ///< from window to window
    Vec2 FIELD(glass, Vec2(0.5f, 0.56f));  ///< the windows' share of their bay and storey
    bool FIELD(balconies, false);
    bool FIELD(fireEscapes, false);
    float FIELD(coolers, 0, "share", {0, 1});  ///< of windows with an air conditioner under them
};

/// A town house with a shop on its ground floor. It stands on its origin, the middle of its front wall, and looks along
/// -z.
struct House {
    HouseStyle FIELD(style);
    float FIELD(width, 16, "m");
    float FIELD(depth, 16, "m");
    int FIELD(storeys, 5, "above the shop", {0, 60});
    Color FIELD(wall, Color::Hex(0xe6d8b8));
    Color FIELD(trim, Color::Hex(0xf3ecdc));
    Color FIELD(base, Color::Hex(0x77706c));
    Color FIELD(sign, Color::Hex(0x1f8f8c));
    std::string FIELD(neon);  ///< capitals that shine above the shop; none: no such sign
    Color FIELD(neonColor, Color::Hex(0xff3d8b));

    float Height() const;  ///< m, to the roof's edge
    /// `chance` decides its small things: awnings, what stands on the roof.
    Model Build(Random& chance) const;
    /// The same from afar: its walls and its roof.
    Model BuildPlain() const;
};

}  // namespace engine
