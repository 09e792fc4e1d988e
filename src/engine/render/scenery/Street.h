#pragma once

#include "engine/render/scenery/House.h"
#include "engine/render/scenery/Scenery.h"

namespace engine {

class Models;

/// A straight street with side streets, houses on both sides, lamps, trees, marks and parked cars. It begins at its
/// origin with a crossing and runs along z. Streets go round its blocks, with houses on their far side too; the first
/// and the last of those that cross it lead out of town.
struct Street {
    static constexpr const char* folder = "streets";

    int FIELD(blocks, 5, "", {1, 100});
    float FIELD(blockLength, 96, "m, from crossing to crossing");
    float FIELD(blockWidth, 52, "m");
    float FIELD(width, 17.8f, "m, between the kerbs");
    float FIELD(sideWidth, 13.2f, "m, of the streets that cross it");
    float FIELD(pavement, 4.3f, "m");
    float FIELD(wayOut, 200, "m, beyond the last houses");
    float FIELD(lampInterval, 24, "m");
    float FIELD(treeInterval, 8, "m");
    int FIELD(seed, 1);

    std::string FIELD(lamp, "lamp");  ///< models; none: nothing stands there
    std::string FIELD(tree, "tree");
    std::string FIELD(signal, "signal");
    std::vector<std::string> FIELD(furniture);  ///< one of them between two lamps
    float FIELD(parked, 0, "share", {0, 1});    ///< of the places for cars
    std::vector<Color> FIELD(cars);

    int FIELD(lowest, 4, "storeys");
    int FIELD(highest, 14, "storeys");
    int FIELD(towers, 20, "storeys");  ///< of the houses that close the view at both ends, at least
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

    /// A house as it has them, of the usual width.
    House Design(Random& chance, int fewestStoreys, int mostStoreys) const;
    /// `models` has the lamps, trees and signals.
    Scenery Build(Models& models) const;
    /// Only houses such as it has, side by side along x. Their fronts look along -z.
    Scenery BuildRow(float length, int seed, Models& models) const;
};

}  // namespace engine
