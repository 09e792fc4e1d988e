#pragma once

#include "engine/math/Polygons.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::City {

/// A street as it runs: its middle with round bends, and its lanes. Places on it are told by their distance from its
/// start along the middle, and by how far they lie to its right.
class CityStreet {
public:
    static constexpr float ParkingWidth = 2.2f, ParkingLength = 6.2f;  // m
    static constexpr float KerbHeight = 0.15f;                         // m

    CityStreet(std::string name, const StreetRecord& record, const StreetKind& kind);

    struct Lane {
        float aside;  ///< m, of its middle, to the street's right
        int way;      ///< 1: along the path, -1: against it
    };

    std::string name;
    const StreetRecord& record;
    const StreetKind& kind;
    /// Those that lead along the path, then the others; each from left to right as its drivers see it.
    std::vector<Lane> lanes;

    const std::vector<Vec3>& Path() const { return path; }
    float Length() const { return starts.back(); }
    Vec3 At(float distance, float aside = 0) const;
    Vec3 Along(float distance) const;  ///< level, of length 1
    /// Of the nearest point on its middle, as seen from above.
    float DistanceOf(Vec3 point) const;
    /// m, from its middle, as seen from above.
    float AwayFrom(Vec3 point) const;
    bool IsStraight(float from, float to) const;
    /// Of its middle, seen from above, with the ends.
    Outline Middle(float from, float to) const;
    bool Climbs() const;  ///< above or below the ground somewhere
    /// Both ends, and between them where it bends or its slope changes.
    std::vector<float> Corners(float from, float to) const;
    float HalfWidth() const { return kind.width / 2; }
    /// With its pavements or shoulders.
    float WholeWidth() const { return kind.width + 2 * kind.pavement; }
    /// Towards a raised pavement; others have a shoulder, or nothing.
    bool HasKerb() const {
        return kind.pavement > 0 && record.kind != StreetType::road && record.kind != StreetType::tunnel;
    }
    /// People cross it only where lights stop its cars.
    bool IsThroughRoad() const { return record.kind == StreetType::road || record.through; }
    /// An alley, a walk, stairs.
    bool IsOnFoot() const {
        return record.kind == StreetType::alley || record.kind == StreetType::walk || record.kind == StreetType::steps;
    }
    /// Nothing but paint on a block.
    bool IsTrack() const { return record.kind == StreetType::track || record.kind == StreetType::runway; }
    /// Whether cars park there: 1 is the right side, -1 the left one.
    bool HasParking(int side) const { return kind.parking == 2 || (kind.parking == 1 && side == 1); }

private:
    void AddLanes(int way, int count, float from, float to);
    size_t PieceAt(float distance) const;

    std::vector<Vec3> path;
    std::vector<float> starts;  // the distance of each of its points
};

/// The middles of the places along a kerb between two stop lines.
std::vector<float> ParkingPlaces(float from, float to);

Vec3 RightOf(Vec3 along);
/// Of a level direction, in [0, 360).
float HeadingOf(Vec3 along);

}  // namespace Vontra::Zan::Mission::City
