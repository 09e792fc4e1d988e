/*
 * Turns the numbers of a street into a Scenery of ground pieces, rows of houses and single models.
 * Build makes the crossings first, then for each block its road, its two sides with houses and
 * furniture, and its parked cars, and the rim last. A ground piece is modelled round its own
 * middle with a ModelBuilder of its own and moved to its place when it is added. Houses, trees and
 * furniture draw from one random generator, so the order of the calls decides what a seed yields.
 */
#include "engine/render/scenery/Street.h"

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/render/models/Models.h"
#include "engine/render/scenery/ModelBuilder.h"

namespace engine {

namespace {

// All in metres.
constexpr float KerbHeight = 0.15f, KerbWidth = 0.3f, Lane = 3.4f;
constexpr float HouseDepth = 16, Narrowest = 13, Widest = 23;
constexpr float MarkWidth = 0.14f, Dash = 2.6f, DashInterval = 6;
constexpr float ZebraLength = 3.2f, ZebraStripe = 0.6f, ZebraInterval = 1.2f;

/// Builds one street; the numbers that its parts share.
class StreetBuilder {
public:
    // The builder keeps references to the street, its look and the models, so they must outlive
    // it, and `street.look` must be set, as it is dereferenced here.
    StreetBuilder(const Street& street, int seed, Models& models)
        : street(street), look(*street.look), models(models), chance(seed), carChance(seed + 1) {}

    // Moves the scenery out at the end, so a builder serves for one call only, as with BuildRow.
    Scenery Build() {
        // There is one crossing more than there are blocks: 5 blocks of 96 m have 6, at z = 0 to
        // 480.
        for (int i = 0; i <= street.blocks; ++i) BuildCrossing(i);
        for (int i = 0; i < street.blocks; ++i) {
            // A block's stretch leaves out half a side street at either end: with the default
            // sizes, block 0 reaches from 6.6 to 89.4 m.
            const float from = static_cast<float>(i) * street.blockLength + street.sideWidth / 2;
            const float to = from + street.blockLength - street.sideWidth;
            BuildRoad(from, to);
            for (const float side : {-1.0f, 1.0f}) BuildBlock(side, from, to);
            Park(from, to);
        }
        // Must stay behind the blocks, because it raises `lowest` and `highest` for its towers and
        // doesn't set them back.
        BuildRim();
        return std::move(scenery);
    }
    Scenery BuildRow(float length) {
        BuildHouses({}, {length, 0, 0}, 0);
        return std::move(scenery);
    }

private:
    struct Paints {
        ModelBuilder builder{"ground", "Ground"};
        unsigned char road, pavement, kerb, seam, white, yellow;
    };
    // Gives a ground piece all six paints, so that the helpers for zebras, marks and pavements
    // work on whichever piece they are handed.
    Paints StartGround() const {
        Paints paints;
        ModelBuilder& builder = paints.builder;
        paints.road = builder.AddPaint('P', look.road);
        paints.pavement = builder.AddPaint('Q', look.pavementColor);
        paints.kerb = builder.AddPaint('A', Lerp(look.pavementColor, Color(), 0.35f));
        paints.seam = builder.AddPaint('K', Lerp(look.pavementColor, Color(0, 0, 0), 0.25f));
        paints.white = builder.AddPaint('W', look.marks);
        paints.yellow = builder.AddPaint('Y', look.middleMarks);
        return paints;
    }

    float Kerb() const { return street.width / 2; }
    float Length() const { return static_cast<float>(street.blocks) * street.blockLength; }
    /// Where the pavement beyond the streets round the blocks begins.
    float Rim() const { return Kerb() + street.blockWidth + street.sideWidth; }
    float RimWidth() const { return street.pavement + HouseDepth; }
    // More than 1 m must remain beyond two lanes on either side. By default the kerb is at 8.9 m,
    // above the limit of 7.8 m, which leaves 2.1 m for parking.
    bool HasParkingLanes() const { return Kerb() > 2 * Lane + 1; }

    void BuildZebra(Paints& paints, Vec3 middle, float roadWidth, bool acrossMain) {
        const int stripes = static_cast<int>(roadWidth / ZebraInterval);
        for (int i = 0; i < stripes; ++i) {
            // Centres the stripes on the road: 17.8 m hold 14 of them, with offsets from -7.8 to
            // 7.8 m.
            const float offset = (static_cast<float>(i) - static_cast<float>(stripes - 1) / 2) * ZebraInterval;
            if (acrossMain) {
                paints.builder.Plate(paints.white, {ZebraStripe, ZebraLength}, middle + Vec3(offset, 0, 0));
            } else {
                paints.builder.Plate(paints.white, {ZebraLength, ZebraStripe}, middle + Vec3(0, 0, offset));
            }
        }
    }

    enum class Along { X, Z };
    // Two parallel lines, 0.32 m apart and `length` long, on either side of `middle`.
    void AddMiddleMarks(Paints& paints, Along way, float length, Vec3 middle) {
        for (const float aside : {-0.16f, 0.16f}) {
            if (way == Along::X) {
                paints.builder.Plate(paints.yellow, {length, MarkWidth}, middle + Vec3(0, 0, aside));
            } else {
                paints.builder.Plate(paints.yellow, {MarkWidth, length}, middle + Vec3(aside, 0, 0));
            }
        }
    }

    /// Where a side street crosses, with the side street itself.
    void BuildCrossing(int index) {
        Paints paints = StartGround();
        const bool first = index == 0, last = index == street.blocks;
        // Only the first and last side streets go on past the outer houses: by default 20.3 m of
        // rim and 200 m more, which makes their road 588.8 m long in all.
        const float wayOut = first || last ? RimWidth() + street.wayOut : 0, edge = street.sideWidth / 2;
        paints.builder.Box(paints.road, {(Rim() + wayOut) * 2, 1, street.sideWidth}, {0, -1, 0}, 0);
        for (const float side : {-1.0f, 1.0f}) {
            // The main street ends at the first and last crossing, so there is no zebra over it on
            // the outer side.
            const bool leadsOn = side < 0 ? !first : !last;
            const float zebra = ZebraLength / 2 + 0.4f;
            if (leadsOn) BuildZebra(paints, {0, 0, side * (edge + zebra)}, street.width, true);
            BuildZebra(paints, {side * (Kerb() + zebra), 0, 0}, street.sideWidth, false);

            // Leaves room for the zebra. With the default sizes the marks begin 13.5 m from the
            // middle and end at 60.9 m, where the street behind the block begins.
            const float start = Kerb() + ZebraLength + 1.4f, length = street.blockWidth - ZebraLength - 1.4f;
            AddMiddleMarks(paints, Along::X, length, {side * (start + length / 2), 0, 0});
            if (wayOut > 0) AddMiddleMarks(paints, Along::X, wayOut, {side * (Rim() + wayOut / 2), 0, 0});
            paints.builder.Plate(paints.white, {0.4f, edge - 0.4f}, {side * (start + 0.2f), 0, -side * edge / 2});
        }
        const float z = static_cast<float>(index) * street.blockLength;
        scenery.Add(paints.builder.Finish(), {0, 0, z}, 0);
        const float x = Kerb() + 0.7f, corner = edge + 0.7f;
        // The two signals stand on diagonally opposite corners, 0.7 m behind both kerbs, and are
        // turned by half a circle to each other.
        Place(street.signal, {x, KerbHeight, z - corner}, 0);
        Place(street.signal, {-x, KerbHeight, z + corner}, 180);
    }

    /// The street between two crossings, and those behind its blocks.
    void BuildRoad(float from, float to) {
        Paints paints = StartGround();
        ModelBuilder& builder = paints.builder;
        // Keeps the marks clear of the zebras: of 82.8 m between two side streets, 73.6 m are
        // marked. Positions here count from the middle of the road piece.
        const float length = to - from, marked = length - 2 * (ZebraLength + 1.4f);
        builder.Box(paints.road, {street.width, 1, length}, {0, -1, 0}, 0);
        if (HasParkingLanes()) AddMiddleMarks(paints, Along::Z, marked, {});
        for (float z = -marked / 2 + Dash; z < marked / 2 - Dash; z += DashInterval) {
            if (HasParkingLanes()) {
                AddLaneMarks(paints, z);
            } else {
                builder.Plate(paints.white, {MarkWidth, Dash}, {0, 0, z});
            }
        }
        for (const float side : {-1.0f, 1.0f}) {
            builder.Plate(paints.white, {Kerb() - 0.4f, 0.4f}, {side * Kerb() / 2, 0, -side * (marked / 2 + 0.2f)});
            // The middle of the street behind the block, 67.5 m from the main street's by default.
            const float behind = side * (Rim() - street.sideWidth / 2);
            builder.Box(paints.road, {street.sideWidth, 1, length}, {behind, -1, 0}, 0);
            AddMiddleMarks(paints, Along::Z, length - 2, {behind, 0, 0});
        }
        scenery.Add(builder.Finish(), {0, 0, (from + to) / 2}, 0);
    }
    void AddLaneMarks(Paints& paints, float z) {
        for (const float side : {-1.0f, 1.0f}) {
            paints.builder.Plate(paints.white, {MarkWidth, Dash}, {side * Lane, 0, z});
            // What two lanes leave over, 2.1 m by default; the line across it separates two
            // parking places and ends at the kerb.
            const float parking = Kerb() - 2 * Lane;
            paints.builder.Plate(paints.white, {parking, MarkWidth}, {side * (Kerb() - parking / 2), 0, z});
        }
    }

    /// Raised ground with a kerb.
    void AddPavement(Paints& paints, Vec2 size, Vec3 middle) {
        // `middle` lies at street level. The kerb's box is 0.02 m lower than the pavement's, so
        // the narrower pavement shows on top of it and a rim of kerb stays visible; a single solid
        // covers both.
        const Vec3 top = middle + Vec3(0, KerbHeight - 1, 0);
        paints.builder.Box(paints.kerb, {size.x, 1, size.y}, top - Vec3(0, 0.02f, 0), 0.04f);
        paints.builder.Box(paints.pavement, {size.x - 2 * KerbWidth, 1, size.y - 2 * KerbWidth}, top, 0.01f);
        paints.builder.Solid({size.x, 1, size.y}, top);
    }

    /// What lies between the street, two side streets and the next street.
    void BuildBlock(float side, float from, float to) {
        Paints paints = StartGround();
        const float length = to - from, middle = (from + to) / 2, width = street.blockWidth;
        AddPavement(paints, {width, length}, {});
        // The seams cross only the pavement at the main street, hence the sign against `side`:
        // they are 4 m long and centred 23.7 m from the block's middle by default.
        const float seam = street.pavement - KerbWidth, seamsAt = -side * (width / 2 - KerbWidth - seam / 2);
        for (float z = -length / 2 + 6; z < length / 2 - 3; z += 6) {
            paints.builder.Plate(paints.seam, {seam, 0.04f}, {seamsAt, KerbHeight, z});
        }
        scenery.Add(paints.builder.Finish(), {side * (Kerb() + width / 2), 0, middle}, 0);

        // Two rows stand back to back, one pavement's width inside the block. By default their
        // fronts are 13.2 and 56.6 m from the street's middle, so houses 16 m deep leave 11.4 m
        // between the rows.
        const float front = side * (Kerb() + street.pavement), back = side * (Kerb() + width - street.pavement);
        const float first = from + street.pavement, last = to - street.pavement;
        BuildHouses({front, KerbHeight, first}, {front, KerbHeight, last}, side * 90);
        BuildHouses({back, KerbHeight, first}, {back, KerbHeight, last}, -side * 90);
        Furnish(side, from, to);
    }

    /// The far side of the streets round the blocks: what is seen at the end of every street.
    void BuildRim() {
        Paints paints = StartGround();
        const float width = RimWidth(), corner = street.sideWidth / 2, middle = Length() / 2;
        const float longSide = Length() - street.sideWidth, shortSide = 2 * (Rim() + width);
        // Counted from the middle of the whole street, where this piece is added: 240 + 6.6 +
        // 10.15 = 256.75 m for five default blocks.
        const float end = middle + corner + width / 2;
        for (const float side : {-1.0f, 1.0f}) {
            AddPavement(paints, {width, longSide}, {side * (Rim() + width / 2), 0, 0});
            AddPavement(paints, {shortSide, width}, {0, 0, side * end});
        }
        // One solid with its top at street level lies under the entire town and reaches as far as
        // the ways out do.
        paints.builder.Solid({shortSide + 2 * street.wayOut, 1, 2 * end + width}, {0, -1, 0});
        scenery.Add(paints.builder.Finish(), {0, 0, middle}, 0);

        const float x = Rim() + street.pavement, z = corner + street.pavement;
        for (const float side : {-1.0f, 1.0f}) {
            BuildHouses({side * x, KerbHeight, z}, {side * x, KerbHeight, Length() - z}, side * 90);
        }
        // Applies to the two rows that follow: 20 towers' storeys allow houses of 20 to 30.
        lowest = street.towers;
        highest = street.towers + street.towers / 2;
        BuildHouses({-Rim(), KerbHeight, -z}, {Rim(), KerbHeight, -z}, 180);
        BuildHouses({-Rim(), KerbHeight, Length() + z}, {Rim(), KerbHeight, Length() + z}, 0);
    }

    /// A closed row from one point to another; the fronts look against `heading`.
    void BuildHouses(Vec3 from, Vec3 to, float heading) {
        const Vec3 way = (to - from).Normalized();
        const float length = Distance(from, to);
        float at = 0;
        // Less than a metre left counts as filled, so rounding can't add a sliver of a house.
        while (length - at > 1) {
            float width = chance.Range(Narrowest, Widest);
            const float left = length - at;
            // Avoids a remainder too narrow for a house. With 30 m left and a width of 20, only 10
            // would remain, so two houses of 15 m are built; with 25 m left, one house takes it
            // all.
            if (left - width < Narrowest) width = left > Widest * 1.3f ? left / 2 : left;
            House house = look.Design(chance, lowest, highest);
            house.width = width;
            house.depth = HouseDepth;
            scenery.Add(house.Build(chance), from + way * (at + width / 2), heading);
            at += width;
        }
    }

    /// Lamps, with trees between them, and what people need.
    void Furnish(float side, float from, float to) {
        const float x = side * (Kerb() + 0.9f), heading = side > 0 ? 180 : 0;
        // Keeps the lamps off the ends and centres the row: 82.8 m at an interval of 24 give 4
        // lamps, in block 0 at z = 12, 36, 60 and 84.
        const int lamps = static_cast<int>((to - from - 8) / street.lampInterval) + 1;
        const float first = (from + to - static_cast<float>(lamps - 1) * street.lampInterval) / 2;
        for (int i = 0; i < lamps; ++i) {
            const float z = first + static_cast<float>(i) * street.lampInterval;
            Place(look.lamp, {x, KerbHeight, z}, heading);
            Place("bin", {x, KerbHeight, z + 1.6f}, 0);
            if (i == lamps - 1) break;
            // Stops a metre short of the next lamp, so no tree stands in it: an interval of 8
            // gives trees at 8 and 16 m, and the furniture comes between them at 12.
            for (float step = street.treeInterval; step < street.lampInterval - 1; step += street.treeInterval) {
                Place(street.tree, {x, KerbHeight, z + step}, chance.Range(0.0f, 360.0f));
            }
            const Vec3 between(x + side * 0.6f, KerbHeight, z + street.lampInterval / 2);
            Place(chance.Pick(street.furniture, std::string()), between, side * 90);
        }
    }

    // An empty name adds nothing, so callers pass on optional models without a check.
    void Place(const std::string& model, Vec3 at, float heading) {
        if (!model.empty()) scenery.Add(models.Get(model), at, heading);
    }

    /// Cars at the kerbs, between the marks.
    void Park(float from, float to) {
        // Makes the places begin at the first lane mark: in block 0 they start at z = 13.8 and
        // then every 6 m up to 73.8, which is 11 on each side. A car stands in the middle of its
        // place, give or take 0.3 m.
        const float margin = ZebraLength + 1.4f + Dash;
        for (float z = from + margin; z < to - margin - DashInterval; z += DashInterval) {
            for (const float side : {-1.0f, 1.0f}) {
                if (carChance.Share() >= street.parked) continue;
                const Vec3 at(side * (Kerb() - 1.1f), 0, z + DashInterval / 2 + carChance.Range(-0.3f, 0.3f));
                const float heading = (side > 0 ? 0 : 180) + carChance.Range(-1.5f, 1.5f);
                Scenery::Thing& car = scenery.Add(models.Get("sedan"), at, heading);
                if (street.cars.empty()) continue;
                // Replaces paint 'P' of this one car; without a list of colours the car keeps its
                // model's own.
                car.paints = {{'P', street.cars[carChance.Range(0, static_cast<int>(street.cars.size()))]}};
            }
        }
    }

    const Street& street;
    const StreetLook& look;
    Models& models;
    Random chance, carChance;  // cars may come and go, and the houses stay as they are
    // Read from `street`, which therefore has to be declared before them; BuildRim overwrites
    // both.
    int lowest = street.lowest, highest = street.highest;
    Scenery scenery;
};

}  // namespace

Scenery Street::Build(Models& models) const { return StreetBuilder(*this, seed, models).Build(); }

// `rowSeed` takes the place of the street's own seed, so rows of one street can differ.
Scenery Street::BuildRow(float length, int rowSeed, Models& models) const {
    return StreetBuilder(*this, rowSeed, models).BuildRow(length);
}

}  // namespace engine
