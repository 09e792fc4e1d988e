#pragma once

#include "engine/math/Random.h"
#include "engine/render/scenery/StreetLook.h"
#include "world/city/CityLayout.h"
#include "world/city/scenery/Footprint.h"

namespace Vontra::Zan::Mission::City {

/// A house of a block. Near and far copies are built from the same one.
struct PlacedHouse {
    House house;
    Vec3 at;               ///< the middle of its front
    Vec3 looks;            ///< where the front looks
    int seed = 1;          ///< of its small things
    bool isGate = false;   ///< only the floors above a way into the yard
    bool isVilla = false;  ///< with a garden before it; its near copy is a template

    float garden = 0;  ///< m, before a villa

    float Heading() const;   ///< of its model, whose front looks along -z
    Footprint Pool() const;  ///< where its template, a villa, has water: the ground is open there
    Model Build() const;
    Model BuildPlain() const;
};

/// What places of the plan cover in a block and near it.
std::vector<Footprint> ReservedIn(const CityBlock& block, const CityLayout& layout);

/// The pools of its villas.
Polygons PoolsIn(const CityBlock& block, const CityLayout& layout);

/// Puts houses into a block: rows along its streets with gateways to the yard, or towers that stand alone.
class BlockHouses {
public:
    BlockHouses(const CityLayout& layout, const CityBlock& block);

    std::vector<PlacedHouse> Build();
    /// What houses and places of the plan cover.
    const std::vector<Footprint>& Taken() const { return taken; }

private:
    /// An edge of the block, or several that hardly bend.
    struct Side {
        Outline line;  ///< the block lies on its left
        float length = 0;
        bool hasStreet = false;

        Vec2 At(float distance) const;
    };

    void FindSides();
    bool HasStreetBefore(const Side& side) const;
    void AddRow(const Side& side, bool hasGate);
    void FillRow(const Side& side, float from, float to);
    void AddHouse(const Side& side, float from, float to, bool isGate);
    void AddTowers();
    void AddVillas(const Side& side, float width, float lawn, float garden);
    Vec2 FrontOf(const Side& side, float from, float to) const;
    Footprint Place(const Side& side, float from, float to, float depth) const;
    bool IsFree(const Footprint& place) const;
    House Design();

    const CityLayout& layout;
    const CityBlock& block;
    const StreetLook& look;
    Random chance;
    float depth = 16;
    int fewest = 2, most = 4;
    std::vector<Side> sides;
    std::vector<Footprint> taken;
    std::vector<PlacedHouse> houses;
};

}  // namespace Vontra::Zan::Mission::City
