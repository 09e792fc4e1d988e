#pragma once

#include "world/city/CityBlocks.h"
#include "world/city/StreetNet.h"

namespace Vontra::Zan::Mission::City {

/// A part of a street that is level, or one straight slope.
struct StreetPiece {
    const CityStreet* street = nullptr;
    float from = 0, to = 0;    ///< m along it
    float start = 0, end = 0;  ///< m, heights
    PlanBox bounds;            ///< with its pavements

    bool IsLevel() const { return start == end; }
    Polygons Strip(float width) const;
};

/// A street with traffic between two junctions, from where the kerbs of the one have ended to where those of the other
/// begin.
struct StreetRun {
    const CityStreet* street = nullptr;
    const Junction *start = nullptr, *end = nullptr;
    float from = 0, to = 0;          ///< m along the street, with zebras and stop lines
    float fromLine = 0, toLine = 0;  ///< and between the stop lines
    const Quarter* quarter = nullptr;
};

/// What lies below the ground and is open: the bed of a drain, a tunnel, the sea.
struct Hollow {
    Polygons area;
    Polygons solidArea;  ///< a little wider, as solids are: they would close its mouth
    PlanBox bounds;
    float bed = 0;  ///< m
};

/// What follows from the plan and is needed again and again.
struct CityLayout {
    static constexpr float SeaBed = -6.5f;  // m

    explicit CityLayout(const CityPlan& plan);

    const CityPlan& plan;
    const StreetNet net;
    const std::vector<CityBlock> blocks;
    std::vector<StreetPiece> pieces;
    std::vector<StreetRun> runs;
    std::vector<Hollow> hollows;
    const Polygons water, rock;

    /// m along a street to where it has left the one in whose middle it begins.
    float StartOf(const CityStreet& street) const;
    const CityBlock* BlockAt(Vec2 at) const;  ///< null on streets, water and rock
    /// m, from the nearest kerb; below 0 between two of them.
    float DistanceToRoad(Vec3 at) const;
    std::vector<StreetPiece> SlopesIn(const Quarter& quarter) const;
    std::vector<StreetPiece> TracksIn(const Quarter& quarter) const;
    /// Alleys and walks that are level.
    std::vector<StreetPiece> FootwaysIn(const Quarter& quarter) const;
    /// The parts of a quarter's boxes in each square of a grid.
    static std::vector<PlanBox> PatchesOf(const Quarter& quarter, float size);

private:
    std::vector<StreetPiece> PiecesIn(const Quarter& quarter, bool (*areWanted)(const StreetPiece&)) const;
    void Divide(const CityStreet& street);
    void AddHollows();
    void AddRuns(int street);
};

}  // namespace Vontra::Zan::Mission::City
