#pragma once

#include "engine/render/scenery/ModelBuilder.h"
#include "engine/render/scenery/StreetLook.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// The ground of one patch of the city: streets with kerbs and pavements, blocks, rock, beds of what is hollow.
class GroundBuilder {
public:
    GroundBuilder(const CityLayout& layout, const PlanBox& box, const Quarter& quarter);

    Model Build();
    /// Streets and land without kerbs, for who sees it from afar.
    Model BuildPlain();

private:
    /// Streets that lie at one height.
    struct Level {
        float height = 0;
        Polygons road;     ///< between the kerbs
        Polygons kerbed;   ///< with raised pavements
        Polygons flush;    ///< with a shoulder
        Polygons medians;  ///< between the two halves of an avenue
        Polygons onFoot;   ///< alleys, walks
        Polygons covered;
    };

    void CollectStreets();
    void CollectLevel(const StreetPiece& piece);
    void CollectSlope(const StreetPiece& piece);
    Polygons StripOf(StreetPiece piece, float more, float width) const;
    void AddJunctions();
    void AddMedians();
    Level& LevelAt(float height);
    void AddStreets(Level& level);
    Model AddLand();
    void AddBlocks();
    void AddBlock(const CityBlock& block, const Polygons& area, float height);
    void AddRest();
    void AddRock();
    void AddSolidRock(const Shape& shape);
    void AddBeds();

    void Paint(unsigned char paint, const Polygons& area, float top);
    void Lay(const Polygons& area, float top, bool isRaised);
    void AddSolids();
    template <class Use>
    void ForEachPiece(Polygons area, float top, Polygons Hollow::*open, Use use) const;
    unsigned char PaintOf(const CityBlock& block);
    unsigned char AddColor(Color color);

    const CityLayout& layout;
    const PlanBox box, around;
    const Quarter& quarter;
    const StreetLook& look;
    ModelBuilder builder{"ground", "Ground"};
    const Polygons patch, nearby;
    std::vector<Level> levels;
    Polygons slopes, beds, taken;
    Polygons pools;  ///< of gardens, where nothing solid lies below what is seen
    std::vector<const Hollow*> hollows;

    /// Solid ground by its height: all of it, and what lies a kerb higher.
    struct Floor {
        float top;
        Polygons area, raised;
    };
    std::vector<Floor> floors;
    std::vector<std::pair<Color, unsigned char>> colors;
};

/// Of what isn't covered by anything.
Color GroundColor(const CityBlock& block, const StreetLook& look);
/// Of alleys and other ways without cars.
Color FootwayColor(const StreetLook& look);
/// The gravel beside a road without a kerb.
Color ShoulderColor(const StreetLook& look);

}  // namespace Vontra::Zan::Mission::City
