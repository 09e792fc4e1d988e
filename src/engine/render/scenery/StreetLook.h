#pragma once

#include "engine/data/Assets.h"
#include "engine/render/scenery/House.h"

namespace engine {

/// What a quarter's houses and streets have in common.
struct StreetLook {
    DECLARE_ASSET("streetlooks")

    std::string FIELD(lamp, "lamp", "Model");  ///< none: its streets stay dark
    std::vector<HouseStyle> FIELD(styles);
    std::vector<Color> FIELD(walls);
    std::vector<Color> FIELD(signs);
    std::vector<std::string> FIELD(neons);  ///< what some houses have written above their shop
    std::vector<Color> FIELD(neonColors);
    Color FIELD(trim, Color::Hex(0xf3ecdc));
    Color FIELD(base, Color::Hex(0x77706c));
    Color FIELD(ground, Color::Hex(0xa9a48f));  ///< sand, lawn: what is open
    Color FIELD(road, Color::Hex(0x565b66));
    Color FIELD(pavementColor, Color::Hex(0xb9b3a6));
    Color FIELD(marks, Color::Hex(0xe9e5da));
    Color FIELD(middleMarks, Color::Hex(0xe3b23c));

    /// A house of the usual size.
    House Design(Random& chance, int fewestStoreys, int mostStoreys) const;
};

}  // namespace engine
