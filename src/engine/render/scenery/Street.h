#pragma once

#include "engine/data/Assets.h"
#include "engine/render/scenery/Scenery.h"
#include "engine/render/scenery/StreetLook.h"

namespace engine {

class Models;

/// A straight street with side streets, houses on both sides, lamps, trees, marks and parked cars. It begins at its
/// origin with a crossing and runs along z. Streets go round its blocks, with houses on their far side too; the first
/// and the last of those that cross it lead out of town.
struct Street {
    static constexpr const char* Folder = "streets";

    Asset<StreetLook> FIELD(look);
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

    std::string FIELD(tree, "tree", "Model");  ///< none: nothing stands there
    std::string FIELD(signal, "signal", "Model");
    std::vector<std::string> FIELD(furniture, {}, "Model");  ///< one of them between two lamps
    float FIELD(parked, 0, "share", {0, 1});                 ///< of the places for cars
    std::vector<Color> FIELD(cars);

    int FIELD(lowest, 4, "storeys");
    int FIELD(highest, 14, "storeys");
    int FIELD(towers, 20, "storeys");  ///< of the houses that close the view at both ends, at least

    /// `models` has the lamps, trees and signals.
    Scenery Build(Models& models) const;
    /// Only houses such as it has, side by side along x. Their fronts look along -z.
    Scenery BuildRow(float length, int seed, Models& models) const;
};

}  // namespace engine
